import type { MenuItem } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { holdsText } from '@/lib/search';
import { baseRouteName } from '@/ui/tabBar';
import { LinkHandlingOptions } from '../links/openExternal';
import type { MoreSection } from '../menuSettings';

/** The entries whose label holds what is searched for; sections without one are left out. */
export const searchSections = (sections: MoreSection[], searchTerm: string): MoreSection[] => {
  const isFound = ({ item }: { item: MenuItem }) => holdsText(item.label, searchTerm);
  return sections
    .map((section) => ({ ...section, screens: section.screens.filter(isFound) }))
    .filter(({ screens }) => screens.length > 0);
};

/** The name under which an entry's route is opened. Custom code may lead it elsewhere. */
export const findRouteName = (routeName: string): string => {
  const { useOriginalRouteNames, replaceMenuItemRoutes } = getExternalCodeSetup().moreScreenApi;
  const original = baseRouteName(routeName);
  const pushed = original === 'ActivityScreen' ? 'ActivitiesScreen' : original;
  return replaceMenuItemRoutes.reduce(
    (name, { originalRoute, replaceWith }) => (name === originalRoute ? replaceWith : name),
    useOriginalRouteNames ? pushed : routeName,
  );
};

/** Whether an entry leaves the app, which its row tells beforehand. */
export const opensOutside = ({ data, object }: MenuItem, linkHandling?: string): boolean =>
  Boolean(data?.open_external) ||
  ((object === 'custom' || object === 'page') && linkHandling === LinkHandlingOptions.external);
