/*
 * Lists the content routes and types their parameters; the screen's module is imported only when
 * `lazyScreen` calls for it.
 */
import { lazyScreen, type RouteRows } from '@/navigation';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    PageScreen: { url?: string; title?: string; hideOpenExternalButton?: boolean };
  }
}

export const routes = {
  PageScreen: lazyScreen(() => import('./page/screens/PageScreen')),
} satisfies RouteRows;
