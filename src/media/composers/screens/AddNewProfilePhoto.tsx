import { getCurrentUserId } from '@/members/users/selectors';
import type { ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { profileMedia } from '../../owners/actions';
import { AddPhotosForm } from '../AddPhotosForm';

export default function AddNewProfilePhoto({ navigation }: ScreenInputs) {
  return <AddPhotosForm navigation={navigation} actions={profileMedia} ownerId={useAppSelector(getCurrentUserId)} />;
}
