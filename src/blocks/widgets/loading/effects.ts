/*
 * Turns requests for widgets' records into batches, and the replies into store actions. A trigger
 * is cut into chunks, which wait in one queue; a chunk reports its blocks as loading, sends one
 * request for them and reads each part into a success or a failure. A part is matched to its block
 * by position, so requests and blocks must keep the same order. A failed batch becomes failure
 * actions, because an error that got through would end the stream.
 */
import { isAxiosError } from 'axios';
import { concat, defer, EMPTY, merge, timer, type Observable } from 'rxjs';
import { catchError, concatMap, filter, map, mergeMap, retry, startWith, switchMap, take } from 'rxjs/operators';
import { activityActions } from '@/activity/actions';
import { isObject, type SiteApiClient } from '@/api';
import type { Batch, BatchPart } from '@/api/records';
import { isOfType, type Action, type ActionOf } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { asAnswerTo, asObservable, ofType, type Epic } from '@/store/effects';
import { getErrorMessage } from '@/store/effects/errors';
import { BlockTypes, nestedBlocksOf } from '@/store/records/contentBlocks';
import type { RootState } from '@/store/state';
import { blockContent, groupBlockContent, type LoadedBlock } from '../../actions';
import { chunksOf } from './chunks';
import { pathOf, readContent, sourceOf } from './sources';

const triggers = [
  ActionTypes.BLOCK_DATA_REQUEST_SUCCESS,
  ActionTypes.BLOCK_CONTENT_DATA_REQUEST,
  ActionTypes.GROUP_BLOCK_CONTENT_DATA_REQUEST,
];

/** A refresh loads everything. Otherwise only what was never loaded, and of a page only one chunk. */
function chunksToLoad(action: ActionOf<(typeof triggers)[number]>, state: RootState): LoadedBlock[][] {
  const uncached = (chunk: LoadedBlock[] = []) =>
    chunk.filter(({ generatedId }) => !state.blockLoadableDataCache.has(String(generatedId)));

  if (isOfType(action, ActionTypes.BLOCK_CONTENT_DATA_REQUEST)) {
    const blocks = state.blockData.cache.get(String(action.pageId))?.content ?? [];
    // The chunk is cut before cached blocks are dropped, so an index keeps its meaning: index 1
    // stands for the blocks at 5 to 9. An index past the end gives an empty chunk, which loads
    // nothing.
    return [uncached(chunksOf(blocks)[action.index ?? 0])];
  }
  const { data, isPullToRefresh, isLoaderDisplayed } = action;
  const isBlockGroup = action.type === ActionTypes.GROUP_BLOCK_CONTENT_DATA_REQUEST;
  // The flags travel on copies of the blocks, because actionsOf later needs isBlockGroup to pick
  // the family of actions.
  const chunks = chunksOf(
    (data?.content ?? []).map((block) => ({ ...block, isBlockGroup, isPullToRefresh, isLoaderDisplayed })),
  );
  if (isPullToRefresh) return chunks;
  // Seven blocks in a group give chunks of 5 and 2. A page gives its first 5, and later ones are
  // asked for by index.
  return isBlockGroup ? chunks.map(uncached) : [uncached(chunks[0])];
}

const actionsOf = ({ isBlockGroup }: LoadedBlock) => (isBlockGroup ? groupBlockContent : blockContent);

const failureOf = (block: LoadedBlock, error: unknown) =>
  actionsOf(block).failure(block, getErrorMessage(error) || 'default', error);

function readOutcome(block: LoadedBlock, part?: BatchPart | null): Action[] {
  const { success, failure } = actionsOf(block);
  // A part that is absent, as after a given-up batch, fails here with the code 'default'.
  if (part?.status !== 200) {
    return [failure(block, part?.status || 'default', (isObject(part?.body) && part.body.message) || '')];
  }
  const response = readContent(block, part.body);
  if (block.type !== BlockTypes.PLEXARN_ACTIVITY) return [success(block, response)];
  // The filter is changed before the records arrive, and both actions carry the same scope.
  const scope: string = sourceOf(block).request_params?.scope || 'all';
  return [activityActions.changeFilter(scope), success(block, response, scope)];
}

/** What can't be read for one widget takes no other with it. */
const outcomeOf = (block: LoadedBlock, part?: BatchPart | null) => {
  try {
    return readOutcome(block, part);
  } catch (error) {
    return [failureOf(block, error)];
  }
};

/** Requests have no time limit, and all widgets wait in one queue: after this long a batch gives way to a new page. */
const PATIENCE = 15_000;

function sendBatch(blocks: LoadedBlock[], api: SiteApiClient, action$: Observable<Action>) {
  const sentAt = Date.now();
  // Yields an empty batch, in which no block finds its part, so all of them fail and the queue
  // moves on.
  const givenUp$ = action$.pipe(
    ofType(ActionTypes.BLOCK_DATA_REQUEST_SUCCESS),
    filter(() => Date.now() - sentAt > PATIENCE),
    map((): Batch => ({})),
  );
  const requests = blocks.map((block) => ({ method: 'GET', path: pathOf(block) }));
  return merge(asObservable(api.batchRequest({ requests })), givenUp$).pipe(take(1));
}

/** Widgets without records take no room, and nothing asks for them again: a short break of the network is waited for. */
const throughBreaks = retry<Batch>({
  count: 3,
  delay: (error, tries) => {
    // An answer from the server, even an error, is final. Only a request without one is repeated,
    // after 1, 2 and 4 seconds.
    if (!isAxiosError(error) || error.response) throw error;
    return timer(500 * 2 ** tries);
  },
});

function loadChunk(
  chunk: LoadedBlock[],
  asked: RootState,
  api: SiteApiClient,
  action$: Observable<Action>,
): Observable<Action> {
  const blocks = chunk.filter(pathOf);
  const containers = chunk.filter((block) => nestedBlocksOf(block).length > 0);
  // Deferred, so that each retry sends a new request and measures its time afresh.
  const outcomes$ = defer(() => sendBatch(blocks, api, action$)).pipe(
    throughBreaks,
    mergeMap(({ responses }) => blocks.map((block, at) => ({ block, part: responses?.[at] }))),
    mergeMap(({ block, part }) => outcomeOf(block, part)),
    catchError((error: unknown) => blocks.map((block) => failureOf(block, error))),
    asAnswerTo(asked),
  );
  // Loading must come first: it clears the former error and sets the flag that the outcome then
  // lowers. Nested blocks get a request of their own, and without a block to ask for no batch is
  // sent.
  return concat(
    blocks.map((block) => actionsOf(block).loading(block)),
    containers.map((block) => groupBlockContent.request(nestedBlocksOf(block), block)),
    blocks.length > 0 ? outcomes$ : EMPTY,
  );
}

/** Loads the records of widgets, one chunk at a time. A logout drops the queue: what it brings is not for the next member. */
export const loadBlockContent: Epic = (action$, { getState }, { getApi }) =>
  action$.pipe(
    ofType(ActionTypes.LOGOUT),
    startWith(undefined),
    switchMap(() =>
      action$.pipe(
        ofType(...triggers),
        mergeMap((action) => chunksToLoad(action, getState())),
        concatMap((chunk) => loadChunk(chunk, getState(), getApi(getState().config), action$)),
      ),
    ),
  );
