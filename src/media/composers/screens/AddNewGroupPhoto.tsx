import type { ScreenInputs } from '@/navigation';
import { groupMedia } from '../../owners/actions';
import { AddPhotosForm } from '../AddPhotosForm';

export default function AddNewGroupPhoto({ navigation, route }: ScreenInputs<'AddNewGroupPhoto'>) {
  return <AddPhotosForm navigation={navigation} actions={groupMedia} ownerId={route.params?.groupId} />;
}
