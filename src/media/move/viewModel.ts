import type { MediaRecord } from '@/api/records';
import { dayOf, relatedTo } from '../documents/viewModel';

/** A photo or video as it is moved and edited; the grid of photos has a view model of its own. */
export const photoToViewModel = (photo: MediaRecord) => ({
  activityId: photo.activity_id,
  type: photo.type,
  id: photo.id,
  parent: photo.album_id,
  title: photo.title,
  description: photo.description,
  displayName: photo.display_name,
  privacy: photo.privacy,
  visibility: photo.visibility,
  groupId: photo.group_id,
  groupName: photo.group_name,
  userId: photo.user_id,
  dateCreatedFormatted: dayOf(photo.date_created),
  userPermissions: photo.user_permissions,
  ...relatedTo(photo),
});
