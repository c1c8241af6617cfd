/*
 * Shows one video or collection in detail and starts its films. The item from the route is on hand
 * at once, and the full record replaces it when its link answers. Texts, colours and episodes are
 * then read from that record. The play button and the episodes go through a check for restricted
 * access before playback, which ends in a notice, an opened link or the player screen. The screen
 * also turns itself upright whenever it gains focus.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { alert, select, titleTrim, useRetryOnline } from '@/kit';
import { getJson } from '../kit/getJson';
import { useOpenLink } from '../kit/links';
import { Picture } from '../kit/pictures';
import { isRestricted, useRestrictedAccess } from '../kit/restrictedAccess';
import { Touchable } from '../kit/Touchable';
import { listOf } from '../kit/utils';
import { VerdinoText } from '../kit/VerdinoText';
import { NOT_AVAILABLE } from '../video/NotAvailable';
import { PlayPicture } from '../video/PlayButtons';
import { pageLinkOf, titleOf } from '../video/VideoPlayer';
import { Creators, Description, Episodes, Trailer } from './detailsParts';
import { DetailsSkeleton, Page } from './frame';
import { NO_POSTER } from './posters';
import type { Playable, ScreenProps, StreamerRecord } from './records';
import { holdScreen } from './StreamerPlayer';

/** The whole record behind an item's `json_link`. Without one, or after a failure, the item itself. */
function useRecord(movie: StreamerRecord) {
  // Keeps the item next to its record, so that a record loaded for an earlier item is not shown
  // for a new one.
  const [loaded, setLoaded] = useState<{ movie: StreamerRecord; record: StreamerRecord }>();
  const [attempt, setAttempt] = useState(1);
  // Tries again only while the item itself stands in for the record, which is so before an answer
  // and after a failure.
  useRetryOnline(() => (loaded?.record ?? movie) === movie && setAttempt(attempt + 1));
  useEffect(() => {
    if (!movie.json_link) return undefined;
    // The cleanup clears this when the item or the attempt changes or the screen goes, so a late
    // answer can't overwrite a newer one.
    let isWanted = true;
    // An answer without a title counts as a failure, just like a rejected request.
    void getJson<StreamerRecord | null>(movie.json_link)
      .catch(() => null)
      .then((answer) => isWanted && setLoaded({ movie, record: answer?.title ? answer : movie }));
    return () => void (isWanted = false);
  }, [movie, attempt]);
  // After a failure the item is stored as its own record, so a later attempt runs behind the
  // visible page and the skeleton doesn't return.
  return loaded?.movie === movie
    ? { record: loaded.record, isLoading: false }
    : { record: movie, isLoading: Boolean(movie.json_link) };
}

/**
 * The list counts only if `video_url` is null or missing, and then only its first entry is looked
 * at.
 */
const hasVideo = ({ video_url, videos }: Playable) => Boolean(video_url ?? listOf(videos)[0]?.video_url);

/** One video if `type` is "videos", and else a collection. */
export function VideoDetails({ navigation, route }: ScreenProps<{ movie: StreamerRecord; type?: string }>) {
  const { movie, type, token, website } = route.params;
  const { record, isLoading } = useRecord(movie);
  const { tq_styles: appStyle, verdino_streamer_settings: labels } = record;
  const { dialog, handleRestrictedAccess } = useRestrictedAccess(appStyle, website, { hasNoFonts: true });
  const openLink = useOpenLink();
  // `useCallback` keeps this from running on each render. Focus is asked for again after the wait,
  // because the player may have opened by then and portrait would turn it.
  useFocusEffect(
    useCallback(() => {
      // The player unlocks as it leaves: the lock must come after that.
      void holdScreen('any').then(() => (navigation.isFocused() ? holdScreen('portrait') : undefined));
    }, [navigation]),
  );

  const accent = appStyle?.accent_color || '#FF7361';
  const fontFamily = appStyle?.app_heading?.family;
  // Taken from the record, while the play button goes by the route's `type`.
  const isCollection = record.type === 'verdino_collections';
  const episodes = listOf(record.videos);

  // The order matters: an element without a video ends in the notice even if it has a page link. A
  // collection without episodes arrives here as undefined and ends there too.
  const play = (element?: Playable) => {
    if (!element || !hasVideo(element)) return alert(NOT_AVAILABLE);
    const page = pageLinkOf(element);
    if (page) return openLink(page);
    navigation.navigate('streamer_player', {
      movie: element,
      color: accent,
      token,
      website,
      collection_id: isCollection ? record.id : 0,
      bgColor: appStyle?.nav_bar_bg_color,
      iconColor: appStyle?.nav_bar_link_color,
    });
  };
  // Asks about the element to be played, not about the record on the page. The trailer is given
  // `play` instead and skips this step.
  const start = (element?: Playable) =>
    element && isRestricted(element) ? handleRestrictedAccess(element) : play(element);
  // Spread into the parts below. The trailer's own `onPlay` must come after the spread, or this
  // one would win.
  const part = { record, accent, fontFamily, onPlay: start };

  return (
    <Page appStyle={appStyle} goBack={() => navigation.goBack()} top={select({ ios: 60, android: 20 })}>
      <DetailsSkeleton isLoading={isLoading}>
        <Picture uri={record.featured_image || record.featured_image_url} style={styles.banner} />
        <View style={styles.parts}>
          <View style={styles.head}>
            <VerdinoText
              accessibilityRole="header"
              text={titleOf(record)}
              fontFamily={fontFamily}
              style={styles.title}
            />
            <Touchable
              onPress={() => start(type === 'videos' ? record : episodes[0])}
              style={[styles.play, { backgroundColor: accent }]}
            >
              <PlayPicture size={20} />
              <VerdinoText
                text={labels?.play_button || 'Play'}
                color="#fff"
                fontFamily={fontFamily}
                style={styles.label}
              />
            </Touchable>
            <VerdinoText
              text={`${labels?.genre || 'Genre'}: ${titleTrim(record.categories ?? record.category)}`}
              color={accent}
              fontFamily={fontFamily}
              style={styles.genre}
            />
          </View>
          <Description {...part} />
          <Creators {...part} />
          {isCollection && episodes.length > 0 && <Episodes {...part} />}
          {record.trailer_option ? <Trailer {...part} onPlay={play} /> : null}
        </View>
      </DetailsSkeleton>
      {dialog}
    </Page>
  );
}

/**
 * `gap` spaces only what is rendered, so a page without episodes or trailer has no hole in their
 * place.
 */
const styles = StyleSheet.create({
  banner: { height: 320, backgroundColor: NO_POSTER },
  parts: { gap: 16, marginTop: 20 },
  head: { gap: 16, marginHorizontal: 24 },
  title: { fontSize: 24, fontWeight: 'bold' },
  play: { height: 58, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, borderRadius: 16 },
  label: { fontSize: 16, fontWeight: '600' },
  genre: { fontSize: 12 },
});
