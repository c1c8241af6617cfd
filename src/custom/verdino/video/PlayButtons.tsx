/*
 * Draws the player's play, pause and skip buttons as vector pictures. `Control` gives them the
 * same touch area and a spoken label. They keep no state: `isPlaying` comes from the player, and
 * presses go back to it.
 */
import type { ReactNode } from 'react';
import { StyleSheet, TouchableOpacity } from 'react-native';
import Svg, { Path, Text } from 'react-native-svg';

const Control = ({ label, onPress, children }: { label: string; onPress: () => void; children: ReactNode }) => (
  <TouchableOpacity
    accessibilityRole="button"
    accessibilityLabel={label}
    activeOpacity={0.8}
    onPress={onPress}
    style={styles.control}
  >
    {children}
  </TouchableOpacity>
);

/**
 * Both paths are drawn on the 24 by 24 grid of `PlayPicture`, which scales them to `size`.
 */
const PLAY = 'M7 4.8v14.4a1 1 0 0 0 1.5.9l11.6-7.2a1 1 0 0 0 0-1.8L8.5 3.9A1 1 0 0 0 7 4.8z';
const PAUSE = 'M6 4h4v16H6zM14 4h4v16h-4z';

/** A play sign in the middle of its box, at any size. */
export const PlayPicture = ({ size, path = PLAY }: { size: number; path?: string }) => (
  <Svg width={size} height={size} viewBox="0 0 24 24">
    <Path d={path} fill="#fff" />
  </Svg>
);

interface Props {
  isPlaying: boolean;
  /**
   * Gets `play` or `pause`. `DirectVideoPlayer` takes words other than `pause` and `paused` as a
   * wish to play.
   */
  handlePlay: (word: string) => void;
  size?: number;
}

/**
 * Label, picture and word tell what a press will do, not the present state: while the video plays,
 * they are those of pausing.
 */
export const PlayButtons = ({ isPlaying, handlePlay, size = 38 }: Props) => (
  <Control label={isPlaying ? 'Pause' : 'Play'} onPress={() => handlePlay(isPlaying ? 'pause' : 'play')}>
    <PlayPicture size={size} path={isPlaying ? PAUSE : PLAY} />
  </Control>
);

/**
 * The arrows mirror each other around x = 14, so 17 in one is 11 in the other. The 10 seconds are
 * only text here; `onPress` does the skipping and must use the same number.
 */
const skips = {
  'skip-back': { label: 'Back 10 seconds', arrow: 'M14 5a10.5 10.5 0 1 1-9.1 5.250M17 1.5 13.5 5 17 8.5' },
  'skip-forward': { label: 'Forward 10 seconds', arrow: 'M14 5a10.5 10.5 0 1 0 9.1 5.250M11 1.5 14.5 5 11 8.5' },
};

export const SkipButton = ({ name, onPress }: { name: keyof typeof skips; onPress: () => void }) => (
  <Control label={skips[name].label} onPress={onPress}>
    <Svg width={28} height={28}>
      <Path
        d={skips[name].arrow}
        fill="none"
        stroke="#fff"
        strokeWidth={2}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
      <Text x={14} y={19.5} fill="#fff" fontSize={9} fontWeight="bold" fontFamily="sans-serif" textAnchor="middle">
        10
      </Text>
    </Svg>
  </Control>
);

const styles = StyleSheet.create({
  control: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
});
