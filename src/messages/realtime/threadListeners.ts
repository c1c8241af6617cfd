/*
 * Builds the reactions to everything that one thread's channel can bring. A message comes in two
 * stages: first as the sender wrote it, which makes a live copy, and later as the site saved it,
 * which replaces that copy. At either stage a long message may come in pieces, which wait in the
 * store until the final one lets them be joined. The remaining events delete messages or the
 * thread, report failures and group actions, or change settings, and lead to refreshes or
 * removals.
 */
import { concat, defer, EMPTY } from 'rxjs';
import { userOnlineStatusUpdate } from '@/members/users/actions';
import type { Action } from '@/store/action';
import type { StoreAccess } from '@/store/effects';
import type { IoOptions, RootState } from '@/store/state';
import { threadRequested } from '../actions';
import { getUserOnlineStatus } from '../presence/selectors';
import { getMessageById } from '../selectors';
import { participantOf } from '../threads';
import * as actions from './actions';
import { getPusherSettingsFetchObservable } from './connection';
import type { Payload } from './events';
import type { Reaction, Reactions } from './listen';
import { asHeard, readLiveMessage, readSavedMessage } from './liveMessage';
import { isPiece, joinPieces } from './pieces';
import {
  getThreadDeleteActionObservable,
  groupActionObservable,
  leavings,
  messagesAndCurrentThreadRefreshObservable,
  namesUser,
  onceGone,
  roleChanges,
} from './reactions';
import { getAfterAjaxChunksById, getBeforeAjaxChunksById, getCurrentUsersThreadIdByHash } from './selectors';
import { threadStreams } from './streams';

/**
 * Emits only on a change: someone already known to be online, or an id of 0, gives no action.
 */
const markOnline = (state: RootState, id: number) =>
  id && !getUserOnlineStatus(state, id) ? [userOnlineStatusUpdate(id)] : [];

