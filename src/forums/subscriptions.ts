import type { PlatformOptions } from '@/api/records';
import { Settings } from '@/store/config';

/** Whether members can subscribe. Sites with the legacy e-mail preferences have a separate setting for it. */
export const areSubscriptionsOn = (settings: PlatformOptions): boolean =>
  Boolean(
    settings[
      settings[Settings.LEGACY_EMAIL_PREFERENCE_ENABLED]
        ? Settings.ENABLE_LEGACY_FORUM_SUBSCRIPTIONS
        : Settings.ENABLE_FORUM_SUBSCRIPTIONS
    ],
  );

const icon = { fontIconName: 'hand-pointer', weight: 400 } as const;

export const subscribeButton = { label: 'forums:subscribe', icon } as const;
export const unsubscribeButton = { label: 'forums:unsubscribe', icon } as const;
