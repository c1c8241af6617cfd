import { useDispatch } from 'react-redux';
import type { ScreenInputs } from '@/navigation';
import { groupPhotoActions } from '../../owners/actions';
import { AddPhotosForm, type NewPhotos } from '../AddPhotosForm';

export default function AddNewGroupPhoto({ navigation, route }: ScreenInputs<'AddNewGroupPhoto'>) {
  const dispatch = useDispatch();
  const groupId = route.params?.groupId ?? 0;
  const newPhotoClick = ({ filter, refresh, upload_ids, privacy, title }: NewPhotos) =>
    dispatch(groupPhotoActions.uploadMediaGroupPhotoRequest(filter, refresh, groupId, upload_ids, privacy, title));
  return <AddPhotosForm navigation={navigation} newPhotoClick={newPhotoClick} />;
}
