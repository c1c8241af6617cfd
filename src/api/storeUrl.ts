import buildConfig from 'build-config';
import { isAndroid } from '@/platform/os';

interface SiteSettings {
  app_rating?: { ios?: { store_app_locale?: string; store_app_id?: string } };
}

/** Where the phone's store shows this app; empty when the site or the build doesn't say. */
export const buildStoreUrl = (settings: SiteSettings | undefined) => {
  if (isAndroid) return buildConfig.package_name ? `market://details?id=${buildConfig.package_name}` : '';

  const { store_app_locale = '', store_app_id = '' } = settings?.app_rating?.ios ?? {};
  return store_app_id ? `itms-apps://apps.apple.com/${store_app_locale}/app/apple-store/${store_app_id}?mt=8` : '';
};
