/*
 * Prepares the site's flat list of preferences for display and lays choices over its values.
 * Entries are cleaned up first, then sorted into sections, with the global switch and the app push
 * entry each in a section without a headline.
 */
import type { AccountSettingsField as NotificationPreferenceItem } from '@/api/records';
import { titleTrim } from '@/lib/text';
import type { Choices } from './actions';

const GLOBAL = 'enable_notification';

interface Section {
  headline?: string;
  entries: NotificationPreferenceItem[];
}

/**
 * Looks at the entry's own name and those of its subfields, and a part of a name is enough.
 */
const mentions = ({ name, subfields }: NotificationPreferenceItem, part: string) =>
  [name, ...(subfields ?? []).map((subfield) => subfield.name)].some((one) => one?.includes(part));

/**
 * Fills in a missing name or value, the latter from the subfield of the global switch.
 */
const asGlobal = (entry: NotificationPreferenceItem) => ({
  ...entry,
  name: entry.name || GLOBAL,
  value: entry.value || entry.subfields?.find(({ name }) => name === GLOBAL)?.value,
});

const withPlainLabels = (entry: NotificationPreferenceItem): NotificationPreferenceItem => ({
  ...entry,
  label: titleTrim(entry.label),
  subfields: entry.subfields?.map((subfield) => ({ ...subfield, label: titleTrim(subfield.label) })),
});

/** The site sends one flat list, in which a headline is an entry of its own. Entries before the first one don't show. */
export const sectionsOf = (form: NotificationPreferenceItem[]) => {
  // A `Map` keeps the order of first insertion. Headline entries are their own keys, so two with
  // the same text stay apart, while a second global entry replaces the first in its place.
  const sections = new Map<unknown, Section>();
  let current: Section | undefined;
  for (const entry of form.map(withPlainLabels)) {
    // Leaves `current` alone, so the entries that follow still join the last headline.
    if (mentions(entry, GLOBAL)) sections.set('global', { entries: [asGlobal(entry)] });
    else if (mentions(entry, 'notification_app_push')) sections.set('manual_app_push', { entries: [entry] });
    else if (entry.headline) sections.set(entry, (current = { headline: titleTrim(entry.headline), entries: [] }));
    else current?.entries.push(entry);
  }
  return [...sections.values()];
};

/**
 * Returns new entries and leaves the given ones as they are. With the choice `{ a: 'no' }`,
 * subfield `a` reads 'no' and the others keep their values.
 */
export const withChoices = (form: NotificationPreferenceItem[], choices: Choices) =>
  form.map((entry) => ({
    ...entry,
    subfields: entry.subfields?.map((subfield) => ({
      ...subfield,
      value: choices[subfield.name ?? ''] ?? subfield.value,
    })),
  }));
