/*
 * Draws the bar with the title of the chapter that plays and three buttons. What the buttons do
 * comes from useChapterAudio, which takes the position and gives back the player's state with the
 * functions to pause and to step by a verse. Until it reports a track, the buttons are faded and
 * take no taps.
 */
import { Pressable, StyleSheet, Text, View, type ImageStyle } from 'react-native';
import { Icon } from '@/kit';
import backward from '../look/pictures/Backword.png';
import forward from '../look/pictures/Forward.png';
import pauseIcon from '../look/pictures/pauseIcon.png';
import playIcon from '../look/pictures/playIcon.png';
import { bibleColors, inFont } from '../look/theme';
import type { Position } from '../storedSettings';
import { quietly, useChapterAudio } from './useChapterAudio';

interface Props {
  /** The chapter that plays. */
  position: Position;
  height: number;
  /**
   * Distance from the parent's lower edge. The bar is laid over the page, so the page has to leave
   * room for it itself.
   */
  bottom: number;
}

export function AudioBar({ position, height, bottom }: Props) {
  const { hasTrack, paused, playOrPause, nextVerse, previousVerse } = useChapterAudio(position);
  // Each press gives a promise that nothing here waits for, so it goes through quietly. The step
  // arrows are left to Icon's own handling of right-to-left layouts; the play button passes false,
  // which tells Icon that this is dealt with.
  const control = (label: string, picture: number, size: ImageStyle, press: () => Promise<void>, isMirrored = true) => (
    <Pressable
      accessibilityRole="button"
      aria-label={label}
      disabled={!hasTrack}
      onPress={() => quietly(press())}
      style={styles.control}
    >
      <Icon icon={picture} styles={size} rtlStyleFix={isMirrored ? undefined : 'handled'} />
    </Pressable>
  );
  return (
    <View role="toolbar" style={[styles.bar, { height, bottom }]}>
      <Text style={styles.title}>{`${position.book} ${position.chapter}`}</Text>
      <View style={[styles.controls, !hasTrack && styles.idle]}>
        {control('Previous verse', backward, styles.step, previousVerse)}
        {control(paused ? 'Play' : 'Pause', paused ? playIcon : pauseIcon, styles.play, playOrPause, false)}
        {control('Next verse', forward, styles.step, nextVerse)}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    start: 0,
    end: 0,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    backgroundColor: bibleColors.musicPlayerBg,
  },
  title: inFont('sansBold', 18),
  controls: { minWidth: '35%', flexDirection: 'row', justifyContent: 'space-between' },
  idle: { opacity: 0.4 },
  control: { width: 45, height: 45, alignItems: 'center', justifyContent: 'center' },
  step: { width: 18, height: 15 },
  play: { width: 45, height: 45 },
});
