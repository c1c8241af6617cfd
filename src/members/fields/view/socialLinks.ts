/*
 * Turns the social network addresses in a member's profile into a list of links, and opens one
 * when it is pressed. getSocialLinks reads the addresses from the field groups.
 * handleSocialLinkPress then tries the link that createSocialAppLink builds from an address, next
 * the address itself, and shows an alert if neither can be opened.
 */
import type { ProfileFieldGroup } from '@/api/records';
import { t } from '@/i18n';
import { titleTrim } from '@/lib/text';
import { getUrlPathName } from '@/lib/urls';
import { alert } from '@/platform/alert';
import { canOpenUrl, openUrl } from '@/platform/links';
import { getErrorMessage } from '@/store/effects/errors';
import { asAddresses, optionsOf } from '../records';

export const socialPlatforms = {
  TWITTER: 'twitter',
  INSTAGRAM: 'instagram',
  PINTEREST: 'pinterest',
  TELEGRAM: 'telegram',
  WHATSAPP: 'whatsapp',
  FACEBOOK: 'facebook',
} as const;

export const createTwitterLink = (handle: string) => `twitter://user?screen_name=${handle}`;
export const createInstagramLink = (handle: string) => `instagram://user?username=${handle}`;
export const createTelegramLink = (handle: string) => `https://t.me/${handle}`;
export const createPinterestLink = (handle: string) => `https://pinterest.com/${handle}`;
export const createWhatsappLink = (handle: string) => `https://wa.me/${handle}`;
export const createFacebookLink = (handle: string) => `fb://facewebmodal/f?href=https://www.facebook.com/${handle}`;

/**
 * Keyed by plain string, so a platform that isn't listed finds no builder and keeps its own
 * address.
 */
const builders = new Map<string, (handle: string) => string>([
  [socialPlatforms.TWITTER, createTwitterLink],
  [socialPlatforms.INSTAGRAM, createInstagramLink],
  [socialPlatforms.TELEGRAM, createTelegramLink],
  [socialPlatforms.PINTEREST, createPinterestLink],
  [socialPlatforms.WHATSAPP, createWhatsappLink],
  [socialPlatforms.FACEBOOK, createFacebookLink],
]);

/** The link that opens the network's own app, where the address gives the member's handle. */
export function createSocialAppLink(platform: string, address: string): string {
  const handle = getUrlPathName(address, true);
  // In "profile.php?id=7" the path names a page, not the member.
  const isHandle = handle && !handle.includes('/') && !/[?&]id=/.test(address);
  // An empty or unusable handle and an unknown platform both end in the unchanged address, so the
  // result is empty only if the address was.
  return (isHandle && builders.get(platform)?.(handle)) || address;
}

export async function handleSocialLinkPress(platform: string, address: string): Promise<void> {
  // The app link has to be asked about first, since the web address would usually open as well and
  // the app would never get its turn. An error from asking or from opening ends in an alert, so
  // the caller gets no rejection.
  try {
    const appLink = createSocialAppLink(platform, address);
    if (await canOpenUrl(appLink)) await openUrl(appLink);
    else if (await canOpenUrl(address)) await openUrl(address);
    else alert(t('profile:invalidLink'));
  } catch (error) {
    alert(getErrorMessage(error));
  }
}

/** The networks that a member has named, in the site's order. */
export function getSocialLinks(groups: readonly ProfileFieldGroup[] = []) {
  // Only the first field of this type in all the groups is used; a second one would be ignored.
  const field = groups.flatMap(({ fields }) => fields ?? []).find(({ type }) => type === 'socialnetworks');
  const addresses = asAddresses(field?.data?.value?.unserialized);
  // The options set the order and the addresses only fill it in. An option without an address is
  // skipped, and an address whose platform is no longer an option doesn't appear.
  return optionsOf(field ?? {}).flatMap(({ value: platform = '', name, icon = '' }) => {
    const link = addresses[platform];
    return link ? [{ platform, name: titleTrim(name), link, icon }] : [];
  });
}
