/*
 * Draws the sections of a details page: description, creators, episodes and trailer. They take the
 * same props, and each reads its own part of the record. Labels come from the record's settings,
 * with an English text where one is missing or empty. Nothing is played here: a pressed episode or
 * trailer goes to `onPlay`. The only state is whether the description is open.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { textRTLStyleFix, titleTrim } from '@/kit';
import { HtmlRenderer } from '@/kit/views';
import { useOpenLink } from '../kit/links';
import { circle, Picture } from '../kit/pictures';
import { Strip } from '../kit/Strip';
import { Touchable } from '../kit/Touchable';
import { listOf } from '../kit/utils';
import { VerdinoText } from '../kit/VerdinoText';
import { titleOf } from '../video/VideoPlayer';
import { Episode } from './posters';
import type { Playable, StreamerRecord } from './records';
import { MovieTrailer } from './rows';

interface Props {
  record: StreamerRecord;
  accent: string;
  fontFamily?: string;
  /**
   * Gets the whole entry rather than an address, so the receiver still has its `tq_access` to
   * check. The sections themselves make no such check.
   */
  onPlay: (element: Playable) => void;
}

/**
 * The whole text is rendered in both states, and the closed one merely clips it at 100. With a
 * line height of 20 that is five lines, and the paragraph gap of 20 counts as one of them. Change
 * the three numbers together, or the cut may run through a line. The toggle is there for short
 * texts too, as the height is not measured.
 */
export function Description({ record: { content, verdino_streamer_settings: labels }, accent, fontFamily }: Props) {
  // Lives as long as the component is mounted, so a new record in the same place keeps the text
  // open or closed as it was.
  const [isExpanded, setExpanded] = useState(false);
  const { width } = useWindowDimensions();
  const openLink = useOpenLink();
  return (
    <View style={styles.inset}>
      <HtmlRenderer
        source={{ html: content?.rendered ?? '' }}
        contentWidth={width}
        baseStyle={{ ...styles.description, ...textRTLStyleFix() }}
        tagsStyles={{ p: styles.paragraph, a: { color: accent } }}
        renderersProps={{ a: { onPress: (_event, url) => openLink(url) } }}
        containerStyle={!isExpanded && styles.collapsed}
      />
      <Touchable hitSlop={10} aria-expanded={isExpanded} onPress={() => setExpanded(!isExpanded)} style={styles.toggle}>
        <VerdinoText
          text={isExpanded ? labels?.show_less_text || 'Show less' : labels?.read_more || 'Read more'}
          color={accent}
          fontFamily={fontFamily}
          style={styles.strong}
        />
      </Touchable>
    </View>
  );
}

/**
 * The index serves as key because a creator carries no id. That suits these items, which hold no
 * state of their own here.
 */
export const Creators = ({ record, fontFamily }: Props) => (
  <Strip inset={24} gap={20} style={styles.creators}>
    {listOf(record.creators).map(({ image, name, role }, at) => (
      <View key={at} style={styles.creator}>
        <Picture uri={image} style={circle(40)} />
        <View>
          <VerdinoText text={titleTrim(name)} fontFamily={fontFamily} style={[styles.small, styles.strong]} />
          <VerdinoText text={role} numberOfLines={1} fontFamily={fontFamily} style={styles.small} />
        </View>
      </View>
    ))}
  </Strip>
);

/**
 * The heading does not depend on the list, so a record without videos still gets it. Leave the
 * section out in the caller where that is not wanted.
 */
export const Episodes = ({ record, fontFamily, onPlay }: Props) => (
  <View>
    <VerdinoText
      accessibilityRole="header"
      text={record.verdino_streamer_settings?.video_block_heading || 'Episodes'}
      fontFamily={fontFamily}
      style={[styles.inset, styles.heading]}
    />
    <Strip inset={24}>
      {listOf(record.videos).map((episode, at) => (
        <Episode
          key={at}
          image={episode.image}
          text={titleOf(episode)}
          fontFamily={fontFamily}
          onPress={() => onPlay(episode)}
        />
      ))}
    </Strip>
  </View>
);

/** Its row of tabs has a single one, which is therefore always selected. */
export const Trailer = ({
  record: { trailer, verdino_streamer_settings: labels },
  accent,
  fontFamily,
  onPlay,
}: Props) => (
  <View style={styles.inset}>
    <View role="tab" aria-selected style={[styles.tab, { borderColor: accent }]}>
      <VerdinoText text={labels?.preview || 'Preview'} color={accent} fontFamily={fontFamily} style={styles.tabLabel} />
    </View>
    {trailer ? (
      <MovieTrailer
        poster={trailer.image}
        title={titleOf(trailer)}
        duration={trailer.duration}
        fontFamily={fontFamily}
        onPress={() => onPlay(trailer)}
      />
    ) : null}
  </View>
);

/**
 * `inset` and the `inset={24}` of the strips are the same number, which lines up the scrolling
 * rows with the texts. Change them together.
 */
const styles = StyleSheet.create({
  inset: { marginHorizontal: 24 },
  description: { fontSize: 14, lineHeight: 20, color: '#000' },
  // A gap of one line, so that the cut falls between two lines.
  paragraph: { marginTop: 0, marginBottom: 20 },
  collapsed: { maxHeight: 100, overflow: 'hidden' },
  toggle: { alignSelf: 'flex-start', paddingVertical: 4 },
  strong: { fontWeight: '600' },
  small: { fontSize: 10 },
  creators: { height: 46, flexGrow: 0 },
  creator: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  heading: { marginBottom: 12, fontSize: 18, fontWeight: 'bold' },
  tab: { width: '33.3%', marginBottom: 16, paddingVertical: 10, borderBottomWidth: 4 },
  tabLabel: { fontSize: 16, fontWeight: '600', textAlign: 'center' },
});
