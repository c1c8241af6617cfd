/*
 * Shows the photos tab of a group, with the owner that `useGroupOwner` makes from the screen's
 * props.
 */
import type { ScreenInputs } from '@/navigation';
import { PhotosTab } from '../components/PhotosTab';
import { useGroupOwner, type TabOptions } from '../owner';

export default function GroupPhotos(props: ScreenInputs<'GroupPhotos'> & TabOptions) {
  const owner = useGroupOwner(props, 'profile:filterPhotos');
  return <PhotosTab {...props} owner={owner} />;
}
