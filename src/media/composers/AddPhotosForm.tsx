import { useDispatch } from 'react-redux';
import type { Id } from '@/lib/id';
import type { Navigation } from '@/navigation';
import { defaultPhotoFilter, type groupMedia, type profileMedia } from '../owners/actions';
import { AlbumForm } from './AlbumForm';

interface Props {
  navigation: Navigation;
  actions: typeof profileMedia | typeof groupMedia;
  ownerId?: Id;
}

/** Adds photos to a member's or a group's list, and goes back without waiting for the site. */
export function AddPhotosForm({ navigation, actions, ownerId = 0 }: Props) {
  const dispatch = useDispatch();
  return (
    <AlbumForm
      isPhoto
      navigation={navigation}
      submit={(title, uploadIds, privacy) => {
        dispatch(actions.uploadMediaRequest(defaultPhotoFilter, true, ownerId, uploadIds, privacy, title));
        navigation.goBack();
      }}
    />
  );
}
