/*
 * Connects the folder picker to albums: the photo or video is the item, and albums take the place
 * of folders. The record's group id decides whether a new album is made for a group or for a
 * member. Moving is an update of `album_id`, so the moving path and former parent that the picker
 * offers go unused here.
 */
import { useDispatch } from 'react-redux';
import type { MediaRecord } from '@/api/records';
import { useAppSelector } from '@/store/react/useAppSelector';
import { photoToViewModel } from './viewModel';
import { albumActions } from '../albums/actions';
import { defaultAlbumFilter, groupPhotoActions, profilePhotoActions } from '../owners/actions';
import { photoActions } from '../photos/actions';
import { getMediaById } from '../records/selectors';
import { TallModal } from '../TallModal';
import { FolderPicker, type PickerTexts } from './FolderPicker';

/**
 * Texts that don't name the kind of media come from `photos` for both. `documentsTitle` labels the
 * top level, which here is the list of albums.
 */
const textsOf = (kind: 'photos' | 'videos'): PickerTexts => ({
  moveSuccess: kind === 'photos' ? 'toasts:movePhotoSuccess' : 'toasts:moveVideoSuccess',
  documentsTitle: 'photos:albums',
  headerCancel: 'photos:createNewHeaderLeft',
  notInFolder: `${kind}:notInFolder`,
  isInFolder: `${kind}:isInFolder`,
  willBeMovedTo: `${kind}:willBeMovedTo`,
  currentlyIn: `${kind}:currentlyIn`,
  currentlyInAlbum: `${kind}:currentlyInAlbum`,
  moveHere: 'photos:moveHere',
  noFolders: 'photos:noFolders',
  createButton: 'photos:createAFolder',
  moveButton: 'photos:move',
  createPlaceholder: 'photos:createNewFolderPlaceholder',
});

/** A picture as the screens see it that move it between albums. */
const photoToMoveViewModel = (photo: MediaRecord & { parent?: number }) => ({
  ...photoToViewModel(photo),
  parent: photo.album_id || photo.parent || 0,
});

interface Props {
  media: MediaRecord;
  closeMoveModal: () => void;
}

export const MoveMediaToAlbum = ({ media, closeMoveModal }: Props) => {
  const dispatch = useDispatch();
  // The lookup takes the id as a string. The stored record is preferred, and media that the store
  // lacks is used as it was passed in.
  const record = useAppSelector((state) => getMediaById(state)(String(media.id))) ?? media;
  const albumTree = useAppSelector(({ photos }) => photos.albumTree);
  // A missing or zero group id counts as a member's own picture.
  const isGroupPhoto = Boolean(record.group_id);
  // Both creators are called with the same arguments, so the owner id passed below has to follow
  // this same choice. An owner that is undefined becomes 0.
  const create = isGroupPhoto ? groupPhotoActions.createGroupAlbumRequest : profilePhotoActions.createAlbumRequest;
  return (
    <FolderPicker
      screen="photos"
      document={photoToMoveViewModel(record)}
      texts={textsOf(record.type === 'photo' ? 'photos' : 'videos')}
      folderTree={albumTree}
      newRequest={({ title, user_id = 0, group_id = 0 }) =>
        dispatch(create(defaultAlbumFilter, true, isGroupPhoto ? group_id : user_id, [], title, 'public'))
      }
      // Without `all` the site sends the first page of albums only.
      treeRequest={(params) => dispatch(albumActions.albumTreeRequest({ ...params, all: 1 }))}
      updateRequest={(album_id) => dispatch(photoActions.mediaUpdateRequest(record, { album_id }))}
      closeMoveModal={closeMoveModal}
    />
  );
};

export const MoveMediaModal = ({ moveModalVisible, ...props }: Props & { moveModalVisible: boolean }) => (
  <TallModal visible={moveModalVisible} onRequestClose={props.closeMoveModal}>
    <MoveMediaToAlbum {...props} />
  </TallModal>
);
