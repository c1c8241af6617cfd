/*
 * Looks up the icon for a privacy value or for the place of a post. A value without an entry gives
 * undefined, so callers have to cope with having no icon.
 */
import type { IconRecord } from '@/ui/icons';

type Icons = Record<string, IconRecord | undefined>;

const globe = { fontIconName: 'globe', weight: 400 } as const;
const lock = { fontIconName: 'lock-alt', weight: 400 } as const;

const privacyIcons: Icons = {
  public: globe,
  media: globe,
  loggedin: { fontIconName: 'users', weight: 400 },
  onlyme: lock,
  adminsonly: lock,
  friends: { fontIconName: 'user-friends-alt', weight: 400 },
};

const placeIcons: Icons = {
  group: { fontIconName: 'user-friends', weight: 400 },
  profile: { fontIconName: 'user', weight: 400 },
};

export const getPrivacyIcon = (privacy?: string | null) => privacyIcons[privacy ?? ''];
export const getPostInIcon = (place?: string | null) => placeIcons[place ?? ''];
