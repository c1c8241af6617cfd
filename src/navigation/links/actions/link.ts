import { StackActions } from '@react-navigation/native';
import type { DeepLinkRecord, Embedded } from '@/api/records';
import type { Target } from '../../openScreens';
import type { ParamsArguments, ParamsOf, PlainRouteName, RouteName } from '../../routeParams';
import { navigateCommand, toRouteRecord, type NavigationService } from '../../service';
import { firstOf } from '../record';
import { tellLinkOpened } from '@/ui/react/useLinkedAgain';

/** A screen's `navigation`, also with the route that it belongs to, or the navigation service. */
export type NavigationTarget = NavigationService | (Target & { itsService?: undefined; state?: { name?: string } });

/** Opens a member's profile on one of its tabs. */
export type OpenProfile = (tab: string | null | undefined, member: any, params?: object) => unknown;

/** A link, with all that it takes to open it. */
export interface Link {
  record: DeepLinkRecord;
  navigation: NavigationTarget;
  openProfile: OpenProfile;
  isFeatureEnabled: (name: string) => boolean;
  forceRefresh?: boolean;
  screenTitle?: string;
  /** For guests who open what isn't for everybody. */
  onRestricted?: () => unknown;
  isLoggedIn?: boolean;
}

/** True: the link is open. False: the caller has to open it. Nothing: custom code may know more. */
export type Open = (link: Link) => boolean | undefined;

/**
 * To a screen above all others, since something may be under way in any of them. One that is open under the same name and
 * key comes up from below.
 */
export const go = <Name extends RouteName>(
  { navigation }: Link,
  name: Name,
  ...[params, key]: ParamsArguments<Name, [key?: string]>
): true => {
  const route = toRouteRecord(name, params, key);
  if (navigation.itsService) navigation.navigate({ ...route, waitForNavigator: true });
  else navigation.dispatch(navigateCommand(route, false));
  tellLinkOpened();
  return true;
};

/** To a screen over the present one, even if that has the same name. */
export const push = <Name extends RouteName>(link: Link, name: Name, params: ParamsOf<Name>): true => {
  // The service can't push: by its address, each page or post still gets a screen of its own.
  if (link.navigation.itsService) return go<RouteName>(link, name, params, link.record.url);
  link.navigation.dispatch(StackActions.push(name, params));
  return true;
};

export const toScreen =
  (name: PlainRouteName): Open =>
  (link) =>
    go(link, name);

export const accessParams = ({ record }: Link) => ({ item: { tq_access: record.tq_access } });

/** To a list, which may be kept from the member. */
export const toList =
  (name: PlainRouteName): Open =>
  (link) =>
    go(link, name, accessParams(link));

/** Only for links of the app's own making. */
export const ofCore =
  (open: Open): Open =>
  (link) =>
    link.record.namespace === 'core' ? open(link) : undefined;

/** With the `Item` that the site sent along under this kind; a link without it is left to the caller. */
export const withFirst =
  <Item = Embedded>(kind: string, open: (item: Item, link: Link) => boolean): Open =>
  (link) => {
    const item = firstOf(link.record._embedded?.[kind]);
    return item ? open(item as Item, link) : false;
  };

const askForLogin = ({ onRestricted }: Link): true => {
  onRestricted?.();
  return true;
};

/** Opens an `Item` that may be restricted: a guest has to log in first, a member is told on the screen itself. */
export const withRestricted = (kind: string, open: (item: Embedded, link: Link) => boolean): Open =>
  withFirst(kind, (item, link) =>
    item.tq_access?.can_access !== false || link.isLoggedIn ? open(item, link) : askForLogin(link),
  );

/** For screens about oneself, where a guest would only see that something is missing. */
export const forMembers =
  (open: Open): Open =>
  (link) =>
    link.isLoggedIn === false ? askForLogin(link) : open(link);

export const leadsToComments = ({ record }: Link): boolean => Boolean(record.url?.includes('#comment-'));
