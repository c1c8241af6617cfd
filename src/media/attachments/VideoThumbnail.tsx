/*
 * Draws a video's poster in a box of the caller's size, with a play mark and, if the record has
 * one, the duration on top. An upright poster keeps its shape over the full height and leaves the
 * box black where it is narrower, while a wide or square one takes the whole box. The parts come
 * in a fragment, so the mark and the badge are placed against the caller's container.
 */
import { PixelRatio, StyleSheet, Text, View, type ImageStyle, type StyleProp, type ViewStyle } from 'react-native';
import type { MediaRecord } from '@/api/records';
import { Icon } from '@/ui/icons';
import { AppImage, useImageSize } from '@/ui/images';

export const VideoDurationBadge = ({ duration, style }: { duration?: string; style?: StyleProp<ViewStyle> }) => (
  <View style={[styles.badge, style]}>
    <Text style={styles.duration}>{duration}</Text>
  </View>
);

interface Props {
  video: MediaRecord;
  /** The thumbnail's box; it needs a `height`. */
  style: StyleProp<ImageStyle>;
  durationStyle?: StyleProp<ViewStyle>;
}

/** A video's poster with a play mark and its duration. The parent centres the mark. */
export const VideoThumbnail = ({ video, style, durationStyle }: Props) => {
  // One address serves both the measuring and the drawing, so the ratio belongs to the picture
  // shown.
  const uri = video.attachment_data?.full || video.thumbnail || video.full;
  // Until the size is known, 1 by 1 counts as not upright, so the poster fills the box at first.
  const { width, height } = useImageSize(uri) ?? { width: 1, height: 1 };
  const duration = video.attachment_data?.meta?.length_formatted;

  // Two more than the box, which clips the rest. For a box of 220 and a poster of 720 by 1280, the
  // height is 222 and the width 720 / 1280 * 222 = 124.875, then rounded to a whole pixel. A style
  // without a height would give NaN here.
  const uprightHeight = Number(StyleSheet.flatten(style)?.height) + 2;
  const upright = { height: uprightHeight, width: PixelRatio.roundToNearestPixel((width / height) * uprightHeight) };
  return (
    <>
      <View style={[style, styles.box]}>
        <AppImage source={{ uri }} style={height > width ? upright : StyleSheet.absoluteFill} />
      </View>
      <View style={styles.play}>
        <Icon icon={{ fontIconName: 'play', weight: 200 }} size={58} tintColor="#fff" rtlStyleFix="handled" />
      </View>
      {duration ? <VideoDurationBadge duration={duration} style={durationStyle} /> : null}
    </>
  );
};

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden', backgroundColor: '#000' },
  play: { position: 'absolute' },
  badge: {
    position: 'absolute',
    bottom: 4,
    end: 5,
    paddingHorizontal: 5,
    paddingVertical: 3,
    borderRadius: 4,
    backgroundColor: '#000',
  },
  duration: { color: '#fff', fontSize: 12 },
});
