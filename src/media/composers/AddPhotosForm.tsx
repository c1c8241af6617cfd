import type { Id } from '@/lib/id';
import type { Navigation } from '@/navigation';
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
  newPhotoClick: (photos: NewPhotos) => unknown;
}

/** Adds photos to a member's or a group's list, and goes back without waiting for the site. */
export function AddPhotosForm({ navigation, newPhotoClick }: Props) {
  return (
    <AlbumForm
      isPhoto
      navigation={navigation}
      submit={(title, upload_ids, privacy) => {
        newPhotoClick({ filter: defaultPhotoFilter, refresh: true, upload_ids, privacy, title });
        navigation.goBack();
      }}
    />
  );
}
