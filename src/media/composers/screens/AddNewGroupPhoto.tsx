/*
 * Turns what AddPhotosForm hands over into an upload request for one group. The group's id comes
 * from the route, and 0 takes its place when the route gives none.
 */
import type { ScreenInputs } from '@/navigation';
import { groupPhotoActions } from '../../owners/actions';
import { AddPhotosForm, type NewPhotos } from '../AddPhotosForm';

export default function AddNewGroupPhoto({ navigation, route }: ScreenInputs<'AddNewGroupPhoto'>) {
  const groupId = route.params?.groupId ?? 0;
  const newPhotoClick = ({ filter, refresh, upload_ids, privacy, title }: NewPhotos) =>
    groupPhotoActions.uploadMediaGroupPhotoRequest(filter, refresh, groupId, upload_ids, privacy, title);
  return <AddPhotosForm {...{ navigation, newPhotoClick }} place={`new photos of group ${groupId}`} />;
}
