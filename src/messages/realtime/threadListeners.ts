import { concat, EMPTY } from 'rxjs';
import { isSameId } from '@/lib/id';
import { userOnlineStatusUpdate } from '@/members/users/actions';
import type { Action } from '@/store/action';
import type { StoreAccess } from '@/store/effects';
import type { IoOptions, RootState } from '@/store/state';
import { threadRequested } from '../actions';
import { getUserOnlineStatus } from '../presence/selectors';
import * as actions from './actions';
import { getPusherSettingsFetchObservable } from './connection';
import type { Payload } from './events';
import type { Reaction, Reactions } from './listen';
import { readLiveMessage, readSavedMessage, textOf } from './liveMessage';
import { isPiece, joinPieces } from './pieces';
import {
  getThreadDeleteActionObservable,
  groupActionObservable,
  namesUser,
  messagesAndCurrentThreadRefreshObservable,
  roleChanges,
} from './reactions';
import { getAfterAjaxChunksById, getBeforeAjaxChunksById, getCurrentUsersThreadIdByHash } from './selectors';
import { threadStreams } from './streams';

const markOnline = (state: RootState, id: number) =>
  id && !getUserOnlineStatus(state, id) ? [userOnlineStatusUpdate(id)] : [];

/** What follows from the events on one thread's channel. */
export function threadReactions(threadId: number, store: StoreAccess, io: IoOptions): Reactions<number> {
  // Whoever may write on this channel must not reach into other threads with it.
  const isOfThread = (payload?: Payload): payload is Payload => Number(payload?.thread_id) === threadId;

  const typing =
    (create: typeof actions.threadMessageTypingStarted | typeof actions.threadMessageTypingEnded): Reaction =>
    (payload, state) => {
      const user = { user_id: Number(payload.user_id), username: textOf(payload.username) };
      if (!isOfThread(payload) || isSameId(user.user_id, state.user.userObject?.id)) return EMPTY;
      return [create(threadId, user, false, Date.now()), ...markOnline(state, user.user_id)];
    };

  const arrived = (payload: Payload | undefined, state: RootState, pieceId?: number): Action[] => {
    if (!isOfThread(payload)) return [];
    const message = readLiveMessage(payload);
    const sender = { user_id: Number(message.sender_id), username: message.sender_name };
    return [
      actions.threadMessageTypingEnded(threadId, sender, false),
      ...(state.thread.currentId === null ? [] : [actions.threadLiveMessageReceived(threadId, message, pieceId)]),
      ...markOnline(state, sender.user_id),
    ];
  };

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
        if (payload.message_chunk_final)
          return arrived(joinPieces(payload, getBeforeAjaxChunksById(state, id)), state, id);
        return state.thread.currentId === null ? EMPTY : [actions.pusherChunkedMessageBeforeAjax(payload)];
      },
    ],
    [[threadStreams.liveMessageAfterAjaxObservable], (payload) => saved(payload)],
    [
      [threadStreams.liveMessageChunkedAfterAjaxObservable],
      (payload, state) => {
        if (!isPiece(payload)) return EMPTY;
        const id = payload.message_chunk_id;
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
        if (getCurrentUsersThreadIdByHash(state, String(payload.thread_id)) !== threadId) return EMPTY;
        const changesThreads = namesUser(state, payload.sender_id) && !roleChanges.includes(String(payload.action));
        return concat(
          changesThreads ? getPusherSettingsFetchObservable(state, io.getApi) : EMPTY,
          groupActionObservable(state, payload, io),
        );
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
