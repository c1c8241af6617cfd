import { builtKey, type Translate } from '@/i18n';
import { getDeviceId } from '@/platform/device';
import type { MediaRecord } from '@/api/records';
import { capitalizeString, titleTrim } from '@/lib/text';
import { photoToViewModel } from '@/store/viewModels';

interface AvatarUrls {
  full?: string;
  thumb?: string;
}

export const avatarFromMember = (member?: { avatar_urls?: AvatarUrls } | null, full?: boolean): string =>
  member?.avatar_urls?.[full ? 'full' : 'thumb'] ?? '';

/** Some sites leave it to the page whether an address is a secure one. */
export const getAvatar = (url?: string | null): string => {
  if (!url) return '';
  return url.startsWith('//') ? `https:${url}` : url;
};

interface PicturedForum {
  group?: { avatar_urls?: AvatarUrls } | null;
  coverImage?: string | null;
}

/** A forum shows its group's face, else its own cover. */
export const getForumAvatarSource = ({ group, coverImage }: PicturedForum) => {
  const avatar = group?.avatar_urls;
  const uri = avatar ? avatar.full || avatar.thumb : coverImage;
  return uri ? { uri } : { fontIconName: 'comments', weight: 300 };
};

export const findBuyId = (
  products: readonly { ID: unknown; post_title?: string }[],
  id: unknown,
  fallback = '',
): string => titleTrim(products.find(({ ID }) => ID === id)?.post_title) || fallback;

/** "1.5K members" in the short form. */
export const groupMembersCountTranslation = (
  t: Translate,
  group: { membersCount?: unknown },
  isShort = false,
): string => {
  const members = Number.parseInt(String(group.membersCount), 10) || 0;
  const text = t('group:membersCount', { count: members });
  // Shortened afterwards, since only a number brings the plural.
  return isShort && members >= 1000 ? text.replace(String(members), `${members / 1000}K`) : text;
};

/** "Private / Organization"; not every group has a type. */
export const groupStatusTranslation = (
  t: Translate,
  { status, type }: { status?: string; type?: string | null },
  withType?: boolean,
): string => `${t(builtKey(`group:${status}`))}${withType === false || !type ? '' : ` / ${capitalizeString(type)}`}`;

interface Commented {
  id?: string | number;
  title?: string | { rendered?: string };
  comments_count?: string | number;
}

/** A record that has comments, as their sheet sees it. */
export const commentsToViewModel = <Post extends Commented>(post: Post) => ({
  ...post,
  id: String(post.id ?? ''),
  title: (typeof post.title === 'string' ? post.title : post.title?.rendered) ?? '',
  commentsCount: post.comments_count ?? 0,
});

/** A picture as the screens see it that move it between albums. */
export const photoToMoveViewModel = (photo: MediaRecord & { parent?: number }) => ({
  ...photoToViewModel(photo),
  parent: photo.album_id || photo.parent || 0,
});

export const getGuestUserInfo = async () => ({ guest_user_id: await getDeviceId() });

/** Whether a field has a value in a record, or in one of those that the path leads through. */
export const checkPathAtMultipleLevels = (
  record: unknown,
  value: unknown,
  key: string,
  path: readonly string[],
): boolean => {
  type Fields = Record<string, unknown>;
  const isRecord = (candidate: unknown): candidate is Fields => typeof candidate === 'object' && candidate !== null;

  let current = record;
  for (const step of [undefined, ...path]) {
    if (!isRecord(current)) return false;
    if (step !== undefined) current = current[step];
    if (isRecord(current) && current[key] === value) return true;
  }
  return false;
};

export const isEmptyObject = (record: object): boolean => Object.keys(record).length === 0;
