/*
 * Shows one album as a grid of photos, with sheets to rename or delete it and to add media. The
 * outer component finds the album in the cache and shows only a back button if there is none; the
 * inner one has the list, the rights and the sheets. The list source feeds the grid, which passes
 * its editing state to the header. Adding takes two sheets in turn, the kind of media and then its
 * source, and ends on another screen. The list refreshes itself when an item has moved to another
 * album.
 */
import { useReducer } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { getGroup } from '@/groups/cache/selectors';
import { getGroupAlbumsWritePermission } from '@/groups/group/selectors';
import { isUserAuthorisedForGroupActions } from '@/groups/rights';
import { useTranslation } from '@/i18n';
import { isSameId } from '@/lib/id';
import { openScreen, whenInView, type ScreenInputs } from '@/navigation';
import { alert } from '@/platform/alert';
import { useAppSelector } from '@/store/react/useAppSelector';
import { backButton } from '@/ui/buttons/backButton';
import { getListUtils, useListSource } from '@/ui/lists';
import { ModalScaleView, useModalBg, useScrollableModal } from '@/ui/modals';
import { useWhenSet } from '@/ui/react/useWhenSet';
import { useTheme } from '@/ui/theme';
import { composerRouteOf } from '../../composers/routeOf';
import { GridBar } from '../../grid/headers';
import { PhotosGrid } from '../../grid/PhotosGrid';
import { profilePhotoActions } from '../../owners/actions';
import type { MediaType } from '../../photos/actions';
import { getAlbumsMap } from '../../records/selectors';
import { albumToViewModel, type AlbumViewModel } from '../../records/viewModels';
import { mayCreatePhotos } from '../../rights';
import { albumActions, defaultFilter } from '../actions';
import { AlbumHeader } from '../components/AlbumHeader';
import { EditAlbumNameSheet } from '../components/EditAlbumNameSheet';
import { AlbumOptionsSheet, UploadMediaSheet, UploadOptionsSheet, uploadTexts } from '../components/sheets';
import { getAlbumPhotos } from '../selectors';

type Props = ScreenInputs<'AlbumSingleScreen'>;

/**
 * Defined outside the component, so the list source gets the same object on each render.
 */
const albumPhotos = {
  slice: 'singleAlbumPhotos',
  data: getAlbumPhotos,
  request: albumActions.fetchAlbumPhotos,
} as const;

