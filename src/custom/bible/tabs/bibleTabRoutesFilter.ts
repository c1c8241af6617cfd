import type { RouteMap } from '@/hooks';
import { routes } from '../routes';

/** Where the first two tabs are app pages, the first gets a black icon and the second shows the Bible's books. */
export function bibleTabRoutesFilter(tabs: RouteMap): RouteMap {
  const { BlockScreenTabRoute0: first, BlockScreenTabRoute1: second } = tabs;
  const changed = { ...tabs };
  if (first) {
    const params = first.screen.initialRouteParams;
    const item = { ...params.item, icon: { ...params.item?.icon, color: '#000000' } };
    changed.BlockScreenTabRoute0 = { ...first, screen: { ...first.screen, initialRouteParams: { ...params, item } } };
  }
  if (second) {
    changed.BlockScreenTabRoute1 = { ...second, screen: { ...second.screen, component: routes.customScreen.screen } };
  }
  return changed;
}
