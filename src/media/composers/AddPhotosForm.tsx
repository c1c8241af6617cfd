import { useFormRequest } from '@/content/composer/useFormRequest';
import type { Id } from '@/lib/id';
import type { Navigation } from '@/navigation';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { defaultPhotoFilter } from '../owners/actions';
import { AlbumForm } from './AlbumForm';

export interface NewPhotos {
  filter: string;
  refresh: boolean;
  upload_ids: Id[];
  privacy: string;
  title: string;
}

interface Props {
  navigation: Navigation;
  /** Where a draft belongs. */
  place: string;
  newPhotoClick: (photos: NewPhotos) => Action;
}

/** Adds photos to a member's or a group's list, and goes back without waiting for the site. */
export function AddPhotosForm({ navigation, place, newPhotoClick }: Props) {
  // A refusal is told where the request is sent.
  const sending = useFormRequest(
    [ActionTypes.PROFILE_PHOTO_UPLOAD_MEDIA_REQUEST_SUCCESS, ActionTypes.GROUP_PHOTO_UPLOAD_MEDIA_REQUEST_SUCCESS],
    [],
    () => {},
  );
  return (
    <AlbumForm
      isPhoto
      navigation={navigation}
      place={place}
      sending={sending}
      submit={(title, upload_ids, privacy) => {
        sending.send(newPhotoClick({ filter: defaultPhotoFilter, refresh: true, upload_ids, privacy, title }));
        navigation.goBack();
      }}
    />
  );
}