function AlbumSingleView({ navigation, route, album }: Props & { album: AlbumViewModel }) {
  const { albumId, groupId, isOwnAccount } = route.params;
  const { t } = useTranslation();
  const dispatch = useDispatch();
  const source = useListSource(albumPhotos, defaultFilter, albumId);
  const group = useAppSelector((state) => getGroup(state, groupId));
  // In a group the right comes from the group and its album settings. Elsewhere it takes both the
  // user's own account and the general right to create photos; a missing `isOwnAccount` counts as
  // no.
  const canUploadMedia = useAppSelector((state) =>
    groupId
      ? isUserAuthorisedForGroupActions(group, getGroupAlbumsWritePermission(state.groupSettings, groupId))
      : Boolean(isOwnAccount) && mayCreatePhotos(state),
  );

  // The viewer opens over this screen, and may move an item to another album.
  const isUpdating = useAppSelector(({ photos }) => photos.updatePhoto.loading);
  // An item without `album_id` is taken to belong here. In album 5, an item with "5" or no id
  // stays, while one with 8 counts as lost.
  const hasLostItem = source.data.some(({ album_id = albumId }) => !isSameId(album_id, albumId));
  // Waits for the update to finish, as the refresh could otherwise bring the old list back, and
  // goes through `whenInView` because the viewer may still cover this screen.
  useWhenSet(hasLostItem && !isUpdating, () => whenInView(navigation, getListUtils(source).listRefresh));

  // Ties the scale of the grid's card to the rename sheet, whose open and close events drive it.
  const { cardModalBgState, openCardModalBg, closeCardModalBg } = useModalBg();
  // A browser measures the grid as it looks, so it must measure again once the card has its full size.
  const [, measureAgain] = useReducer((count) => count + 1, 0);
  const options = useScrollableModal();
  const rename = useScrollableModal();
  const addMedia = useScrollableModal();
  // Both hooks run on every render in the same order, as React requires; don't make either depend
  // on a right.
  const addSheets = { photo: useScrollableModal(), video: useScrollableModal() };

  // Runs only after the question is confirmed. The options sheet stayed open for that question, so
  // it is closed here before the screen is left. Leaving doesn't wait for the site's answer.
  const deleteAlbum = () => {
    dispatch(profilePhotoActions.deleteProfileAlbum(albumId));
    options.closeModal();
    navigation.goBack();
  };
  const askToDelete = () =>
    alert(t('common:areYouSure'), '', [
      { text: t('common:ok'), onPress: deleteAlbum },
      { text: t('common:cancel'), style: 'cancel' },
    ]);

  // Called as a function for each media type, and it uses no hooks. The type picks both the texts
  // and the sheet handle.
  const renderAddSheet = (type: MediaType) => (
    <UploadOptionsSheet
      {...uploadTexts[type]}
      sheet={addSheets[type]}
      onUploadPress={() => openScreen(navigation, composerRouteOf(type === 'video'), { groupId, albumId })}
      onSelectPhotosPress={() =>
        openScreen(
          navigation,
          'AlbumAddPhotosScreen',
          { type, groupId, albumId },
          `AlbumAddPhotosScreen${type}${albumId}`,
        )
      }
    />
  );

  return (
    <View style={styles.behind}>
      <ModalScaleView modalState={cardModalBgState}>
        <PhotosGrid
          {...source}
          isAlbum
          group={group}
          onDeletePhoto={(photoIds) => dispatch(profilePhotoActions.deleteProfileAlbumPhoto(photoIds, albumId))}
          renderListHeader={(state) => (
            <AlbumHeader
              {...{ ...state, navigation, album, canUploadMedia }}
              onCreatePress={addMedia.openModal}
              onOptionsPress={options.openModal}
            />
          )}
        />
      </ModalScaleView>
      <AlbumOptionsSheet sheet={options} onEdit={rename.openModal} onDelete={askToDelete} />
      <EditAlbumNameSheet
        sheet={rename}
        albumId={albumId}
        onOpen={openCardModalBg}
        onClose={closeCardModalBg}
        onClosed={measureAgain}
      />
      <UploadMediaSheet
        sheet={addMedia}
        onPhotosPress={addSheets.photo.openModal}
        onVideosPress={addSheets.video.openModal}
      />
      {renderAddSheet('photo')}
      {renderAddSheet('video')}
    </View>
  );
}

/**
 * Split from the view so that the view's hooks run only with an album at hand. If the album leaves
 * the cache while the screen is open, the view unmounts and the bare bar takes its place.
 */
export default function AlbumSingleScreen(props: Props) {
  const { colors } = useTheme();
  const config = useAppSelector((state) => state.config);
  // The cache is keyed by strings, hence the conversion; `params` may be missing altogether.
  const album = useAppSelector((state) => getAlbumsMap(state).get(String(props.route.params?.albumId)));
  // An album that is unknown or deleted leaves only the way back.
  if (!album?.id) {
    return <GridBar left={backButton({ navigation: props.navigation, headerColor: colors.headerIconColor })} />;
  }
  // The view model is built anew on each render of this component, so don't rely on `album` being
  // the same object.
  return <AlbumSingleView {...props} album={albumToViewModel({ config })(album)} />;
}

/**
 * The black shows around the card while it is scaled down behind the rename sheet.
 */
const styles = StyleSheet.create({ behind: { flex: 1, backgroundColor: '#000' } });
