import { builtKey, type Translate } from '@/i18n';
import { capitalizeString } from '@/lib/text';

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
