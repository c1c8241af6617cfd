/*
 * Compares the settings before and after a load and tells whether a switch that matters for cached
 * data was flipped. One reader for each switch is wrapped into a comparison.
 */
import type { AppSettings } from '@/api/records';
import { os } from '@/platform/os';
import { isPlatformDisabled } from './appSettings';
import { Features } from './features';
import { canAccessApp } from './selectors';

type Given = AppSettings | null | undefined;

/** Undefined when the site sends no course settings. */
export const learnDashEnabled = (settings: Given): boolean | undefined => {
  const isEnabled = settings?.features?.[Features.LEARNDASH]?.[`is_enabled_${os}`];
  return typeof isEnabled === 'boolean' ? isEnabled : undefined;
};

/**
 * Both sides must be known: undefined to true is no toggle, false to true is one.
 */
const isToggling = (read: (settings: Given) => boolean | undefined) => (before: Given, after: Given) => {
  const [old, now] = [read(before), read(after)];
  return old !== undefined && now !== undefined && old !== now;
};

export const isPlatformToggling = isToggling(isPlatformDisabled);
export const isLearnDashToggling = isToggling(learnDashEnabled);
/**
 * `canAccessApp` takes store state, so bare settings are wrapped in that shape, with missing ones
 * as an empty object.
 */
export const isAccessControlToggling = isToggling((settings) =>
  canAccessApp({ settings: { settings: settings ?? {} } }),
);

/** Whether the site's features changed so that the cached data is stale. */
export const shouldSettingsResetState = (before: Given, after: Given): boolean =>
  isPlatformToggling(before, after) || isLearnDashToggling(before, after) || isAccessControlToggling(before, after);
