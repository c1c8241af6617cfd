import type { Id } from '@/lib/id';
import { lazyScreen, type RouteRows } from '@/navigation';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    /** The menu names the page in `item.data.id`. With `dontFetchPage`, `item.data` is the page itself. */
    BlockScreen: { id?: Id; dontFetchPage?: boolean };
    SurveyScreen: { id?: Id };
  }
}

export const routes = {
  BlockScreen: lazyScreen(() => import('./page/screens/BlockScreen')),
  SurveyScreen: lazyScreen(() => import('./survey/screens/SurveyScreen')),
} satisfies RouteRows;
