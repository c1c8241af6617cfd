import { securedAddress } from '@/lib/urls';
import { buildConfig, isTestApp } from './buildConfig';

/**
 * The address by which a phone can load a page or picture of a text. Both phones refuse what isn't encrypted, which old
 * texts still ask for, and most other hosts have a secure address too.
 */
export const loadableAddress = (url: string, siteUrl: string): string => {
  const isRefused = /^https:/i.test(siteUrl) && !isTestApp() && !buildConfig.security.cleartext_traffic_enabled;
  const address = securedAddress(url, siteUrl);
  return isRefused ? address.replace(/^\s*http:/i, 'https:') : address;
};
