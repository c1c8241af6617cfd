/*
 * Creates an album for a group or for the current member, then shows it. AlbumForm collects the
 * title, uploads and privacy, and its submit sends the request through useFormRequest, whose
 * success callback opens the new album.
 */
import { StackActions } from '@react-navigation/native';
import { getCurrentUserId } from '@/members/users/selectors';
import type { ParamsOf, ScreenInputs } from '@/navigation';
import { ActionTypes } from '@/store/actionTypes';
import { useAppSelector } from '@/store/react/useAppSelector';
import { defaultAlbumFilter, groupPhotoActions, profilePhotoActions } from '../../owners/actions';
import { useFormRequest } from '@/content/composer/useFormRequest';
import { AlbumForm } from '../AlbumForm';

export default function CreateNewAlbum({ navigation, route }: ScreenInputs<'CreateNewAlbum'>) {
  const { groupId, showMediaUpload } = route.params ?? {};
  const userId = useAppSelector(getCurrentUserId) ?? 0;
  // A refusal is told where the request is sent.
  const sending = useFormRequest(
    [ActionTypes.CREATE_ALBUM_REQUEST_SUCCESS, ActionTypes.CREATE_GROUP_ALBUM_REQUEST_SUCCESS],
    [],
    ({ album: { id: albumId, title: screenTitle } }) => {
      const params: ParamsOf<'AlbumSingleScreen'> = { isOwnAccount: true, screenTitle, albumId, groupId };
      // Replacing the form, not pushing on top of it, keeps Back from returning to an album form
      // already sent.
      navigation.dispatch(StackActions.replace('AlbumSingleScreen', params));
    },
  );

  // A missing or zero groupId means a profile album. The submit below picks the owner's id by the
  // same test, so action and id stay in step.
  const create = groupId ? groupPhotoActions.createGroupAlbumRequest : profilePhotoActions.createAlbumRequest;
  return (
    <AlbumForm
      {...{ navigation, groupId, showMediaUpload }}
      place={`new album of group ${groupId}`}
      sending={sending}
      submit={(title, uploadIds, privacy) =>
        sending.send(create(defaultAlbumFilter, true, groupId || userId, uploadIds, title, privacy))
      }
    />
  );
}
