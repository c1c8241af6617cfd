/*
 * Fetches a site's collections and videos and lays them out as a home page: a banner for the first
 * collection, a strip of collections, then a strip of videos. The catalogue hook holds the lists
 * and the loading and failure flags, and the page derives the rest from them on each render. A tap
 * goes through one check, which leads either to the details screen or to the restricted access
 * dialog. The headings hand the lists to the "streamer_all" screen, so nothing is fetched again
 * for it.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { select, titleTrim, useRetryOnline } from '@/kit';
import { getJson } from '../kit/getJson';
import { Picture } from '../kit/pictures';
import { isRestricted, useRestrictedAccess } from '../kit/restrictedAccess';
import { SectionHeader } from '../kit/SectionHeader';
import { Shade } from '../kit/Shade';
import { Strip } from '../kit/Strip';
import { Touchable } from '../kit/Touchable';
import { listOf } from '../kit/utils';
import { PlayCircle } from '../kit/VerdinoIcons';
import { VerdinoText } from '../kit/VerdinoText';
import type { AppStyleSet } from '../types';
import { titleOf } from '../video/VideoPlayer';
import { Page, StreamerSkeleton } from './frame';
import { HomeEpisode, HomeMovie, NO_POSTER } from './posters';
import { firstCategory, visibleItems, type ScreenProps, type StreamerRecord } from './records';

/**
 * Counted from the end of the requests, not from their start: if they take 1200 ms, the skeleton
 * leaves after 4200 ms.
 */
const SKELETON_STAYS_MS = 3000;
/**
 * Cut after `visibleItems` has run, so an item dropped there takes up none of the five places. The
 * heading above still passes on the full list.
 */
const VIDEOS_SHOWN = 5;

function useCatalogue(website?: string) {
  const [collections, setCollections] = useState<StreamerRecord[]>([]);
  const [videos, setVideos] = useState<StreamerRecord[]>([]);
  const [hasEnded, setEnded] = useState(false);
  const [isLoading, setLoading] = useState(true);
  const [hasFailed, setFailed] = useState(false);
  // The number itself means nothing. A new value makes the loading effect run again for the same
  // website.
  const [attempt, setAttempt] = useState(1);
  useEffect(() => {
    const fetchList = async (path: string) => listOf(await getJson<StreamerRecord[]>(`${website}${path}`));
    const load = async () => {
      // One after the other, with each list stored as soon as it arrives. If the videos fail, the
      // collections are already in place, and the page shows them together with the failure
      // notice.
      setCollections(await fetchList('/wp-json/wp/v2/verdino_collections'));
      setVideos(await fetchList('/wp-json/wp/v2/verdino_videos'));
    };
    // The catch comes first, so the last step runs after a failure too. Otherwise the skeleton
    // would never leave.
    void load()
      .catch(() => setFailed(true))
      .then(() => setEnded(true));
  }, [website, attempt]);
  // The timer starts when loading ends. A retry sets `hasEnded` back to false, and the cleanup
  // then stops a timer that is still running, so it can't remove the skeleton in the middle of the
  // new attempt.
  useEffect(() => {
    if (!hasEnded) return undefined;
    const timer = setTimeout(() => setLoading(false), SKELETON_STAYS_MS);
    return () => clearTimeout(timer);
  }, [hasEnded]);
  // Puts the flags back before it starts the next attempt. The lists are left alone: what loaded
  // earlier stays until a new answer replaces it.
  const retry = () => {
    setFailed(false);
    setEnded(false);
    setLoading(true);
    setAttempt(attempt + 1);
  };
  // Handed over only after a failure, so a catalogue that loaded well is not fetched again here.
  useRetryOnline(hasFailed ? retry : undefined);
  return { collections, videos, isLoading, hasFailed, retry };
}

function Banner({ record, onPress }: { record: StreamerRecord; onPress: () => void }) {
  const white = { color: '#fff', fontFamily: record.tq_styles?.app_heading?.family };
  return (
    <Picture uri={record.featured_image_url} style={styles.banner}>
      <Shade />
      <VerdinoText {...white} text={titleOf(record)} style={styles.title} />
      <VerdinoText {...white} text={titleTrim(record.categories)} style={styles.categories} />
      <Touchable
        hitSlop={6}
        onPress={onPress}
        style={[styles.play, { backgroundColor: record.tq_styles?.accent_color || '#FF7361' }]}
      >
        <PlayCircle size={20} />
        <VerdinoText {...white} text="Play" style={styles.label} />
      </Touchable>
    </Picture>
  );
}

