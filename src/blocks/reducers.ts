import { Map } from 'immutable';
import type { Id } from '@/lib/id';
import { sessionReducers } from '@/store/slices/reset';
import { emptySlices, slice, type StateOf } from '@/store/slice';
import { blockData, persistorTransform } from './blockData';

/** What a widget on a page lists. */
interface BlockContent {
  type: string;
  ids: Iterable<Id>;
}

export const blockReducers = sessionReducers({
  blockData,
  blockLoadableDataCache: slice(Map<string, BlockContent>(), {}),
  ...emptySlices('blockLoadableDataError', 'blockLoadableDataLoading', 'survey'),
});

declare module '@/store/state' {
  interface RootState extends StateOf<typeof blockReducers> {}
}

export const blockTransforms = { blockData: persistorTransform };
