/*
 * Chooses between a post's videos and its photos, draws them through `MediaTiles` and opens the
 * viewer at the tapped one. A lone photo is treated apart: its measured size sets the height of
 * the tile and it is fitted in whole, whereas several photos are cropped to fill theirs. Until
 * that size is known the tile is as high as the limit, so it can change height once.
 */
import { useWindowDimensions, type ImageStyle, type StyleProp, type ViewStyle } from 'react-native';
import type { MediaRecord } from '@/api/records';
import type { ImageSize } from '@/platform/images';
import { ProgressiveImage, useImageSize } from '@/ui/images';
import { useLook, type Look } from '@/ui/theme/look';
import { useMediaViewer, type ViewerProps } from '../viewer/context';
import { MediaTiles } from './MediaTiles';
import { thumbOf, tileImageOf } from './sources';

export interface PostMediaGridProps extends Look, Pick<ViewerProps, 'showActionButtons' | 'toUserBasedOnSettings'> {
  item: { media?: readonly MediaRecord[] | null; videos?: readonly MediaRecord[] | null };
  containerStyle?: StyleProp<ViewStyle>;
  pressDisabled?: boolean;
  /** Called on a tap, before the viewer opens. */
  onItemPressCallback?: () => unknown;
}

/**
 * An upright photo gets its own height, cut at `limit`. Others get the height that keeps their
 * shape at a width of at most `limit`: with a limit of 310, a photo of 1200 by 600 gives 310 * 600
 * / 1200 = 155, and one of 600 by 900 gives 310.
 */
const wholeHeight = (size: ImageSize | undefined, limit: number) => {
  if (!size) return limit;
  const { width, height } = size;
  return height > width ? Math.min(height, limit) : (Math.min(width, limit) * height) / width;
};

/** A post's videos, or else its photos, as up to four tiles that open the viewer. */
export const PostMediaGrid = (props: PostMediaGridProps) => {
  const { item, containerStyle, pressDisabled, onItemPressCallback, showActionButtons, toUserBasedOnSettings } = props;
  const { colors } = useLook(props);
  const { openViewer } = useMediaViewer();
  const limit = useWindowDimensions().width - 80;

  // Not kept from the first render: lists reuse a row for other posts.
  const isVideo = Boolean(item.videos?.length);
  const items = (isVideo ? item.videos : item.media) || [];
  const single = !isVideo && items.length === 1 ? items[0] : undefined;
  // The hook has to run on each render, so it gets undefined when there is no lone photo to
  // measure.
  const size = useImageSize(single && tileImageOf(single));

  const open = (initialPage: number) => {
    // Put off to the next frame, so the call of `openViewer` below comes first.
    if (onItemPressCallback) requestAnimationFrame(onItemPressCallback);
    // The viewer gets the whole list and not just the tiles, so `initialPage` is an index into
    // `items`.
    openViewer({
      mediaType: isVideo ? 'video' : 'image',
      images: items,
      initialPage,
      isActivityComponentEnabled: true,
      showActionButtons,
      toUserBasedOnSettings,
    });
  };
  const renderPhoto = (photo: MediaRecord, style: ImageStyle) => (
    <ProgressiveImage
      thumbnailSource={{ uri: thumbOf(photo) }}
      source={{ uri: tileImageOf(photo) }}
      resizeMode={single ? 'contain' : 'cover'}
      containerStyle={[style, single && { backgroundColor: colors.bodyBg }]}
    />
  );
  return (
    <MediaTiles
      items={items}
      isVideo={isVideo}
      renderPhoto={renderPhoto}
      onPress={pressDisabled ? undefined : open}
      firstHeight={single && wholeHeight(size, limit)}
      style={containerStyle}
    />
  );
};
