/** Unread counters, one for each site of a network. */
export type BadgeNumbers = Record<string, { value: number }>;

/** A push message, in the one shape that it has inside the app. */
export interface ReceivedNotification {
  title?: string;
  message?: string;
  /** It came while the app was in front. */
  showLocal?: boolean;
  /** It came while the app was in the background. With neither mark, the member has tapped it. */
  fromBackgroundHandler?: boolean;
  /** The member has gone on to something else since they tapped it. */
  isOvertaken?: boolean;
  local?: unknown;
  isLocal?: unknown;
  site_id?: string | number;
  data?: {
    link?: string;
    notification_id?: string;
    site_id?: string | number;
    /** That site's unread notifications. */
    badge_count?: string | number;
    /** "access_control" marks a silent message; `access_object` then lists kinds of pages, as JSON. */
    component?: string;
    access_object?: string;
    component_name?: string;
  };
}

const siteOf = ({ site_id, data }: ReceivedNotification) => String(site_id ?? data?.site_id);

const isLocalPush = ({ local, isLocal }: ReceivedNotification) => Boolean(local || isLocal);

export const updatedBadgeNumbers = (
  { badgeNumbers }: { badgeNumbers: BadgeNumbers },
  push: ReceivedNotification,
  increment: number,
): BadgeNumbers => {
  if (isLocalPush(push)) return badgeNumbers;
  const site = siteOf(push);
  const told = Number.parseInt(String(push.data?.badge_count), 10);
  const held = badgeNumbers[site];
  return { ...badgeNumbers, [site]: { value: told || (held ? held.value + increment : 0) } };
};

export const updatedMessageBadgeNumbers = (
  badgeNumbers: BadgeNumbers,
  push: ReceivedNotification,
  increment: number,
): BadgeNumbers => {
  if (isLocalPush(push) || push.data?.component_name !== 'messages') return badgeNumbers;
  const site = siteOf(push);
  return { ...badgeNumbers, [site]: { value: (badgeNumbers[site]?.value ?? 0) + increment } };
};

export const updateUserAvatars = <User extends object, Urls>(user: User, avatar_urls: Urls) => ({
  ...user,
  avatar_urls,
});

export const updateUserCover = <User extends object>(
  user: User,
  cover_url: string | undefined,
  cover_is_default: boolean,
) => ({
  ...user,
  cover_url,
  cover_is_default,
});
