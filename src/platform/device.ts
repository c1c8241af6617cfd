export type Locale = { languageTag: string; languageCode: string; regionCode: string | null };

/** What this phone's own browser calls itself. */
export async function getUserAgent(): Promise<string> {
  throw new Error('Being written');
}

/** Stays the same for as long as the app is installed. */
export async function getDeviceId(): Promise<string> {
  throw new Error('Being written');
}

export const isEmulator: boolean = false;
export const isTablet: boolean = false;
export const model: string = '';
export const brand: string = '';
export const systemName: string = '';
export const systemVersion: string = '';
/** The iOS bundle identifier or the Android package name. */
export const bundleId: string = '';
export const appName: string = '';
export const appVersion: string = '';
export const buildNumber: string = '';

/** The languages that the person chose in the phone's settings, the favourite first. */
export function getLocales(): Locale[] {
  throw new Error('Being written');
}
