import buildConfig from 'build-config';
import { isIos, select } from '../os';

// What the fake phone says about itself, and about the app on it.

export const isEmulator = false;
export const model = select({ ios: 'iPhone', android: 'Pixel' });
export const brand = select({ ios: 'Apple', android: 'google' });
export const systemName = select({ ios: 'iOS', android: 'Android' });
export const systemVersion = select({ ios: '26.0', android: '16' });

export const bundleId = isIos ? buildConfig.bundleid : buildConfig.package_name;
export const appName = buildConfig.app_name;
export const appVersion = buildConfig.app_version;
export const buildNumber = buildConfig.app_version_number;
