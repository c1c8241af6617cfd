/*
 * Lays out the first few items of a list as pressable tiles and writes on the last one how many
 * more there are. `tileLayout` gives one set of styles for each tile shown, so `looks` and `shown`
 * run in step by index. Videos are drawn here through `VideoThumbnail`, while photos are left to
 * the caller's `renderPhoto`, which must use the image style it is given. A tap reports an index
 * that also fits `items`, because `shown` is cut from its start.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View, type ImageStyle, type StyleProp, type ViewStyle } from 'react-native';
import type { MediaRecord } from '@/api/records';
import { useTranslation } from '@/i18n';
import { isEmptyObject } from '@/lib/records';
import { titleTrim } from '@/lib/text';
import { tileLayout } from './tileLayout';
import { VideoThumbnail } from './VideoThumbnail';

interface Props {
  items: readonly MediaRecord[];
  isVideo: boolean;
  /** Draws a photo in the tile's image style. */
  renderPhoto: (photo: MediaRecord, style: ImageStyle, index: number) => ReactNode;
  /** Without it the tiles ignore taps. */
  onPress?: (index: number) => unknown;
  /** The last tile counts the items beyond these. */
  mostTiles?: 3 | 4;
  /** For a first photo that is shown whole. */
  firstHeight?: number;
  /** The heights for tablets. */
  isTaller?: boolean;
  /** Where a video's length stands. */
  durationStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
}

/** The one to four tiles of a post's photos or videos. */
export const MediaTiles = ({ items, isVideo, renderPhoto, onPress, mostTiles = 4, style, ...look }: Props) => {
  const { t } = useTranslation();
  const shown = items.slice(0, mostTiles);
  // There is no layout for zero tiles. A new hook has to go above this return, or the order of
  // hooks would change when the list fills.
  if (!shown.length) return null;
  const looks = tileLayout(shown.length, look.isTaller, look.firstHeight);
  // With 9 items and `mostTiles` at 4, four tiles are drawn and the last one reads +5. With 4
  // items this is 0 and there is no overlay.
  const hidden = items.length - shown.length;

  const renderTile = (item: MediaRecord, index: number) => {
    // The assertion holds because `shown` has one to four items, and `tileLayout` has a layout for
    // each of these counts.
    const { box, image, corners } = looks[index]!;
    return (
      <Pressable
        key={`${item.id}-${index}`}
        role="button"
        aria-label={`${t(isVideo ? 'videos:videos' : 'photos:photos')} ${index + 1}/${items.length}`}
        aria-valuetext={titleTrim(item.description) || undefined}
        disabled={!onPress || isEmptyObject(item)}
        onPress={() => void onPress?.(index)}
        style={box}
      >
        {isVideo ? (
          <VideoThumbnail video={item} style={image} durationStyle={[styles.duration, look.durationStyle]} />
        ) : (
          renderPhoto(item, image, index)
        )}
        {hidden > 0 && index === shown.length - 1 && (
          <View style={[styles.countOverlay, corners]}>
            <Text style={styles.count}>+{hidden}</Text>
          </View>
        )}
      </Pressable>
    );
  };
  return <View style={[styles.grid, style]}>{shown.map(renderTile)}</View>;
};

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', maxWidth: '100%' },
  duration: { bottom: 10, start: 8, end: 'auto' },
  countOverlay: {
    ...StyleSheet.absoluteFill,
    margin: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.4)',
  },
  count: { color: '#fff', fontSize: 18, fontWeight: '600', writingDirection: 'ltr' },
});
