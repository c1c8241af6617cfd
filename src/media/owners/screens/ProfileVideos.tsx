/*
 * Shows a member's videos in the media grid, held to videos and without tabs, for the owner from
 * `useProfileOwner`.
 */
import type { ScreenInputs } from '@/navigation';
import { MediaGridTab } from '../components/MediaGridTab';
import { useProfileOwner, type TabOptions } from '../owner';

export default function ProfileVideos(props: ScreenInputs<'ProfileVideos'> & TabOptions) {
  const owner = useProfileOwner(props, 'profile:filterVideos');
  return <MediaGridTab {...props} owner={owner} onlyVideos hideTabs />;
}