/** The streamer's home. It takes its colours and labels from the first collection. */
export function Streamer({
  navigation,
  route,
}: ScreenProps<{ access_control_filter?: boolean; directory_visibility?: string }>) {
  const { website, token, access_control_filter, directory_visibility } = route.params;
  const { collections, videos, isLoading, hasFailed, retry } = useCatalogue(website);
  const [first] = collections;
  // With no collections `first` is undefined, and the empty object leaves both names undefined.
  // That is why they are read with `?.` and have fallbacks below.
  const { tq_styles: appStyle, verdino_streamer_settings: labels } = first ?? {};
  // The dialog takes the look of the item that was tapped, so its style is only known at the tap.
  const [dialogStyle, setDialogStyle] = useState<AppStyleSet>();
  const { dialog, handleRestrictedAccess } = useRestrictedAccess(dialogStyle, website, { hasNoFonts: true });

  // The details screen compares `type` with "videos" alone: "single" and "collection" both make
  // its play button start the first video of the collection.
  const open = (movie: StreamerRecord, type: string) => {
    if (!isRestricted(movie)) return navigation.navigate('video_details', { movie, token, website, type });
    setDialogStyle(movie.tq_styles ?? appStyle);
    handleRestrictedAccess(movie);
  };
  // `list` is spread into the route's parameters, so its keys must be the names the next screen
  // reads: `movies`, `type` and `directoryVisibility`.
  const header = (title: string | undefined, list: object) => (
    <View style={styles.header}>
      <SectionHeader
        title={title}
        bStyles={appStyle}
        seeAllText={labels?.see_all_link_translation}
        onPress={() => navigation.navigate('streamer_all', { ...list, appStyle, token, website })}
      />
    </View>
  );
  const card = (record: StreamerRecord, type: string) => ({
    poster: record.featured_image_url,
    title: titleOf(record),
    genre: firstCategory(record.categories) || 'Genre',
    appStyle,
    onPress: () => open(record, type),
  });

  return (
    <Page
      appStyle={appStyle}
      goBack={() => navigation.goBack()}
      top={select({ ios: 80, android: 20 })}
      // The headings have the site's colour, which may be a light one.
      backgroundColor={isLoading ? undefined : appStyle?.bg_color}
    >
      <StreamerSkeleton isLoading={isLoading}>
        {first ? (
          <>
            <Banner record={first} onPress={() => open(first, 'single')} />
            {header(labels?.collection_block_heading || 'Collections', {
              movies: collections,
              type: 'collections',
              directoryVisibility: directory_visibility,
            })}
            <Strip inset={24}>
              {visibleItems(collections, access_control_filter).map((record, at) => (
                <HomeMovie key={at} {...card(record, 'collection')} />
              ))}
            </Strip>
          </>
        ) : (
          <View style={styles.noBanner}>
            {!videos.length && !hasFailed && (
              <VerdinoText text="There is nothing to watch at the moment." style={styles.empty} />
            )}
          </View>
        )}
        {hasFailed && (
          <View style={styles.failure}>
            <VerdinoText text="The library could not be loaded." style={styles.failed} />
            <Touchable onPress={retry} style={styles.retry}>
              <VerdinoText text="Retry" style={styles.retryText} />
            </Touchable>
          </View>
        )}
        {(first || videos.length > 0) && header(labels?.video_block_heading, { movies: videos, type: 'videos' })}
        <Strip inset={24}>
          {visibleItems(videos, access_control_filter)
            .slice(0, VIDEOS_SHOWN)
            .map((record, at) => (
              <HomeEpisode key={at} {...card(record, 'videos')} />
            ))}
        </Strip>
      </StreamerSkeleton>
      {dialog}
    </Page>
  );
}

/**
 * In the banner, "flex-end" puts the texts and the button at the bottom, and "flex-start" keeps
 * them at the start edge. The empty notice sits 200 below the top of its block: 110 of padding and
 * 90 of margin.
 */
const styles = StyleSheet.create({
  banner: {
    height: 400,
    alignItems: 'flex-start',
    justifyContent: 'flex-end',
    gap: 8,
    padding: 24,
    backgroundColor: NO_POSTER,
  },
  title: { fontSize: 24, fontWeight: 'bold' },
  categories: { fontSize: 12 },
  play: {
    width: 84,
    height: 32,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderRadius: 16,
  },
  label: { fontSize: 14, fontWeight: '600' },
  header: { marginTop: 20, marginHorizontal: 4 },
  // Room for the back button.
  noBanner: { paddingTop: 110 },
  failure: { alignItems: 'center', gap: 8, margin: 24 },
  failed: { fontSize: 16, textAlign: 'center', color: '#666' },
  retry: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 24 },
  retryText: { fontSize: 16, fontWeight: '600', color: '#333' },
  empty: { marginTop: 90, marginHorizontal: 24, fontSize: 16, textAlign: 'center', color: '#666' },
});
