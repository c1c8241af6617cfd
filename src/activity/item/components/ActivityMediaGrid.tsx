/*
 * Shows the photos or videos of a post as tiles and opens the viewer on the pressed one.
 * `useGridItems` settles which records count, and tiles and viewer share that list, so a tile's
 * index is also its page. The first photo is singled out as `big`, unless there are videos or
 * exactly two items: it is shown whole, in a size worked out by `bigTileSize`. `MediaTiles`
 * arranges the tiles and gets `renderPhoto` to draw the photos in them.
 */
import { useNavigation } from '@react-navigation/native';
import { useMemo } from 'react';
import { StyleSheet, View, type ImageStyle, type StyleProp, type ViewStyle } from 'react-native';
import { shallowEqual } from 'react-redux';
import type { MediaRecord } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { MediaTiles } from '@/media/attachments/MediaTiles';
import { popupImageOf, thumbOf } from '@/media/attachments/sources';
import { getMediaMap } from '@/media/records/selectors';
import { useMediaViewer } from '@/media/viewer/context';
import { useToUserBasedOnSettings } from '@/navigation';
import type { ImageSize } from '@/platform/images';
import { useAppSelector } from '@/store/react/useAppSelector';
import { isTabletOrIPad } from '@/ui/device';
import { ProgressiveImage, useImageSize } from '@/ui/images';
import { useTheme } from '@/ui/theme';
import type { ActivityViewModel } from '../../viewModel';

interface Props {
  item: ActivityViewModel;
  maxWidth: number;
  containerStyle?: StyleProp<ViewStyle>;
  /**
   * Also silences `onImagePressCallback`, as that runs from the same press handler.
   */
  disableImagePress?: boolean;
  onImagePressCallback?: (index: number) => unknown;
}

interface ImageProps {
  source: { uri: string };
  thumbnail: { uri: string };
  style: ImageStyle;
  resizeMode: 'contain' | 'cover';
}

const DefaultImage = ({ source, thumbnail, style, resizeMode }: ImageProps) => (
  <ProgressiveImage source={source} thumbnailSource={thumbnail} containerStyle={style} resizeMode={resizeMode} />
);

const Photo = ({ photo, ...look }: { photo: MediaRecord } & Pick<ImageProps, 'style' | 'resizeMode'>) => (
  <HookComponent
    Default={DefaultImage}
    Custom={getExternalCodeSetup().activitiesScreenApi.ActivityImageComponent}
    source={{ uri: popupImageOf(photo) ?? '' }}
    thumbnail={{ uri: thumbOf(photo) ?? '' }}
    {...look}
  />
);

/** The size at which the first photo is shown whole. */
export function bigTileSize({ width, height }: Partial<ImageSize> = {}, maxWidth: number): ImageSize {
  const maxHeight = maxWidth - 40;
  // An unknown size takes the full box: a `maxWidth` of 340 gives 340 by 300.
  if (!width || !height) return { width: maxWidth, height: maxHeight };
  // The longer side sets the scale, and 1 caps it so that small photos aren't blown up. With a
  // `maxWidth` of 340, a 1000 by 500 photo becomes 340 by 170, a 600 by 1200 one 150 by 300, and a
  // 200 by 100 one stays as it is.
  const scale = Math.min(1, height > width ? maxHeight / height : maxWidth / width);
  return { width: width * scale, height: height * scale };
}

/** The featured image, else the videos, else the photos in their latest form. */
function useGridItems({ id, featureMedia, feature_media, videos, media }: ActivityViewModel): MediaRecord[] {
  // The selector builds a new array on each run; `shallowEqual` compares the records in it, so an
  // unchanged list causes no redraw. A photo missing from the map gives undefined, which adds
  // nothing when spread below.
  const cached = useAppSelector(
    (state) => media.map((photo) => getMediaMap(state).get(String(photo.id))),
    shallowEqual,
  );
  return useMemo(() => {
    // The featured image takes the post's id and drops `attachment_data`, so its size is measured,
    // not read from the record.
    if (featureMedia && feature_media) return [{ ...feature_media, id, attachment_data: undefined }];
    // Fields from the store win over the post's own copy; `at` pairs them, since `cached` keeps
    // the order of `media`.
    return videos.length > 0 ? videos : media.map((photo, at) => ({ ...photo, ...cached[at] }));
  }, [id, featureMedia, feature_media, videos, media, cached]);
}

/** The photos or videos of a post or comment, as up to four tiles that open the viewer. */
export function ActivityMediaGrid({ item, maxWidth, containerStyle, disableImagePress, onImagePressCallback }: Props) {
  const { colors } = useTheme();
  const { openViewer } = useMediaViewer();
  const toUserBasedOnSettings = useToUserBasedOnSettings(useNavigation());
  const items = useGridItems(item);
  const isVideo = !item.featureMedia && item.videos.length > 0;

  // Where the site tells the size, the tile has its height before the photo is there.
  const big = isVideo || items.length === 2 ? undefined : items[0];
  const told = big?.attachment_data?.meta;
  const isDrawnByAppImage = !getExternalCodeSetup().activitiesScreenApi.ActivityImageComponent;
  // Hooks can't be skipped, so the condition sits in the argument: for a photo whose record tells
  // its width, undefined is passed.
  const measured = useImageSize(big && !told?.width ? popupImageOf(big) : undefined, isDrawnByAppImage);
  const size = bigTileSize(measured ?? told, maxWidth);

  // `big` is recognised by identity, so the tiles must hand back the very object from `items`. Its
  // wrapper takes the tile's style and fills the space around the contained photo with the
  // background colour.
  const renderPhoto = (photo: MediaRecord, style: ImageStyle) =>
    photo === big ? (
      <View style={[style, styles.centred, { backgroundColor: colors.bodyBg }]}>
        <Photo photo={photo} style={{ ...size, backgroundColor: colors.bodyBg }} resizeMode="contain" />
      </View>
    ) : (
      <Photo photo={photo} style={style} resizeMode="cover" />
    );

  const open = (initialPage: number) => {
    openViewer({
      images: items,
      initialPage,
      mediaType: isVideo ? 'video' : 'image',
      isActivityComponentEnabled: true,
      isMoveButtonEnabled: true,
      maxNeighborsToLoad: 2,
      parentActivityId: item.id,
      toUserBasedOnSettings,
    });
    onImagePressCallback?.(initialPage);
  };

  return (
    <MediaTiles
      items={items}
      isVideo={isVideo}
      mostTiles={isVideo ? 3 : 4}
      firstHeight={big && size.height}
      isTaller={isTabletOrIPad()}
      durationStyle={styles.duration}
      renderPhoto={renderPhoto}
      onPress={disableImagePress ? undefined : open}
      style={[styles.photosWrap, { width: maxWidth }, containerStyle]}
    />
  );
}

const styles = StyleSheet.create({
  duration: { start: 10 },
  photosWrap: { marginTop: 2 },
  centred: { alignItems: 'center', justifyContent: 'center' },
});
