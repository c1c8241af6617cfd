import type { getApi } from '@/api';
import type { t } from '@/i18n';
import type { PurchaseClient } from '@/platform/purchases';
import type { AppConfig, BuildConfig, FeatureStatuses, SettingsState } from './config';

/**
 * The whole store. Each room adds its slices beside their reducers:
 * `declare module '@/store/state' { interface RootState extends StateOf<typeof forumReducers> {} }`
 */
export interface RootState {
  config: AppConfig;
  settings: SettingsState;
  featureStatuses: FeatureStatuses;
}

/** What every effect handler and every function action is given; navigation adds its service. */
export interface IoOptions {
  buildConfig: BuildConfig;
  getApi: typeof getApi;
  /** The phone's store. */
  inApp: PurchaseClient;
  t: typeof t;
  /** Takes the place of the client that `getApi` gives, at start-up. */
  api?: unknown;
  /** Takes the place of asking the phone, at start-up. */
  isDeviceOffline?: () => Promise<boolean>;
}
