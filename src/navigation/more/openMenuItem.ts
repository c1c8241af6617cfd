/*
 * Takes a pressed menu entry through a chain of early returns, and the first match decides where
 * it leads: the login modal, the share sheet, a web page, a deep link or a plain screen. The
 * hooks' results come in as arguments, so the function holds no state and can run outside a
 * component.
 */
import type { AppSettings, MenuItem } from '@/api/records';
import type { Id } from '@/lib/id';
import { canOpenUrl, openUrl } from '@/platform/links';
import { baseRouteName } from '@/ui/tabBar';
import { deepLinking } from '../links/deepLinking';
import { isWebPage } from '../menuSettings';
import { unlistedRoute } from '../routeParams';
import type { ScreenInputs } from '../screens/screenOptions';
import type { useToUserBasedOnSettings } from '../screens/withNavigation';
import { navigateCommand } from '../service';
import { openShareAppLink } from '../tabs/shareApp';
import { opensOutside } from './sections';

/** Opens what an entry of the More menu leads to. Custom code may put a function of its own in this one's place. */
export const openMenuItem = async (
  navigation: ScreenInputs['navigation'],
  routeName: string,
  item: MenuItem,
  userId: Id | undefined,
  toUserBasedOnSettings: ReturnType<typeof useToUserBasedOnSettings>,
  isFeatureEnabled: (name: string) => boolean,
  openLink: (event: unknown, url: string, access?: MenuItem['tq_access']) => unknown,
  urlRequiresLogin: (url: string) => boolean,
  linkHandling: string | undefined,
  authModal: { showModal: () => void },
  isLoggedIn: boolean,
  canShareApp: boolean,
  appSharing: AppSettings['app_sharing'],
) => {
  const { data, deeplink_data: record, tq_access } = item;
  const link = data?.link ?? '';
  // Only guests stop here. A member who is denied access goes on, and for a web page `tq_access`
  // travels along to `openLink`.
  if (tq_access?.can_access === false && !isLoggedIn) return authModal.showModal();
  if (canShareApp && link && link === appSharing?.link) return openShareAppLink(appSharing);

  if (isWebPage(item) && data) {
    // The phone is asked only about links meant to leave the app. A refusal or a rejected check
    // counts as false, so the link still opens through `openLink`.
    const leaves = opensOutside(item, linkHandling) && (await canOpenUrl(link).catch(() => false));
    return leaves ? openUrl(link).catch(() => undefined) : openLink(undefined, link, tq_access);
  }
  if (record) {
    if (urlRequiresLogin(link)) return undefined;
    const { showModal } = authModal;
    const options = [true, item.label, showModal, isLoggedIn] as const;
    // A truthy result means the deep link was taken care of; otherwise the entry opens as a plain
    // screen below.
    if (deepLinking(record, toUserBasedOnSettings, navigation, isFeatureEnabled, ...options)) return undefined;
  }
  const params = { item_id: data?.id, routeName: baseRouteName(routeName), item, userId, user: { id: userId } };
  return navigation.dispatch(navigateCommand({ name: unlistedRoute(routeName), params }));
};
