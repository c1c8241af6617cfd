/** What is known of each widget's list, by its block's id. The records are in their features' caches. */
import { Map } from 'immutable';
import type { AppPageBlock } from '@/api/records';
import { isSameId, type Id } from '@/lib/id';
import { ActionTypes } from '@/store/actionTypes';
import { BlockTypes, nestedBlocksOf } from '@/store/records/contentBlocks';
import { on, slice } from '@/store/slice';
import type { RootState } from '@/store/state';

/**
 * Page blocks and blocks in a group have their own actions, yet share one entry per block id in
 * each slice.
 */
const loading = [ActionTypes.BLOCK_CONTENT_DATA_LOADING, ActionTypes.GROUP_BLOCK_CONTENT_DATA_LOADING];
const success = [ActionTypes.BLOCK_CONTENT_DATA_SUCCESS, ActionTypes.GROUP_BLOCK_CONTENT_DATA_SUCCESS];
const failure = [ActionTypes.BLOCK_CONTENT_DATA_FAILURE, ActionTypes.GROUP_BLOCK_CONTENT_DATA_FAILURE];

type Lists = Map<string, { type: string; ids: Iterable<Id> }>;

/**
 * A success replaces the whole list, and an empty reply is stored too, so a key here means that
 * the block was loaded. A failure leaves the former list in place. A topic that is trashed, merged
 * or marked as spam leaves every topics list at once; lists of other types are passed over, as an
 * equal id there means another record.
 */
export const blockLoadableDataCache = slice<Lists>(Map(), {
  ...on(success, (lists: Lists, { blockId, block, response }) =>
    lists.set(blockId, { type: block.type, ids: response.result }),
  ),
  ...on(
    [ActionTypes.TOPIC_TRASH_SUCCESS, ActionTypes.TOPIC_MERGE_SUCCESS, ActionTypes.TOPIC_SPAM_SUCCESS],
    (lists: Lists, { topicId, topic }) =>
      lists.map((list) =>
        list.type === BlockTypes.PLEXARN_TOPICS
          ? { ...list, ids: [...list.ids].filter((id) => !isSameId(id, topicId ?? topic?.id)) }
          : list,
      ),
  ),
});

type Loads = Map<string, { isLoading?: boolean }>;

/**
 * Takes over isLoaderDisplayed, so a load that is to show no loader doesn't count as loading.
 * Either outcome sets false.
 */
export const blockLoadableDataLoading = slice<Loads>(Map(), {
  ...on(loading, (loads: Loads, { blockId, isLoaderDisplayed }) =>
    loads.set(blockId, { isLoading: isLoaderDisplayed }),
  ),
  ...on([...success, ...failure], (loads: Loads, { blockId }) => loads.set(blockId, { isLoading: false })),
});

type Errors = Map<string, { errorCode: string | number }>;

/**
 * Cleared when a load starts, so a success needs no case of its own.
 */
export const blockLoadableDataError = slice<Errors>(Map(), {
  ...on(loading, (errors: Errors, { blockId }) => errors.delete(blockId)),
  ...on(failure, (errors: Errors, { blockId, errorCode }) => errors.set(blockId, { errorCode })),
});

/** Whether the last records for a block, or for one within it, didn't come. */
export const hasFailedWidget = (state: Pick<RootState, 'blockLoadableDataError'>, block: AppPageBlock): boolean =>
  state.blockLoadableDataError.has(String(block.generatedId)) ||
  nestedBlocksOf(block).some((nested) => hasFailedWidget(state, nested));
