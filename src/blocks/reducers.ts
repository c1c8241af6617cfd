/*
 * Gathers the block reducers in one map, adds their state to RootState by declaration merging so
 * that selectors see it typed, and pairs the blockData slice with its transform.
 */
import { sessionReducers } from '@/store/slices/reset';
import type { StateOf } from '@/store/slice';
import { blockData, persistorTransform } from './page/blockData';
import { survey } from './survey/survey';
import { blockLoadableDataCache, blockLoadableDataError, blockLoadableDataLoading } from './widgets/loading/reducers';

export const blockReducers = sessionReducers({
  blockData,
  blockLoadableDataCache,
  blockLoadableDataError,
  blockLoadableDataLoading,
  survey,
});

declare module '@/store/state' {
  interface RootState extends StateOf<typeof blockReducers> {}
}

export const blockTransforms = { blockData: persistorTransform };
