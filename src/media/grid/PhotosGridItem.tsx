/*
 * Draws one tile of the media grid, and the placeholder rows shown before there are tiles. Cell
 * sizes are worked out once from the device's width, for four square columns of photos or two wide
 * columns of videos. The outer item is memoized; it builds the view model, places the cell and
 * passes the press on with that model and its index. The inner tile only draws what it is given.
 */
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { Group, MediaRecord } from '@/api/records';
import { titleTrim } from '@/lib/text';
import { Icon } from '@/ui/icons';
import { AppImage } from '@/ui/images';
import { DEVICE_WIDTH } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { VideoDurationBadge } from '../attachments/VideoThumbnail';
import { photoToViewModel, type PhotoViewModel } from '../records/viewModels';

export const ITEM_MARGIN = 1;
const MARK = 26;

/**
 * The gaps are taken off before the width is shared out. On a device 390 wide, four columns give
 * (390 - 3) / 4 = 96.75, and two give (390 - 1) / 2 = 194.5 with a height of 194.5 × 0.5625, about
 * 109.4.
 */
const cellOf = (columns: number, aspect: number) => {
  const width = (DEVICE_WIDTH - ITEM_MARGIN * (columns - 1)) / columns;
  return { columns, width, height: width * aspect };
};
const [photoCell, videoCell] = [cellOf(4, 1), cellOf(2, 0.5625)];

/**
 * The list takes its number of columns from here as well, so cells and columns can't disagree.
 */
export const gridCell = (onlyVideos?: boolean) => (onlyVideos ? videoCell : photoCell);

interface TileProps {
  viewModel: PhotoViewModel;
  description?: string;
  editing: boolean;
  isSelected: boolean;
  onPress: () => void;
}

function PhotosGridTile({ viewModel, description, editing, isSelected, onPress }: TileProps) {
  const { t, colors } = useLook();
  const { type, photo, duration, can_edit } = viewModel;
  // An item that can't be edited stays a plain button in edit mode, without an empty mark.
  const isSelectable = editing && can_edit;
  // Read out where the item has no description, so that the tile still has a label.
  const kind = t(type === 'video' ? 'videos:videoCount' : 'photos:photoCount', { count: 1 });
  return (
    <Pressable
      role={isSelectable ? 'checkbox' : 'button'}
      aria-checked={isSelectable ? isSelected : undefined}
      aria-label={description || kind}
      testID={`media-${viewModel.id}`}
      onPress={onPress}
      style={[styles.tile, { backgroundColor: colors.blackColor }]}
    >
      {photo?.thumb ? (
        <AppImage
          source={{ uri: photo.thumb }}
          resizeMode={type === 'video' ? 'contain' : 'cover'}
          style={styles.picture}
        />
      ) : (
        <Icon fontIconName="book-open" weight={500} tintColor="#fff" />
      )}
      {isSelected && (
        <View style={[styles.mark, styles.selected]}>
          <Icon fontIconName="check" weight={100} size={MARK} tintColor="#fff" rtlStyleFix="handled" />
        </View>
      )}
      {isSelectable && !isSelected && <View style={[styles.mark, styles.unselected]} />}
      {duration ? <VideoDurationBadge duration={duration} /> : null}
    </Pressable>
  );
}

interface Props extends Pick<TileProps, 'editing' | 'isSelected'> {
  item: MediaRecord;
  index: number;
  onlyVideos?: boolean;
  config: { language?: string };
  currentUser?: { id?: number } | null;
  group?: Group | null;
  handleImagePress: (viewModel: PhotoViewModel, index: number) => void;
}

/**
 * `memo` compares the props one by one, so every object and function passed in must keep its
 * identity between renders. Selecting an item then changes `isSelected` for that tile alone. A
 * handler made anew on each render would redraw the whole grid.
 */
export const PhotosGridItem = memo(function PhotosGridItem(props: Props) {
  const { item, index } = props;
  const { columns, width, height } = gridCell(props.onlyVideos);
  // Built in here and not passed in, because a new object as a prop would defeat the memo.
  const viewModel = photoToViewModel(props)(item);
  // The list gives each column an equal share of the row, so a cell makes up its part of the gaps.
  const marginStart = ((index % columns) * ITEM_MARGIN) / columns;
  // With four columns the margins are 0, 0.25, 0.5 and 0.75. On a width of 390 each column gets
  // 97.5, so the second cell starts at 97.75 while the first ends at 96.75, which leaves a gap of
  // exactly 1. Index 5 is in the second column again: 5 % 4 = 1, so 0.25.
  return (
    <View style={{ width, height, marginStart, marginBottom: ITEM_MARGIN }}>
      <PhotosGridTile
        viewModel={viewModel}
        description={titleTrim(item.description)}
        editing={props.editing}
        isSelected={props.isSelected}
        onPress={() => props.handleImagePress(viewModel, index)}
      />
    </View>
  );
});

/** Stands in for the tiles until the first page is there. */
export function GridPlaceholder({ onlyVideos }: { onlyVideos?: boolean }) {
  const { colors } = useLook();
  // The same height as the real cells, so the rows don't jump when the tiles come. The width is
  // left to `flex`, which shares the row out after its gaps.
  const { columns, height } = gridCell(onlyVideos);
  const tile = { flex: 1, height, backgroundColor: colors.borderColor };
  return (
    <View aria-busy style={styles.placeholder}>
      {[1, 0.7, 0.45, 0.2].map((opacity) => (
        <View key={opacity} style={[styles.row, { opacity }]}>
          {Array.from({ length: columns }, (_, column) => (
            <View key={column} style={tile} />
          ))}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { flex: 1, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
  mark: {
    position: 'absolute',
    top: 5,
    end: 5,
    width: MARK,
    height: MARK,
    borderRadius: MARK / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  selected: { backgroundColor: '#0000ff' },
  unselected: { borderWidth: 1, borderColor: '#fff', backgroundColor: 'rgba(255,255,255,0.3)' },
  placeholder: { gap: ITEM_MARGIN },
  row: { flexDirection: 'row', gap: ITEM_MARGIN },
});