/** What follows from the events on one thread's channel. */
export function threadReactions(threadId: number, store: StoreAccess, io: IoOptions): Reactions<number> {
  // Whoever may write on this channel must not reach into other threads with it.
  const isOfThread = (payload?: Payload): payload is Payload => Number(payload?.thread_id) === threadId;

  // Looked up at each event, since the thread may be loaded, changed or removed while the
  // listeners run.
  const threadIn = (state: RootState) => getMessageById(state)(threadId);
  // Gives the participant with that id. The reactions drop typing signals and messages when there
  // is none.
  const speakerIn = (state: RootState, id: unknown) => participantOf(threadIn(state), id, state.user.userObject?.id);
  /** As long as none is open, a message is shown only once the site has saved it. */
  const showsUnsaved = ({ thread }: RootState) => thread.currentId !== null;

  // Start and end differ only in the action they create. Either one also shows that the person is
  // online.
  const typing =
    (create: typeof actions.threadMessageTypingStarted | typeof actions.threadMessageTypingEnded): Reaction =>
    (payload, state) => {
      const user = speakerIn(state, payload.user_id);
      if (!isOfThread(payload) || !user) return EMPTY;
      return [create(threadId, user, false, Date.now()), ...markOnline(state, user.user_id)];
    };

  // The payload is undefined when the pieces couldn't be joined, and then nothing follows. The
  // pieceId travels with the message so that the reducer can clear its pieces.
  const arrived = (payload: Payload | undefined, state: RootState, pieceId?: number): Action[] => {
    const thread = threadIn(state);
    const sender = speakerIn(state, payload?.sender_id);
    if (!isOfThread(payload) || !thread || !sender) return [];
    const message = asHeard(readLiveMessage(payload), true);
    // The last message loaded so far, after which the copy takes its place. A thread without
    // messages gives undefined.
    const after = thread.messages?.at(-1)?.id;
    // Typing ends before the message appears, so the sender isn't shown as still writing it. With
    // no thread open the message is left out, but the other two actions still follow.
    return [
      actions.threadMessageTypingEnded(threadId, sender, false),
      ...(showsUnsaved(state) ? [actions.threadLiveMessageReceived(threadId, { ...message, after }, pieceId)] : []),
      ...markOnline(state, sender.user_id),
    ];
  };

  // Needs no thread or sender from the store, only a payload that names this thread and can be
  // read as a saved message.
  const saved = (payload: Payload | undefined, pieceId?: number) => {
    const notice = isOfThread(payload) && readSavedMessage(payload);
    return notice ? [actions.threadLiveMessageAfterAjaxStage(notice, pieceId)] : [];
  };

  return [
    [[threadStreams.typingStartedObservable], typing(actions.threadMessageTypingStarted)],
    [[threadStreams.typingEndedObservable], typing(actions.threadMessageTypingEnded)],
    [
      [threadStreams.liveMessageObservable],
      (payload, state) => {
        if (!isPiece(payload)) return arrived(payload, state);
        const id = payload.message_chunk_id;
        // The final piece is never stored. It is joined at once with those that wait in the store
        // under the same id.
        if (payload.message_chunk_final)
          return arrived(joinPieces(payload, getBeforeAjaxChunksById(state, id)), state, id);
        // With no thread open the message wouldn't be shown before it is saved, so its pieces
        // aren't kept either.
        return showsUnsaved(state) ? [actions.pusherChunkedMessageBeforeAjax(payload)] : EMPTY;
      },
    ],
    [[threadStreams.liveMessageAfterAjaxObservable], (payload) => saved(payload)],
    [
      [threadStreams.liveMessageChunkedAfterAjaxObservable],
      (payload, state) => {
        if (!isPiece(payload)) return EMPTY;
        const id = payload.message_chunk_id;
        // Unlike the pieces before saving, these are kept whether or not a thread is open, as a
        // saved message counts in both cases.
        return payload.message_chunk_final
          ? saved(joinPieces(payload, getAfterAjaxChunksById(state, id)), id)
          : [actions.pusherChunkedMessageAfterAjax(payload)];
      },
    ],
    [
      [threadStreams.liveMessageAjaxFailObservable],
      (payload) =>
        isOfThread(payload)
          ? [actions.threadLiveMessageAjaxFailed(threadId, String(payload.hash), { sender_is_you: false })]
          : EMPTY,
    ],
    [
      [threadStreams.threadMessagesDeletedObservable],
      (payload) => (isOfThread(payload) ? [threadRequested(threadId)] : EMPTY),
    ],
    [
      [threadStreams.groupMessageActionObservable],
      (payload, state) => {
        // This payload names the thread by its hash, so isOfThread can't be used. An unknown hash
        // gives -1 and never equals the id of a subscribed thread.
        if (getCurrentUsersThreadIdByHash(state, String(payload.thread_id)) !== threadId) return EMPTY;
        const action = String(payload.action);
        // Reads the store when it is called and not when the event came, because the steps below
        // may change the state in between.
        const react = () => groupActionObservable(store.getState(), payload, io);
        // What others do, and any change of roles, needs no new settings and is handled at once.
        if (!namesUser(state, payload.sender_id) || roleChanges.includes(action)) return react();
        // When the member has left, the reaction is handed to onceGone instead of being run here.
        if (leavings.includes(action)) return onceGone(threadId, store, io, react);
        // Any other action of the member's own waits for new settings. defer is what makes it
        // wait: called directly, react would read the store before the settings had reached it.
        return concat(getPusherSettingsFetchObservable(state, io.getApi), defer(react));
      },
    ],
    [
      [threadStreams.threadDeletedObservable, threadStreams.groupThreadDeletedObservable],
      (payload) => getThreadDeleteActionObservable(payload, threadId, store, io),
    ],
    [
      [threadStreams.groupSettingForMessagingObservable],
      ({ thread_id }, state) =>
        messagesAndCurrentThreadRefreshObservable(state, 'settingUpdate', { threadIdHash: thread_id }),
    ],
  ];
}
