import { lazyScreen } from '@/kit';
import type { BibleParams } from './params';
import type * as screens from './screens';

/** A lazy screen has no header of the navigator's unless it asks for one. */
const route = (name: keyof typeof screens) => ({
  name,
  screen: lazyScreen(async () => ({ default: (await import('./screens'))[name] })),
});

export const routes = {
  customScreen: route('MyCustomScreen'),
  infinitescroll: route('InfiniteScroll'),
  verses: route('Verses'),
  searchResults: route('SearchResults'),
} satisfies Record<keyof BibleParams, unknown>;
