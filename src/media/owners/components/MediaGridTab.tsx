/*
 * Shows an owner's photos or, with onlyVideos, the videos in a grid that can be switched to edit
 * mode for deleting. MediaGridTab picks the list and the filter and dispatches deletions, while
 * PhotosGrid hands its selection state to the header, which chooses title and buttons by it.
 */
import { View } from 'react-native';
import { useDispatch } from 'react-redux';
import type { MediaRecord } from '@/api/records';
import { getGroup } from '@/groups/cache/selectors';
import { builtKey } from '@/i18n';
import { openScreen, type Navigation } from '@/navigation';
import { getPlatformSettings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { HeaderTextButton } from '@/ui/header/HeaderTextButton';
import { useListSource } from '@/ui/lists';
import { useLook } from '@/ui/theme/look';
import { composerRouteOf } from '../../composers/routeOf';
import { GridBar, PhotosGridHeaderRight, selectionTitle } from '../../grid/headers';
import { PhotosGrid, type GridHeaderState } from '../../grid/PhotosGrid';
import { defaultPhotoFilter, defaultVideoFilter } from '../actions';
import type { Owner, TabOptions } from '../owner';
import { backButtonOf, ViewSwitch } from './ViewSwitch';

/**
 * The album tab and PhotosTab take these props too, so PhotosTab can pass its own on unchanged.
 */
export interface TabProps extends TabOptions {
  navigation: Navigation;
  owner: Owner;
}

type Props = TabProps & { onlyVideos?: boolean };

function MediaTabHeader(props: Props & GridHeaderState) {
  const { owner, onlyVideos, editing, photoCount, toggleEditMode } = props;
  const { t, global } = useLook();
  // Each side names its own setting. The hook must stay above the early return below, or the
  // number of hooks would change with hidePhotoNavigationHeader.
  const hasAlbums = useAppSelector((state) => Boolean(getPlatformSettings(state)[owner.side.albumsSetting]));
  if (props.hidePhotoNavigationHeader) return <View style={global.headerBorder} />;

  // Decides on selecting and deleting as well as on adding: without the right to upload, none of
  // the three buttons shows.
  const allowed = onlyVideos ? owner.canUploadVideos : owner.canUploadMedia;
  // In edit mode the switch goes away, so the view cannot be changed from here while items are
  // selected.
  const hasSwitch = hasAlbums && !props.hideTabs && !editing;
  const compose = () => openScreen(props.navigation, composerRouteOf(onlyVideos), { groupId: owner.groupId });
  // While editing, the cancel button takes the place of the back button, and the title is made
  // from the number of selected items.
  const bar = editing
    ? {
        left: <HeaderTextButton isFirst label={t('photos:selectCancel')} onPress={toggleEditMode} />,
        title: selectionTitle(t, photoCount, 'photos:itemsCount', onlyVideos ? 'videos:editModeHeader' : undefined),
      }
    : { left: !props.hidePhotoBackButton && backButtonOf(owner), title: t(builtKey(owner.screenTitle)) };
  // With 3 items selected in edit mode only the delete button shows, and with 0 none does. Outside
  // it, selecting needs at least one loaded item. The bar draws its border only when no ViewSwitch
  // follows, as that has one itself.
  return (
    <>
      <GridBar
        {...bar}
        hasBorder={!hasSwitch}
        right={
          <PhotosGridHeaderRight
            showSelectButton={allowed && !editing && props.data.length > 0 && !props.hideSelectButton}
            showDeleteButton={allowed && editing && photoCount > 0}
            showCreationButton={allowed && !editing && !props.hideNewPhotoButton}
            toggleEditMode={toggleEditMode}
            onDeletePress={props.onDeletePress}
            onCreatePress={compose}
          />
        }
      />
      {hasSwitch && <ViewSwitch owner={owner} selected={defaultPhotoFilter} />}
    </>
  );
}

/** The photos or the videos of a member or a group. */
export function MediaGridTab(props: Props) {
  const { owner, onlyVideos } = props;
  const { side, id, groupId } = owner;
  const dispatch = useDispatch();
  // The list is read under this filter and a deletion is sent with it, so both must use the same
  // value.
  const filter = onlyVideos ? defaultVideoFilter : defaultPhotoFilter;
  const source = useListSource<MediaRecord[]>(onlyVideos ? side.videos : side.photos, filter, id);
  // The grid's state is spread after the tab's props, so it wins where names coincide.
  return (
    <PhotosGrid
      {...source}
      onlyVideos={onlyVideos}
      group={useAppSelector((state) => getGroup(state, groupId))}
      onDeletePhoto={(photoIds) => dispatch(side.actions.deletePhoto(photoIds, filter, true, id))}
      renderListHeader={(state) => <MediaTabHeader {...props} {...state} />}
    />
  );
}
