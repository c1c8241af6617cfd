import type { getApi } from '@/api';
import type { t } from '@/i18n';
import type { PurchaseClient } from '@/platform/purchases';
import type { AppConfig, BuildConfig, FeatureStatuses, SettingsState } from './config';

/**
 * The whole store. Each feature adds its slices beside their reducers:
 * `declare module '@/store/state' { interface RootState extends StateOf<typeof forumReducers> {} }`
 */
export interface RootState {
  config: AppConfig;
  settings: SettingsState;
  featureStatuses: FeatureStatuses;
}

/** The dependencies that every effect handler and thunk receives; navigation adds its service. */
export interface IoOptions {
  buildConfig: BuildConfig;
  getApi: typeof getApi;
  /** The in-app purchase client. */
  inApp: PurchaseClient;
  t: typeof t;
  /** Replaces the client from `getApi` during start-up. */
  api?: unknown;
  /** Replaces the phone's own answer during start-up. */
  isDeviceOffline?: () => Promise<boolean>;
}
