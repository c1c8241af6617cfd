/*
 * Plays a video file from the phone in the native player, with the stored poster as its cover.
 * `url` feeds the player while `link` serves to find the poster, so the two must belong to the
 * same video.
 */
import type { Ref } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { heightOf16By9 } from '@/lib/videoSize';
import { SeekableVideo, type SeekableVideoHandle } from '@/ui/playback/SeekableVideo';
import type { ThemeColors } from '@/ui/theme';
import type { PlayerOptions } from './pages/page';
import { Thumbnail } from './Thumbnail';

interface Props {
  /** A file on the phone. */
  url: string;
  /** Where it was downloaded from. */
  link: string;
  /**
   * Sets the height as well: 320 gives 180, for the video and its cover alike.
   */
  width: number;
  /**
   * Turned into a boolean, so undefined and 0 both mean no controls here.
   */
  sourceProps: Pick<PlayerOptions, 'controls'>;
  color: Pick<ThemeColors, 'primaryColor'>;
  onPlay?: () => void;
  onEnd?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  /**
   * Applied after the computed size, so a width or height in it wins.
   */
  style?: StyleProp<ViewStyle>;
  ref?: Ref<SeekableVideoHandle>;
}

/** Plays the downloaded copy of a video. */
export const LocalVideoPlayer = ({
  url,
  link,
  width,
  sourceProps,
  color,
  onPlay,
  onEnd,
  containerStyle,
  style,
  ref,
}: Props) => (
  <View style={[styles.container, containerStyle]}>
    <SeekableVideo
      ref={ref}
      source={{ uri: url }}
      color={color.primaryColor}
      controls={Boolean(sourceProps.controls)}
      onPlay={onPlay}
      onEnd={onEnd}
      cover={<Thumbnail url={link} width={width} />}
      style={[{ width, height: heightOf16By9(width) }, style]}
    />
  </View>
);

const styles = StyleSheet.create({
  container: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: '#000' },
});
