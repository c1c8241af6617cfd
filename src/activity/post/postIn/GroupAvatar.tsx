/*
 * Draws a group's picture at the given size and corner radius, and reads one site setting from the
 * store to decide whether it shows at all.
 */
import type { Group } from '@/api/records';
import { getPlatformSettings, Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { Avatar } from '@/ui/images';

/** Nothing where the site's groups have no pictures. */
export function GroupAvatar({ group, size, radius }: { group: Group; size: number; radius: number }) {
  const isHidden = useAppSelector((state) => Boolean(getPlatformSettings(state)[Settings.DISABLE_GROUP_AVATAR_UPLOAD]));
  // An empty string counts as missing too, so an empty `thumb` falls through to `full`.
  const uri = group.avatar_urls?.thumb || group.avatar_urls?.full || '';
  return isHidden ? null : <Avatar type="group" size={size} source={{ uri }} imageStyle={{ borderRadius: radius }} />;
}
