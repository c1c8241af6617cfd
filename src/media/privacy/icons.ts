/*
 * Looks up the icon for a privacy value, in two variants that differ only in the weight of the
 * group icon.
 */
import type { IconRecord } from '@/ui/icons';

const privacyIcons: Partial<Record<string, IconRecord>> = {
  public: { fontIconName: 'globe', weight: 400 },
  loggedin: { fontIconName: 'users', weight: 400 },
  onlyme: { fontIconName: 'lock-alt', weight: 400 },
  friends: { fontIconName: 'user-friends-alt', weight: 400 },
};

const privacyIconsWith = (groupWeight: number) => (privacy: string | undefined) =>
  privacy === 'grouponly'
    ? ({ fontIconName: 'user-friends', weight: groupWeight } satisfies IconRecord)
    : privacyIcons[privacy ?? ''];

/** The icon of a photo's or video's privacy; an unknown value has none. */
export const getPrivacyIcon = privacyIconsWith(200);
/**
 * For 'grouponly' the weight is 400 here and 200 in getPrivacyIcon; for 'public' both give the
 * same globe.
 */
export const getDocumentPrivacyIcon = privacyIconsWith(400);
