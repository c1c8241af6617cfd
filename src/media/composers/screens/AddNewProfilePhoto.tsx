import { useDispatch } from 'react-redux';
import { getCurrentUserId } from '@/members/users/selectors';
import type { ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { profilePhotoActions } from '../../owners/actions';
import { AddPhotosForm, type NewPhotos } from '../AddPhotosForm';

export default function AddNewProfilePhoto({ navigation }: ScreenInputs) {
  const dispatch = useDispatch();
  const userId = useAppSelector(getCurrentUserId) ?? 0;
  const newPhotoClick = ({ filter, refresh, upload_ids, privacy, title }: NewPhotos) =>
    dispatch(profilePhotoActions.uploadMediaProfilePhotoRequest(filter, refresh, userId, upload_ids, privacy, title));
  return <AddPhotosForm navigation={navigation} newPhotoClick={newPhotoClick} />;
}
