/*
 * Shows the photos tab of a member's profile, with the owner that `useProfileOwner` makes from the
 * screen's props.
 */
import type { ScreenInputs } from '@/navigation';
import { PhotosTab } from '../components/PhotosTab';
import { useProfileOwner, type TabOptions } from '../owner';

export default function ProfilePhotos(props: ScreenInputs<'ProfilePhotos'> & TabOptions) {
  const owner = useProfileOwner(props, 'profile:filterPhotos');
  return <PhotosTab {...props} owner={owner} />;
}
