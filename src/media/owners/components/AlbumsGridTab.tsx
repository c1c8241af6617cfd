/*
 * Shows an owner's albums as a grid under a header with a back button, a create button and the
 * switch back to photos. The owner object supplies the list's place in the store and the viewer's
 * rights, so members and groups share this code. A press on a card opens that album's screen.
 */
import { StyleSheet, View } from 'react-native';
import type { AlbumRecord } from '@/api/records';
import { builtKey } from '@/i18n';
import { openScreen } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Icon } from '@/ui/icons';
import { useListSource } from '@/ui/lists';
import { useLook } from '@/ui/theme/look';
import { GridBar } from '../../grid/headers';
import { PhotosGridList } from '../../grid/PhotosGridList';
import { defaultAlbumFilter } from '../actions';
import { AlbumCard } from './AlbumCard';
import type { TabProps } from './MediaGridTab';
import { backButtonOf, ViewSwitch } from './ViewSwitch';

function AlbumsTabHeader({ navigation, owner, hideAlbumBackButton, hideNewAlbumButton }: TabProps) {
  const { t, colors } = useLook();
  // For a member's albums groupId is undefined, so the form gets an id only when a group is to own
  // the album.
  const create = (
    <DebouncedTouchable
      aria-label={t('album:createAlbum')}
      hitSlop={12}
      onPress={() => openScreen(navigation, 'CreateNewAlbum', { groupId: owner.groupId })}
    >
      <Icon fontIconName="plus" weight={200} size={24} tintColor={colors.headerIconColor} />
    </DebouncedTouchable>
  );
  // Creating needs the owner's right, and the embedding code can still hide the button. The
  // selected view is fixed, since this header stands only above albums.
  return (
    <>
      <GridBar
        left={!hideAlbumBackButton && backButtonOf(owner)}
        title={t(builtKey(owner.screenTitle))}
        right={owner.canCreateAlbum && !hideNewAlbumButton && create}
      />
      <ViewSwitch owner={owner} selected={defaultAlbumFilter} />
    </>
  );
}

/** The albums of a member or a group. */
export function AlbumsGridTab(props: TabProps) {
  const { side, id, groupId, isOwnAccount } = props.owner;
  const { t, colors } = useLook();
  const source = useListSource<AlbumRecord[]>(side.albums, defaultAlbumFilter, id);
  // Comes from the details of the whole album slice, not from the list of this one owner.
  const isChanging = useAppSelector((state) => state[side.albums.slice].details.loading);
  const open = ({ id: albumId, title: screenTitle }: AlbumRecord) =>
    openScreen(props.navigation, 'AlbumSingleScreen', { isOwnAccount, screenTitle, albumId, groupId }, String(albumId));

  // The order of the spreads matters. The list's own settings come first, the values here replace
  // them, loading among them, and listProps comes last, so embedding code can override anything,
  // even renderItem.
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      {!props.hideAlbumNavigationHeader && <AlbumsTabHeader {...props} />}
      <PhotosGridList<AlbumRecord>
        {...source}
        placeholder={null}
        getListProps={(settings) => ({
          ...settings,
          numColumns: 2,
          loading: isChanging,
          emptyText: { title: t('empty:albumsTitle'), icon: { fontIconName: 'images-slash', weight: 400 } },
          // The card tells its column by index % 2, so this depends on numColumns being 2.
          renderItem: ({ item, index }: { item: AlbumRecord; index: number }) => (
            <AlbumCard album={item} index={index} onPress={() => open(item)} />
          ),
          ...props.listProps,
        })}
      />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
