import { List } from 'immutable';
import type { MessageThread, ThreadMessage, ThreadRecipient } from '@/api/records';
import { isSameId, type Id } from '@/lib/id';
import { ActionTypes as Types } from '@/store/actionTypes';
import { requestOf, type LoadingState } from '@/store/lists';
import { combine, on, slice } from '@/store/slice';
import { insertByHash, recipientsOf, withNewestPage } from '../threads';
import type { ThreadAction } from '../types';

interface Pages<Item> {
  data: List<Item>;
  loadingState: LoadingState;
  errorMessage: string | null;
  threadId: Id | null;
}

const noPages = { loadingState: 'idle', errorMessage: null, threadId: null } as const;
const openings = [Types.MESSAGE_SET_THREAD, 'MESSAGE_SHOW_THREAD'] as const;
const loadingStateOf = (refresh?: boolean): LoadingState => (refresh ? 'refreshing' : 'loading');

const startOver = <State extends Pages<unknown>>(initial: State) =>
  on(openings, (state: State, { id }) => (isSameId(id, state.threadId) ? state : { ...initial, threadId: id }));

type Messages = Pages<ThreadMessage> & {
  lastLoadedTimestamp: string;
  isLastTimestamp: boolean;
  /** The id of the newest message that a page of the site has brought. Between later ones, which came live, some may lack. */
  listedUpTo: number;
};
export const noMessages: Messages = {
  ...noPages,
  data: List(),
  lastLoadedTimestamp: '',
  isLastTimestamp: false,
  listedUpTo: 0,
};

/** What concerns another thread leaves the open one alone. */
const ifOpen = (state: Messages, id: Id | undefined, changes: () => Partial<Messages>) =>
  isSameId(state.threadId, id) ? { ...state, ...changes() } : state;

const newestOf = ({ messages }: MessageThread) => messages?.at(-1)?.id ?? 0;

/** Brings the messages up to date with the site's newest page. `since` has come after that page was asked for. */
function withAnswer(
  { data, listedUpTo }: Messages,
  thread: MessageThread,
  since?: List<ThreadMessage>,
): Partial<Messages> {
  const { messages = [], messages_count, next_messages_timestamp: lastLoadedTimestamp = '' } = thread;
  const [oldest] = messages;
  if (!oldest) return {};
  // Some sites answer with the newest message alone, which tells nothing of those before it.
  const isPage = messages.length > 1;
  const isPageMissing = isPage && oldest.id > listedUpTo && !data.some(({ id }) => id === oldest.id);
  return {
    data: List(withNewestPage(isPageMissing ? [] : data.toArray(), messages, since?.toArray())),
    ...(isPage && { listedUpTo: newestOf(thread) }),
    ...(isPageMissing && { lastLoadedTimestamp, isLastTimestamp: messages_count === messages.length }),
  };
}

const currentMessages = slice(noMessages, {
  ...startOver(noMessages),
  [Types.THREAD_LOADING]: (state, { refresh, threadId }) =>
    ifOpen(state, threadId, () => ({ loadingState: loadingStateOf(refresh) })),
  [Types.THREAD_SUCCESS]: (state, { response, refresh, isLastTimestamp, lastLoadedTimestamp }) =>
    ifOpen(state, response.id, () => ({
      data: List(response.messages).concat(refresh ? [] : state.data),
      listedUpTo: refresh ? newestOf(response) : state.listedUpTo,
      isLastTimestamp,
      lastLoadedTimestamp,
      loadingState: 'idle',
      errorMessage: null,
    })),
  [Types.THREAD_FAIL]: (state, { error, threadId }) =>
    ifOpen(state, threadId, () => ({ loadingState: 'idle', errorMessage: error })),
  [Types.MESSAGE_NEW_SUCCESS]: (state, { response, isLiveMessagingEnabled }) =>
    response && !isLiveMessagingEnabled
      ? ifOpen(state, response.id, () => withAnswer(state, response, state.data))
      : state,
  [Types.ACTION_THREAD_SUCCESS]: (state, { response }) => ifOpen(state, response.id, () => withAnswer(state, response)),
  MESSAGE_SHOW_NEWER: (state, { response }) => ifOpen(state, response.id, () => withAnswer(state, response)),
  [Types.LIVE_MESSAGE_RECEIVED_AFTER_AJAX]: (state, { threadId, afterAjaxResponse: { message, hash } }) =>
    ifOpen(state, threadId, () => ({ data: List(insertByHash(state.data.toArray(), { ...message, hash }, 'id')) })),
});

type Recipients = Pages<ThreadRecipient> & { lastLoadedPage: number; isLastPage: boolean };
const noRecipients: Recipients = { ...noPages, data: List(), lastLoadedPage: 0, isLastPage: false };

const mayBeBlocked = ({ current_user_permissions: may }: ThreadRecipient) => may?.can_report && !may.reported;

/** Of the thread that was last asked about, which in the inbox is not an open one. */
const currentRecipients = slice<Recipients>(noRecipients, {
  ...startOver(noRecipients),
  [Types.THREAD_RECIPIENTS_LOADING]: (state, { refresh, threadId = null }) => ({
    ...(isSameId(threadId, state.threadId) ? state : noRecipients),
    threadId,
    loadingState: loadingStateOf(refresh),
  }),
  [Types.THREAD_RECIPIENTS_SUCCESS]: (state, { response, filter, refresh, isLastPage, lastLoadedPage }) => {
    if (!isSameId(response.id, state.threadId)) return state;
    const page = recipientsOf(response).filter((recipient) => filter !== 'can_report' || mayBeBlocked(recipient));
    const data = refresh ? List(page) : state.data.concat(page);
    return { ...state, data, isLastPage, lastLoadedPage, loadingState: 'idle', errorMessage: null };
  },
  [Types.THREAD_RECIPIENTS_FAILURE]: (state, { error }) => ({ ...state, loadingState: 'idle', errorMessage: error }),
});

interface ActionState {
  success: ThreadAction | false;
  /** The id of the thread. */
  loading: Id | false | null;
  error: string | null;
  action: ThreadAction | null;
}

export const thread = combine({
  currentId: slice<Id | null>(
    null,
    on(openings, (_: Id | null, { id }) => id),
  ),
  /** The id of the thread that the member has just begun, or the hash of one that the site has announced. */
  lastNewThreadCreated: slice<Id>(-1, {
    [Types.LIVE_MESSAGE_NEW_THREAD_CREATED]: (_, { threadIdHash }) => threadIdHash,
    [Types.MESSAGE_NEW_LOADING]: (last, { isNewMessage }) => (isNewMessage ? -1 : last),
    [Types.MESSAGE_NEW_SUCCESS]: (last, { isNewMessage, response }) => (isNewMessage && response ? response.id : last),
  }),
  currentMessages,
  currentRecipients,
  actionThread: slice<ActionState>(
    { success: false, loading: null, error: null, action: null },
    {
      [Types.ACTION_THREAD_LOADING]: (_, { id, action }) => ({ success: false, loading: id, error: null, action }),
      [Types.ACTION_THREAD_SUCCESS]: (state, { action }) => ({ ...state, loading: false, success: action }),
      [Types.ACTION_THREAD_FAIL]: (state, { error }) => ({ ...state, loading: false, error }),
    },
  ),
  loadThread: requestOf('THREAD'),
  deleteThread: requestOf('DELETE_THREAD'),
  creatingMessage: requestOf('MESSAGE_NEW'),
});
