import type { AppSettings, PlatformRecord } from '@/api/records';

/** When products are offered to somebody who signs up. */
export const REGISTER_FLOW = Object.freeze({
  DURING: 'on_registration',
  BEFORE: 'before_registration',
  AFTER: 'after_registration',
});

type Given = AppSettings | null | undefined;

export const platformSettings = (settings: Given): PlatformRecord | undefined => settings?._embedded?.tq_settings?.[0];

/** Undefined when the site sends no platform settings. */
export const isPlatformDisabled = (settings: Given): boolean | undefined => {
  const platform = platformSettings(settings);
  return platform && Boolean(platform.code);
};
