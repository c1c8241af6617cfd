/*
 * Turns what AddPhotosForm hands over into an upload request under the current member's id, which
 * is read from the store.
 */
import { getCurrentUserId } from '@/members/users/selectors';
import type { ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { profilePhotoActions } from '../../owners/actions';
import { AddPhotosForm, type NewPhotos } from '../AddPhotosForm';

export default function AddNewProfilePhoto({ navigation }: ScreenInputs) {
  // Hooks can't wait for a value, so 0 fills in while the store has no id.
  const userId = useAppSelector(getCurrentUserId) ?? 0;
  const newPhotoClick = ({ filter, refresh, upload_ids, privacy, title }: NewPhotos) =>
    profilePhotoActions.uploadMediaProfilePhotoRequest(filter, refresh, userId, upload_ids, privacy, title);
  return <AddPhotosForm {...{ navigation, newPhotoClick }} place="new photos" />;
}
