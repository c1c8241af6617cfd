import { createSelector } from 'reselect';
import {
  Features,
  isFeatureEnabled,
  isPlatformComponentEnabled,
  isPlatformDisabled,
  isPlatformSettingEnabled,
  PlatformComponents,
  Settings,
} from '@/store/config';
import type { RootState } from '@/store/state';

const isOn = (setting: string) => (state: RootState) => Boolean(isPlatformSettingEnabled(state)(setting));

/** Which channels the site has, and which kind of settings follows from that. */
export const getChannels = createSelector(
  [
    (state: RootState) => Boolean(isFeatureEnabled(state)(Features.PUSH_NOTIFICATIONS)),
    isOn(Settings.TQ_WEB_NOTIFICATION_ENABLED),
    isOn(Settings.LEGACY_EMAIL_PREFERENCE_ENABLED),
    (state: RootState) => isPlatformComponentEnabled(state)(PlatformComponents.NOTIFICATIONS),
    ({ settings }: RootState) => !isPlatformDisabled(settings.settings),
  ],
  (hasPush, hasWeb, hasLegacyEmail, hasComponent, hasPlatform) => ({
    hasPush,
    hasWeb,
    hasPlatform,
    isLegacy: hasLegacyEmail || !hasComponent || (!hasPush && !hasWeb),
    hasSeparatePushSettings: !hasPlatform || hasLegacyEmail || !hasComponent,
  }),
);

export type Channels = ReturnType<typeof getChannels>;

/** The pages of the screen: the form and the subscriptions, where the site lists them. */
export const getPreferenceTabs = ({ accountSettings }: RootState) =>
  accountSettings.tabs.data?.find(({ slug }) => slug === 'notifications')?.children;
