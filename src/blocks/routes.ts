import type { Id } from '@/lib/id';
import { laterScreen as later, type RouteRows } from '@/navigation';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    BlockScreen: { id?: Id; dontFetchPage?: boolean };
    SurveyScreen: NoParams;
  }
}

export const routes = {
  BlockScreen: later('home:headerTitle'),
  SurveyScreen: later('home:headerTitle'),
} satisfies RouteRows;
