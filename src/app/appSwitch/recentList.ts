import { AppStorage } from '@/store/persistence/storage';

const RECENT_APP_SWITCH_KEYS = 'RECENT_APP_SWITCH_KEYS';

/** An app to look at, as its QR code names it. */
export interface AppSwitchRecord {
  app_id: string;
  site_url: string;
  site_name: string;
}

export const isComplete = (record: Partial<AppSwitchRecord> | null): record is AppSwitchRecord =>
  Boolean(record?.app_id && record.site_url && record.site_name);

/** One entry a site, the one in hand first. */
export const withFirst = (list: AppSwitchRecord[], record: AppSwitchRecord) => [
  record,
  ...list.filter(({ site_url }) => site_url !== record.site_url),
];

/** The apps that were scanned on this phone, the last one first. An unreadable list is an empty one. */
export const loadRecentAppSwitches = async (): Promise<AppSwitchRecord[]> => {
  try {
    const list = JSON.parse((await AppStorage.getItem(RECENT_APP_SWITCH_KEYS)) || '[]');
    return Array.isArray(list) ? list : [];
  } catch {
    return [];
  }
};

export const saveAppSwitch = async (record: AppSwitchRecord) =>
  AppStorage.setItem(RECENT_APP_SWITCH_KEYS, JSON.stringify(withFirst(await loadRecentAppSwitches(), record)));
