/*
 * Shows a group's videos in the media grid, held to videos and without tabs, for the owner from
 * `useGroupOwner`.
 */
import type { ScreenInputs } from '@/navigation';
import { MediaGridTab } from '../components/MediaGridTab';
import { useGroupOwner, type TabOptions } from '../owner';

export default function GroupVideos(props: ScreenInputs<'GroupVideos'> & TabOptions) {
  const owner = useGroupOwner(props, 'profile:filterVideos');
  return <MediaGridTab {...props} owner={owner} onlyVideos hideTabs />;
}
