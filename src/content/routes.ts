import { laterScreen as later, type RouteRows } from '@/navigation';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    PageScreen: { url?: string };
  }
}

export const routes = {
  PageScreen: later('home:headerTitle'),
} satisfies RouteRows;
