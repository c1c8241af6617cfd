/*
 * Plays a GIF's video in a loop, and pauses it on a tap or while it is out of view. The tap's
 * choice is kept apart from the two view signals, so coming back into view resumes only a video
 * that the person has not paused. The height follows from the loaded video. The key by address
 * gives another GIF a fresh player, with none of the last one's state.
 */
import { useRef, useState } from 'react';
import { PixelRatio, Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useInView } from '@/content/players/useInView';
import { useTranslation } from '@/i18n';
import { Video, type VideoHandle, type VideoProps } from '@/platform/video';
import { Icon } from '@/ui/icons';
import { useIsRowInView } from '@/ui/react/rowInView';
import { useTheme } from '@/ui/theme';

/**
 * The rest is spread after loop, volume and resizeMode, so a caller can change those but not
 * source or paused. A caller's onLoad still runs, after the shape is set.
 */
interface Props extends Omit<VideoProps, 'source' | 'ref'> {
  /** Of the GIF's video. */
  url: string;
  width: number;
  containerStyle?: StyleProp<ViewStyle>;
  videoPlayerStyle?: StyleProp<ViewStyle>;
}

function Player({ url, width, containerStyle, videoPlayerStyle, ...videoProps }: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const video = useRef<VideoHandle>(null);
  const [paused, setPaused] = useState(false);
  // Starts as true, so the video can play before either callback has come.
  const [isInView, setIsInView] = useState(true);
  useInView(
    () => setIsInView(true),
    () => setIsInView(false),
  );
  const isRowInView = useIsRowInView();
  // Height divided by width, or 0 while nothing has loaded or when the video reports no width.
  const [shape, setShape] = useState(0);
  // A video of 480 by 270 has the shape 0.5625, so a width of 200 gives 112.5, floored to 112 and
  // then fitted to the pixel grid.
  const height = width > 0 ? PixelRatio.roundToNearestPixel(Math.floor(shape * width)) : 0;

  // A tap goes back to the first frame whether it pauses or resumes. The seek is skipped while no
  // shape is known.
  const toggle = () => {
    setPaused(!paused);
    if (shape) video.current?.seek(0);
  };

  return (
    <Pressable
      role="button"
      aria-label={`${t('player:gif')}, ${t(paused ? 'player:play' : 'player:pause')}`}
      onPress={toggle}
      style={[styles.frame, { width, backgroundColor: colors.bodyBg }, containerStyle]}
    >
      <Video
        loop
        volume={0}
        resizeMode="cover"
        {...videoProps}
        ref={video}
        source={{ uri: url, useCaching: true }}
        paused={paused || !isInView || !isRowInView}
        style={[{ width, height }, videoPlayerStyle]}
        onLoad={(loaded) => {
          setShape(loaded.width ? loaded.height / loaded.width : 0);
          videoProps.onLoad?.(loaded);
        }}
      />
      {paused && height > 0 && (
        <View style={styles.badge}>
          <Icon icon={{ fontIconName: 'gif', weight: 300 }} size={40} tintColor="#fff" rtlStyleFix="handled" />
        </View>
      )}
    </Pressable>
  );
}

/** A GIF in a post, a reply or a message: it loops without sound until it is tapped. Lists reuse rows, hence the key. */
export const GifVideoPlayer = (props: Props) => <Player key={props.url} {...props} />;

const styles = StyleSheet.create({
  frame: { borderRadius: 8, overflow: 'hidden' },
  badge: { position: 'absolute', start: 10, bottom: 10, borderRadius: 8, backgroundColor: 'rgba(0, 0, 0, 0.35)' },
});
