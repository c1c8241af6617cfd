/*
 * Plugs the Bible reader into the app: its screens, its tab bar and its filters are registered in
 * one synchronous pass, while the player sets itself up in the background.
 */
import type { ExternalCodeSetup } from '@/hooks';
import { TrackPlayer } from '@/kit';
import { referenceLinkFilter } from './referenceLinks';
import { routes } from './routes';
import { BibleTabBar, withBarHeight } from './tabs/BibleTabBar';
import { bibleTabRoutesFilter } from './tabs/bibleTabRoutesFilter';

/** The navigators read their hooks once, so nothing here may wait for the player. */
export function addBibleReader({ navigationApi, deeplinksApi }: ExternalCodeSetup) {
  // Not awaited; the empty catch keeps a failed setup from surfacing as an unhandled rejection.
  TrackPlayer.setupPlayer().catch(() => {});
  for (const [id, { name, screen }] of Object.entries(routes))
    navigationApi.addNavigationRoute(id, name, screen, 'All');
  deeplinksApi.setDeeplinksWithoutEmbeddedReturnValueFilter(referenceLinkFilter);
  navigationApi.setFilterBottomTabsRoutes(bibleTabRoutesFilter);
  navigationApi.setFilterBottomTabsSettings(withBarHeight);
  navigationApi.setBottomTabBar(BibleTabBar);
}
