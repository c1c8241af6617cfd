/*
 * Joins the session's user record to the picture actions for one kind of picture. Both kinds share
 * one busy flag, so an upload of the photo also blocks the buttons for the cover.
 */
import { useDispatch } from 'react-redux';
import { useAppSelector } from '@/store/react/useAppSelector';
import { profilePictureActions, type PictureKind } from './actions';

/** The current member, and what `PictureScreen` needs to change one of their pictures. */
export const useOwnPicture = (kind: PictureKind) => {
  const dispatch = useDispatch();
  const user = useAppSelector((state) => state.user.userObject);
  const isBusy = useAppSelector((state) => state.user.uploadingImage);
  const [isDefault, url] =
    kind === 'cover'
      ? [user?.cover_is_default, user?.cover_url]
      : [user?.avatar_urls?.is_default, user?.avatar_urls?.full];

  const imageRequested = (path: string, mediaType: string) =>
    dispatch(profilePictureActions.profileImageRequested(path, mediaType, kind));
  // Deleting is offered only for a picture that the member has set: a default one, or none, gives
  // undefined, which hides the button.
  const onDelete =
    user && url && !isDefault
      ? () => dispatch(profilePictureActions.deleteProfilePhotoRequested(user.id, kind))
      : undefined;
  return { user, screen: { kind, isBusy, imageRequested, onDelete } };
};
