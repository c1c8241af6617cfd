import type { GroupSetting } from '@/api/records';
import type { TextKey } from '@/i18n';
import { encodeEnt } from '@/lib/text';

interface Field {
  /** In the form and in its drafts. A new group is sent under these names. */
  key: string;
  /** Among the settings of a group that is there already. */
  siteName: string;
  label: TextKey;
  /** One line, or several. */
  kind: 'line' | 'text';
  isRequired?: true;
}

/** Boxes to tick. The site describes them, and only for a group that is there already. */
interface Boxes extends Omit<Field, 'label' | 'kind'> {
  kind: 'boxes';
}

/** The form about a group. What it reads, shows, compares, keeps as a draft and sends follows from these rows. */
export const GROUP_DETAIL_FIELDS = [
  { key: 'name', siteName: 'group-name', label: 'group:groupName', kind: 'line', isRequired: true },
  { key: 'description', siteName: 'group-desc', label: 'group:groupDescription', kind: 'text' },
  { key: 'ticks', siteName: 'group-notify-members', kind: 'boxes' },
] as const satisfies readonly (Field | Boxes)[];

export type DetailRow = (typeof GROUP_DETAIL_FIELDS)[number];
export type Details = {
  [One in DetailRow as One['key']]: One['kind'] extends 'boxes' ? boolean[] | undefined : string;
};

export const settingOf = (settings: readonly GroupSetting[], { siteName }: Pick<DetailRow, 'siteName'>) =>
  settings.find(({ name }) => name === siteName);

const valueOf = (kind: DetailRow['kind'], setting?: GroupSetting) =>
  kind === 'boxes'
    ? setting?.options?.map(({ value, is_default_option }) => String(value) === String(is_default_option))
    : encodeEnt(String(setting?.value ?? ''));

/** What the form holds of a group; of a new one all is empty. */
export const readDetails = (settings: readonly GroupSetting[]) =>
  Object.fromEntries(
    GROUP_DETAIL_FIELDS.map((field) => [field.key, valueOf(field.kind, settingOf(settings, field))]),
  ) as Details;

export const isComplete = (details: Details) =>
  GROUP_DETAIL_FIELDS.every((field) => !('isRequired' in field) || details[field.key].trim() !== '');

export const newGroupOf = (details: Details) =>
  Object.fromEntries(GROUP_DETAIL_FIELDS.flatMap(({ key, kind }) => (kind === 'boxes' ? [] : [[key, details[key]]])));

/** One box is sent as its value, several by their positions. */
const sentTicks = (ticks: readonly boolean[] = []) => {
  const values = ticks.map((isTicked) => (isTicked ? '1' : '0'));
  return values.length === 1 ? values[0] : Object.fromEntries(values.entries());
};

/** The changed settings of a group. Boxes that the site hasn't described are left out. */
export const settingsOf = (details: Details, settings: readonly GroupSetting[]) =>
  Object.fromEntries(
    GROUP_DETAIL_FIELDS.flatMap((field): [string, unknown][] => {
      if (field.kind !== 'boxes') return [[field.siteName, details[field.key]]];
      return settingOf(settings, field) ? [[field.siteName, sentTicks(details[field.key])]] : [];
    }),
  );
