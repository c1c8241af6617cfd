import { useTranslation } from '@/i18n';
import type { BadgeNumbers } from '@/store/lists';
import { useAppSelector } from '@/store/react/useAppSelector';
import { currentSiteId } from '@/store/slices/sites';
import type { RootState } from '@/store/state';

/** The entries of the site's menu that show how much is unread. */
export type UnreadType = 'notifications' | 'messages';

const slices = { notifications: 'firebase', messages: 'messages' } as const;

type WithCounters = Partial<Record<(typeof slices)[UnreadType], { badgeNumbers?: BadgeNumbers }>>;

export const hasUnreadCount = (object?: string): object is UnreadType => Object.hasOwn(slices, object ?? '');

export const getUnreadCount = (state: RootState, type: UnreadType): number =>
  (state as WithCounters)[slices[type]]?.badgeNumbers?.[currentSiteId(state)]?.value ?? 0;

export const useUnreadCount = (type: UnreadType) => useAppSelector((state) => getUnreadCount(state, type));

/** What a screen reader adds to the name of a button with such a count. */
export const useUnreadText = (type?: UnreadType): string | undefined => {
  const { t } = useTranslation();
  const count = useAppSelector((state) => (type ? getUnreadCount(state, type) : 0));
  return type && count > 0 ? `${count} ${t(`${type}:unread`)}` : undefined;
};

/** What a badge says of a count; an empty text means that there is no badge. */
export const badgeText = (count: number): string => {
  if (count > 9) return '9+';
  return count > 0 ? String(count) : '';
};
