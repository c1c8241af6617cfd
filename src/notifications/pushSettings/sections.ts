import type { PushSetting, PushSettingsSection } from '@/api/records';

/** The switches of all sections by their keys. A later section wins. */
export const allSettingsOf = (sections: PushSettingsSection[]): Record<string, PushSetting> =>
  Object.fromEntries(sections.flatMap(({ settings }) => Object.entries(settings ?? {})));

/** What a save sends: every switch, also the hidden ones. */
export const switchesOf = (sections: PushSettingsSection[]) =>
  Object.fromEntries(Object.entries(allSettingsOf(sections)).map(([key, { enabled }]) => [key, Boolean(enabled)]));
