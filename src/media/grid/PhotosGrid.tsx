/*
 * Draws a grid of media with a header of the caller's making, an edit mode and an optional delete
 * sheet. The selection lives here: tiles report presses, the header gets the keys, and the sheet
 * passes those keys to `onDeletePhoto`. Outside edit mode a press opens the viewer on the whole of
 * `data`. The list itself can be swapped, since it receives its settings through `getListProps`
 * and needs to know nothing of tiles.
 */
import { useCallback, type ComponentType, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Group, MediaRecord } from '@/api/records';
import type { Translate } from '@/i18n';
import { isActivityComponentEnabled } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { AppListProps, EmptyText, ListSettings } from '@/ui/lists';
import { useScrollableModal } from '@/ui/modals';
import { correctBottomSafeArea } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import type { PhotoViewModel } from '../records/viewModels';
import { useMediaViewer } from '../viewer/context';
import { DeleteSheet } from './DeleteSheet';
import { gridCell, GridPlaceholder, PhotosGridItem } from './PhotosGridItem';
import { PhotosGridList, type ListBodyProps } from './PhotosGridList';
import { useSelection, type Selection } from './useSelection';

/** What the screen's header is drawn from. */
export interface GridHeaderState {
  data: readonly MediaRecord[];
  editing: boolean;
  photoCount: number;
  /** The keys of the selected items. */
  selectedPhotos: string[];
  /**
   * Empty unless `photoSelectionWithMeta` is set, even while items are selected.
   */
  selectedPhotosWithMeta: Selection;
  onDeletePress: () => void;
  toggleEditMode: () => void;
}

/**
 * `getListProps` is left out because the grid builds it; `listProps` is the way to change what it
 * returns.
 */
export interface PhotosGridProps extends Omit<ListBodyProps<MediaRecord>, 'data' | 'getListProps'> {
  data: readonly MediaRecord[];
  onlyVideos?: boolean;
  isAlbum?: boolean;
  /** Starts in edit mode. */
  edit?: boolean;
  /**
   * The field that identifies an item in the selection, `id` by default. The keys that reach the
   * header and `onDeletePhoto` are values of this field, as strings.
   */
  selectedPhotoKey?: 'id' | 'attachment_id';
  /** The header also gets the selected items' view models. */
  photoSelectionWithMeta?: boolean;
  /** Its organizers and moderators may select the items of others. */
  group?: Group | null;
  renderListHeader?: (state: GridHeaderState) => ReactNode;
  /** Without it there is no delete sheet. */
  onDeletePhoto?: (keys: string[]) => unknown;
  ListComponent?: ComponentType<ListBodyProps<MediaRecord>>;
  listProps?: AppListProps<MediaRecord>;
}

/**
 * `onlyVideos` wins over `isAlbum` where both are set.
 */
const emptyTextOf = (t: Translate, { onlyVideos, isAlbum }: PhotosGridProps): EmptyText => ({
  webIcon: 'IconEmptyTopics',
  ...(onlyVideos
    ? { title: t('empty:videosTitle'), icon: { fontIconName: 'video-slash', weight: 400 } }
    : {
        title: t(isAlbum ? 'empty:mediaTitle' : 'empty:photosTitle'),
        icon: { fontIconName: 'image-slash', weight: 300 },
      }),
});

/** Photos and videos as tiles. A tap opens the viewer, or in edit mode selects. */
export function PhotosGrid(props: PhotosGridProps) {
  const { data, onlyVideos, group, onDeletePhoto, selectedPhotoKey = 'id', ListComponent = PhotosGridList } = props;
  const { t, colors } = useLook();
  const { bottom } = useSafeAreaInsets();
  // Read once here and handed to the tiles, so that they don't each subscribe to the store. The
  // references stay the same while other parts of the state change, which lets the memoized tiles
  // skip rendering.
  const config = useAppSelector((state) => state.config);
  const currentUser = useAppSelector(({ user }) => user.userObject);
  const hasActivity = useAppSelector(isActivityComponentEnabled);
  const { editing, selection, toggleEditMode, toggleItem, stopEditing } = useSelection(props.edit);
  // Not in the order of selection: JavaScript lists whole-number keys in ascending order, so
  // selecting 12 and then 5 gives "5", "12".
  const selectedPhotos = Object.keys(selection);
  const deleteSheet = useScrollableModal();
  const { openViewer } = useMediaViewer();

  // Stays the same while items are selected, so that only the pressed tile renders again.
  const handleImagePress = useCallback(
    (item: PhotoViewModel, initialPage: number) => {
      if (editing) {
        // In edit mode a press on an item that the user may not edit does nothing; it doesn't fall
        // through to the viewer.
        if (item.can_edit) toggleItem(String(item[selectedPhotoKey]), item);
        return;
      }
      const options = { isActivityComponentEnabled: hasActivity, showPageIndicator: false, isMoveButtonEnabled: true };
      // `initialPage` is the tile's index in `data`, so the viewer must get the same array in the
      // same order.
      openViewer({ images: data, initialPage, ...options });
    },
    [editing, toggleItem, selectedPhotoKey, openViewer, data, hasActivity],
  );

  // Later entries win: the list's own settings come first, then the grid's, then the caller's
  // `listProps`, which can replace even `renderItem`.
  const getListProps = (settings: ListSettings<MediaRecord>): AppListProps<MediaRecord> => ({
    ...settings,
    emptyText: emptyTextOf(t, props),
    numColumns: gridCell(onlyVideos).columns,
    // The index keeps the keys distinct where an id occurs twice.
    keyExtractor: ({ id }, index) => `${id}-${index}`,
    renderItem: ({ item, index }: { item: MediaRecord; index: number }) => (
      <PhotosGridItem
        {...{ item, index, onlyVideos, config, currentUser, group, editing, handleImagePress }}
        isSelected={String(item[selectedPhotoKey]) in selection}
      />
    ),
    directionalLockEnabled: true,
    ...props.listProps,
  });

  // The order of the list's props matters. The placeholder stands before the spread, so a caller
  // may pass another one. The padding and `getListProps` stand after it, so they hold whatever the
  // caller passes, and the caller's container style is merged in behind the padding.
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      {props.renderListHeader?.({
        data,
        editing,
        photoCount: selectedPhotos.length,
        selectedPhotos,
        selectedPhotosWithMeta: props.photoSelectionWithMeta ? selection : {},
        onDeletePress: deleteSheet.openModal,
        toggleEditMode,
      })}
      <ListComponent
        placeholder={<GridPlaceholder onlyVideos={onlyVideos} />}
        {...props}
        contentContainerStyle={[{ paddingBottom: correctBottomSafeArea(bottom) + 10 }, props.contentContainerStyle]}
        getListProps={getListProps}
      />
      {onDeletePhoto && (
        <DeleteSheet
          sheet={deleteSheet}
          onDelete={() => {
            // Runs inside the sheet's `send`, so it has to start the request that the sheet then
            // waits for. What it returns is ignored.
            onDeletePhoto(selectedPhotos);
            stopEditing();
          }}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
