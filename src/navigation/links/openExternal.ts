import type { Map } from 'immutable';
import type { DeepLinkRecord } from '@/api/records';
import { t } from '@/i18n';
import { AppStorage } from '@/store/persistence/storage';
import { AppAlert } from '@/ui/overlays/AppAlert';
import { openPageScreen } from '../openScreens';
import type { Link } from './actions/link';
import { deepLinking, type NavigationTarget, type OpenProfile } from './deepLinking';
import { isForOtherApp, isRefused, isRefusedByPhone, openLinkUrl, shouldOpenInExternalBrowser } from './outside';

/** Where links open that no screen of the app is for. The site may leave it to the member. */
export const LinkHandlingOptions = {
  inApp: 'in_app_browser',
  external: 'external_browser',
  askMember: 'ask_member',
} as const;

const STORAGE_KEY = 'LINK_HANDLING';

/** What the member has chosen. */
export const getLinkHandlingSetting = () => AppStorage.getItem(STORAGE_KEY);
export const saveLinkHandlingSetting = (option: string) => AppStorage.setItem(STORAGE_KEY, option);

type Links = Map<string, DeepLinkRecord>;

/** What it takes to open links that the site has told of. */
type Known = [
  links?: Links,
  openProfile?: OpenProfile,
  isFeatureEnabled?: Link['isFeatureEnabled'],
  forceRefresh?: boolean,
  onRestricted?: Link['onRestricted'],
  isLoggedIn?: boolean,
];

const openKnown = (url: string, navigation: NavigationTarget, ...known: Known): boolean => {
  const [links, openProfile, isFeatureEnabled, forceRefresh, ...guest] = known;
  const record = links?.get(url);
  if (!record || !openProfile || !isFeatureEnabled) return false;
  return deepLinking(record, openProfile, navigation, isFeatureEnabled, forceRefresh, undefined, ...guest);
};

/** Asks the member where links are to open, from now on too. */
const ask = (openOutside: () => void, openInside: () => void) => {
  const choice = (text: string, option: string, open: () => void) => ({
    text,
    onPress: () => {
      void saveLinkHandlingSetting(option).catch(() => undefined);
      open();
    },
  });
  AppAlert.alert(t('common:opening_link'), t('common:where_to_view_page_question'), [
    choice(t('common:external'), LinkHandlingOptions.external, openOutside),
    choice(t('common:inApp'), LinkHandlingOptions.inApp, openInside),
  ]);
};

/** Opens a web address inside or outside the app: as the site wants it, as the member once chose or as they say now. */
export const openExternal = async (
  url: string,
  navigation: NavigationTarget,
  linkHandling: string | undefined,
  ...known: Known
): Promise<false> => {
  if (isRefused(url)) return false;
  if (url.includes('quiz=dontshow')) {
    AppAlert.alert(t('courses:quiz_content_not_available'));
    return false;
  }
  if (isForOtherApp(url) || isRefusedByPhone(url)) {
    openLinkUrl(url);
    return false;
  }
  const isLeftToMember = linkHandling === LinkHandlingOptions.askMember;
  const chosen = isLeftToMember && (await getLinkHandlingSetting().catch(() => undefined));

  const openOutside = () => openLinkUrl(url);
  const openPage = () => openPageScreen(navigation, url);
  const option = chosen || linkHandling;
  if (option === LinkHandlingOptions.inApp) openPage();
  else if (option === LinkHandlingOptions.external) openOutside();
  else ask(openOutside, () => openKnown(url, navigation, ...known) || openPage());
  return false;
};

/** What a tap on a link does. True: the app had a screen for it. */
export const htmlHandleClicksWithDeep =
  (
    navigation: NavigationTarget,
    openProfile: OpenProfile,
    _unread: unknown,
    links: Links,
    noExternal: boolean,
    isFeatureEnabled: Link['isFeatureEnabled'],
    forceRefresh: boolean,
    linkHandling: string | undefined,
    ...guest: [onRestricted?: Link['onRestricted'], isLoggedIn?: boolean]
  ) =>
  (_event: unknown, link: string): boolean => {
    const url = link.trim();
    if (isRefused(url)) return true;
    const known: Known = [links, openProfile, isFeatureEnabled, forceRefresh, ...guest];
    if (openKnown(url, navigation, ...known)) return true;

    const record = links.get(url);
    if (record?.namespace === 'external_url' && !noExternal) {
      openLinkUrl(record.url ?? url);
      return true;
    }
    if (shouldOpenInExternalBrowser(url)) openLinkUrl(url);
    else if (!noExternal) void openExternal(url, navigation, linkHandling, ...known);
    return false;
  };

/** What a tap on a link does where the site isn't asked about it first. */
export const htmlHandleClicks =
  (navigation: NavigationTarget, linkHandling: string | undefined) => (_event: unknown, url: string) =>
    openExternal(url, navigation, linkHandling);
