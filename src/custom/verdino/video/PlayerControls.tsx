/*
 * Draws the touch layer over a video: back button, title, progress bar, times and play buttons.
 * The player beneath owns playback and passes `isPlaying` down, while presses go back up through
 * `handlePlay` and `seek`. Times take another way: the player pushes them through the ref's
 * `show`, which sets state here alone. A full-size Pressable lies under the buttons and toggles
 * them, so its touches must get through the views above it.
 */
import { useEffect, useImperativeHandle, useState, type Ref } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { leftToRight } from '@/kit';
import { VerdinoText } from '../kit/VerdinoText';
import { BackButton } from './BackButton';
import { formatTime } from './formatTime';
import { PlayButtons, SkipButton } from './PlayButtons';

const HIDE_AFTER_MS = 8000;
const SKIP_SECONDS = 10;

/**
 * Seconds, except `share`. All are optional, so a caller may send just what has changed.
 */
interface Times {
  elapsed?: number;
  total?: number;
  /** In percent. */
  share?: number;
}

/** The times are this layer's own state, so that the player beneath is not rendered with each of them. */
export interface PlayerControlsHandle {
  show(times: Times): void;
}

export interface PlayerLook {
  title?: string;
  goBack: () => void;
  /** Of the bar. */
  color?: string;
  /** Of the back button. */
  bgColor?: string;
  iconColor?: string;
}

interface Props extends PlayerLook {
  ref: Ref<PlayerControlsHandle>;
  isPlaying: boolean;
  /**
   * `PlayButtons` calls it with a word; a player with a single toggle may ignore that.
   */
  handlePlay: (word: string) => void;
  /**
   * An absolute position, not a step: with 300 seconds elapsed the two skip buttons ask for 290
   * and 310.
   */
  seek: (seconds: number) => void;
}

/** Lies over the whole video. It hides by itself once; after that only touches show and hide it. */
export function PlayerControls({ ref, title, goBack, color, bgColor, iconColor, isPlaying, handlePlay, seek }: Props) {
  const { left, right, top } = useSafeAreaInsets();
  const [isShown, setShown] = useState(true);
  // Kept outside the part that `isShown` removes, so the times go on being updated while the
  // controls are hidden and are right when they return.
  const [{ elapsed = 0, total, share = 0 }, setTimes] = useState<Times>({});
  // New times are laid over the earlier ones: after `{ total: 600 }`, a call with `{ elapsed: 5 }`
  // keeps the 600. The updater form lets the handle be made once, with no stale times in it.
  useImperativeHandle(ref, () => ({ show: (times) => setTimes((before) => ({ ...before, ...times })) }), []);
  // The empty dependency list starts the timer at mount alone; depending on `isShown` would
  // restart it with every touch. The cleanup stops it if the player closes within the 8 seconds.
  useEffect(() => {
    const timer = setTimeout(() => setShown(false), HIDE_AFTER_MS);
    return () => clearTimeout(timer);
  }, []);

  // The larger side inset is used on both sides, so the row stays centred: insets of 47 and 0 give
  // 47 left and right, and without insets it is 38.
  const room = { paddingHorizontal: Math.max(38, left, right), paddingTop: Math.max(20, top) };
  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={isShown ? 'Hide controls' : 'Show controls'}
        onPress={() => setShown(!isShown)}
        style={[StyleSheet.absoluteFill, isShown && styles.darkened]}
      />
      {isShown && (
        <View pointerEvents="box-none" style={[styles.controls, room]}>
          <View pointerEvents="box-none" style={styles.row}>
            <BackButton goBack={goBack} backgroundColor={bgColor} color={iconColor} />
            <View pointerEvents="none" style={styles.titleBox}>
              <VerdinoText text={title} color="#fff" numberOfLines={2} style={styles.title} />
            </View>
          </View>
          <View pointerEvents="box-none" style={styles.foot}>
            <View pointerEvents="none" style={[styles.row, styles.times]}>
              <VerdinoText text={formatTime(elapsed)} color="#fff" style={styles.time} />
              <View role="progressbar" aria-valuemin={0} aria-valuemax={100} aria-valuenow={share} style={styles.bar}>
                <View style={[styles.fill, { width: `${share}%`, backgroundColor: color || '#fff' }]} />
              </View>
              <VerdinoText text={formatTime(total)} color="#fff" style={styles.time} />
            </View>
            <View pointerEvents="box-none" style={[styles.row, styles.buttons]}>
              <SkipButton name="skip-back" onPress={() => seek(elapsed - SKIP_SECONDS)} />
              <PlayButtons isPlaying={isPlaying} handlePlay={handlePlay} />
              <SkipButton name="skip-forward" onPress={() => seek(elapsed + SKIP_SECONDS)} />
            </View>
          </View>
        </View>
      )}
    </>
  );
}

/**
 * Shared with the player that puts these controls over its video: `screen` centres a 16:9 `frame`
 * of full width, which leaves black above and below on a tall screen.
 */
export const playerStyles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'center', backgroundColor: '#000', overflow: 'hidden' },
  frame: { width: '100%', aspectRatio: 16 / 9 },
});

const styles = StyleSheet.create({
  darkened: { backgroundColor: 'rgba(0,0,0,0.4)' },
  controls: { ...StyleSheet.absoluteFill, justifyContent: 'space-between', paddingBottom: 24 },
  row: { flexDirection: 'row', alignItems: 'center' },
  titleBox: { flexShrink: 1, marginStart: 18 },
  title: { fontSize: 20, fontWeight: 'bold' },
  // A film runs from left to right in every language.
  foot: { ...leftToRight, gap: 8 },
  times: { justifyContent: 'space-between', gap: 10 },
  time: { fontSize: 14, fontWeight: '600', fontVariant: ['tabular-nums'] },
  bar: { width: '86%', flexShrink: 1, height: 8, borderRadius: 4, backgroundColor: '#757575', overflow: 'hidden' },
  fill: { height: 8, borderRadius: 4 },
  buttons: { justifyContent: 'center', gap: 24 },
});
