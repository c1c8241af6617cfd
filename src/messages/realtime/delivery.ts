/*
 * Carries a thread's messages between the member's own requests, the thread's realtime channel and
 * the store. A requested send goes out on the channel and into the store as a live copy, marked by
 * its hash. The answer to that request, or a staged notice that the message was saved, later finds
 * the copy by this hash and puts the site's record in its place, or marks it as failed. State is
 * read anew at these steps, since the thread, the copy or the connection may have changed in
 * between.
 */
import { EMPTY, merge, of, type Observable } from 'rxjs';
import { catchError, exhaustMap, filter, ignoreElements, map, mergeMap, take, tap } from 'rxjs/operators';
import type { SiteApiClient } from '@/api';
import type { MessageThread, ThreadMessage } from '@/api/records';
import { isSameId, type Id } from '@/lib/id';
import type { Action } from '@/store/action';
import { ActionTypes as Types } from '@/store/actionTypes';
import { asObservable, ofType, untilLogout, type Epic } from '@/store/effects';
import { currentSiteId } from '@/store/slices/sites';
import type { RootState } from '@/store/state';
import { messagesCountUpdateForLiveMessage, threadRequested } from '../actions';
import { getMessageById, isSearched } from '../selectors';
import { isSeen } from '../thread/onScreen';
import { isOneToOne } from '../threads';
import type { LiveMessageAfterAjax } from '../types';
import { threadLiveMessageAfterAjaxReceived, threadLiveMessageAjaxFailed, threadLiveMessageReceived } from './actions';
import { getPrivateThreadChannelName, type EventName } from './events';
import { asHeard, asLive, constructLiveMessage, findSaved, readLiveMessage } from './liveMessage';
import { getSubscribedChannel, goesLive, isSentLive } from './manager';
import { inPieces } from './pieces';
import { anyTimeWithin, refreshList } from './reactions';
import { getLiveMessagesByThreadId, getOwnCopy, isUnderWay } from './selectors';

/**
 * Sends only where the channel is confirmed already. Without that check, getSubscribedChannel
 * would build a client and subscribe the channel just to say something. What can't be sent now is
 * dropped, not queued.
 */
const say = (state: RootState, threadId: Id, event: EventName, data: unknown) => {
  if (isSentLive(state, threadId))
    getSubscribedChannel(getPrivateThreadChannelName(threadId), state)?.trigger(event, data);
};

/**
 * Typing of others passes through the same action types, so only the member's own goes to the
 * channel. Nothing is emitted: an action handed back to the store would match ofType again.
 */
const triggerTypingEventOnThread: Epic = (action$, { getState }) =>
  action$.pipe(
    ofType(Types.TYPING_STARTED_ON_THREAD, Types.TYPING_ENDED_ON_THREAD),
    filter(({ isCurrentUser }) => isCurrentUser),
    tap(({ type, threadId, user }) =>
      say(
        getState(),
        threadId,
        type === Types.TYPING_STARTED_ON_THREAD ? 'EVENT_MESSAGE_TYPING_STARTED' : 'EVENT_MESSAGE_TYPING_ENDED',
        user,
      ),
    ),
    ignoreElements(),
  );

/** Shows a reply to all participants, its sender among them, while the site is still saving it. */
const triggerLiveMessage: Epic = (action$, { getState }) =>
  action$.pipe(
    ofType(Types.MESSAGE_NEW_REQUESTED),
    mergeMap((request) => {
      const state = getState();
      const { params, hash, loading } = request;
      // A message without a thread id has no channel yet. The decision of goesLive is kept for
      // this very request object, so pass the object itself, not a copy of it.
      if (!params.id || !goesLive(request, state)) return EMPTY;
      const message = constructLiveMessage(hash, loading, params, state);
      // The pieces must go in order, as the final one makes the receiver join them. A record of
      // 20,000 bytes in plain ASCII becomes three pieces of 8000, 8000 and 4000 characters.
      for (const piece of inPieces(message)) say(state, params.id, 'EVENT_SEND_MESSAGE', piece);
      const { sender_name, sender_avatar } = message;
      // The name and picture are added by hand because readLiveMessage leaves them out. In
      // findSaved, only messages with an id above `after` can match, and none can without it. A
      // second try under the same hash keeps the first mark: if the thread ended at 120 then and
      // at 125 now, a record saved as 123 is still found.
      return of(
        threadLiveMessageReceived(params.id, {
          ...readLiveMessage(message),
          sender_name,
          sender_avatar,
          after:
            getOwnCopy(state, params.id, hash)?.after ??
            params.after ??
            getMessageById(state)(params.id)?.messages?.at(-1)?.id,
          params,
          loading,
          sending: true,
          sender_is_you: true,
        }),
      );
    }),
  );

/** The sender's copy is marked even when the channel is lost, which is when most sends fail. */
const triggerLiveMessageAjaxFailed: Epic = (action$, { getState }) =>
  action$.pipe(
    ofType(Types.MESSAGE_NEW_FAIL),
    mergeMap(({ threadId, hash, params }) => {
      if (!threadId || !getOwnCopy(getState(), threadId, hash)) return EMPTY;
      // Copies are kept under the hash as text. The channel gets the failure without
      // sender_is_you, which holds for this member alone.
      const failure = { thread_id: threadId, hash: String(hash) };
      say(getState(), threadId, 'EVENT_SEND_MESSAGE_AJAX_FAILED', failure);
      return of(threadLiveMessageAjaxFailed(threadId, failure.hash, { ...failure, sender_is_you: true }, params));
    }),
  );

/** The notice names attachments only by id. Where their records can't be had, what it says of them is shown. */
function attachmentsOf(
  { media, video, document }: ThreadMessage,
  api: SiteApiClient,
): Observable<Partial<ThreadMessage>> {
  const query = (items: { id: number }[]) => ({ include: items.map(({ id }) => id), order: 'asc' });
  // One request at most is made, for the first kind that has items. The other kinds stay as the
  // notice has them, since only the returned field is replaced.
  if (media?.length) return asObservable(api.getPhotos(query(media))).pipe(map(({ data }) => ({ media: data })));
  if (video?.length) return asObservable(api.getVideos(query(video))).pipe(map(({ data }) => ({ video: data })));
  if (document?.length)
    return asObservable(api.fetchDocumentsFull(query(document))).pipe(map(({ data }) => ({ document: data })));
  // One empty value, not EMPTY: show emits the message once for each value it gets here, so
  // without one it would never appear.
  return of({});
}

const loadStagedLiveMessageAfterAjax: Epic = (action$, { getState }, io) => {
  const isReader = ({ sender_id }: ThreadMessage) => isSameId(sender_id, getState().user.userObject?.id);

  const show = (payload: LiveMessageAfterAjax, message: ThreadMessage, more$: Observable<Partial<ThreadMessage>>) => {
    const state = getState();
    const { thread_id: threadId } = payload;
    const thread = getMessageById(state)(threadId);
    const isOwn = isReader(payload.message);
    // With 2 unread, a message from someone else in a listed thread that isn't on screen gives 3
    // and raises the badge by one. The member's own message, or one that is seen, leaves 2. The
    // count is fixed here, before attachments are awaited.
    const counts = !isOwn && !thread?.is_hidden && !isSeen(state, threadId, io.navigationService);
    const unread_count = Number(thread?.unread_count ?? 0) + Number(counts);
    return merge(
      more$.pipe(
        map((more) =>
          threadLiveMessageAfterAjaxReceived(
            threadId,
            { ...payload, message: { ...message, ...more, unread_count } },
            isSearched(state) ? undefined : thread?.is_hidden ? 'archive' : 'all',
          ),
        ),
      ),
      // The badge doesn't wait for a request.
      counts ? [messagesCountUpdateForLiveMessage(1, currentSiteId(state))] : [],
    );
  };

  /** Only a conversation that is open asks the site for anything, and among many participants not for each message. */
  const complete = (payload: LiveMessageAfterAjax, thread: MessageThread, isFromSite: boolean): Observable<Action> => {
    const state = getState();
    const { thread_id: threadId, hash, message } = payload;
    const own = getOwnCopy(state, threadId, hash);
    const copy = getLiveMessagesByThreadId(state, threadId)?.get(hash);
    // A message that is listed and has no live copy was dealt with before, and would be counted
    // twice. Where a copy remains, the notice goes on, because the copy still has to be replaced.
    if (!copy && thread.messages?.some(({ id }) => id === message.id)) return EMPTY;
    const isOpen = isSameId(state.thread.currentId, threadId);
    const api = io.getApi(state.config);
    // For the member's own message the notice is only a hint: the thread is fetched, and the copy
    // stays untouched if no record in it matches.
    if (own)
      return asObservable(api.fetchThread(threadId)).pipe(
        mergeMap(({ messages }) => {
          // What the member wrote is theirs until the site has that very message.
          const saved = findSaved(messages, own);
          return saved ? show(payload, asLive(saved), of({})) : EMPTY;
        }),
        catchError(() => of(refreshList(getState()))),
      );
    // Recipients are keyed by id as text. A sender who isn't among them loses name and id in
    // asHeard.
    const heard = isFromSite ? message : asHeard(message, Boolean(thread.recipients?.[String(message.sender_id)]));
    const shown = copy && { media: copy.media, video: copy.video, document: copy.document };
    // In a group, or a conversation that isn't open, the attachments of the live copy stand in for
    // those of the notice. Without a copy, the spread of undefined is empty and the notice's own
    // remain.
    const attachments$ = isOpen && isOneToOne(thread) ? attachmentsOf(message, api) : of({ ...shown });
    return show(payload, heard, attachments$.pipe(catchError(() => of({}))));
  };

  /** The site's answer to the member's own request says more than a notice, unless it is lost. */
  const lostAnswerTo = ({ thread_id, hash }: LiveMessageAfterAjax): Observable<unknown> =>
    isUnderWay(getOwnCopy(getState(), thread_id, hash))
      ? action$.pipe(
          ofType(Types.MESSAGE_NEW_SUCCESS, Types.MESSAGE_NEW_FAIL),
          filter((answer) => String(answer.hash) === hash),
          take(1),
          filter(({ type }) => type === Types.MESSAGE_NEW_FAIL),
        )
      : of(undefined);

  const staged$ = action$.pipe(ofType(Types.LIVE_MESSAGE_RECEIVED_AFTER_AJAX_STAGE));
  const threadOf = ({ thread_id }: LiveMessageAfterAjax) => getMessageById(getState())(thread_id);
  // The thread is looked up after lostAnswerTo has let the notice through, and an unknown one
  // yields nothing in the first stream. The second covers those: exhaustMap ignores further
  // notices while a refresh is pending, so a burst of ten causes one.
  return merge(
    staged$.pipe(
      mergeMap(({ payload, clearMessageChunkId }) =>
        untilLogout(
          lostAnswerTo(payload).pipe(
            mergeMap(() => [threadOf(payload) ?? []].flat()),
            // The service lets no phone send the event that brings pieces.
            mergeMap((thread) => complete(payload, thread, clearMessageChunkId !== undefined)),
          ),
          action$,
        ),
      ),
    ),
    // Groups have threads that were never listed here.
    staged$.pipe(
      filter(({ payload }) => !threadOf(payload)),
      exhaustMap(() => untilLogout(anyTimeWithin(10_000).pipe(map(() => refreshList(getState()))), action$)),
    ),
  );
};

/** Puts the site's record in the place of the member's own live message. */
const completeOwnMessage: Epic = (action$, { getState }) =>
  action$.pipe(
    ofType(Types.MESSAGE_NEW_SUCCESS),
    mergeMap(({ response, hash }) => {
      const sent = response && getOwnCopy(getState(), response.id, hash);
      if (!sent) return EMPTY;
      const { id, messages, unread_count } = response;
      // The text may differ from what was sent, and then findSaved has no match. The last message
      // by the same sender is taken instead, and if there is none either, the whole thread is
      // requested.
      const saved =
        findSaved(messages, sent) ?? messages?.findLast(({ sender_id }) => isSameId(sender_id, sent.sender_id));
      if (!saved) return of(threadRequested(id));
      const message = { ...asLive(saved), unread_count };
      return of(threadLiveMessageAfterAjaxReceived(id, { thread_id: id, hash: sent.hash, message }));
    }),
  );

/**
 * The last two depend on each other: loadStagedLiveMessageAfterAjax stays silent when a pending
 * request succeeds, because completeOwnMessage then settles the copy.
 */
export const deliveryEffects = {
  triggerTypingEventOnThread,
  triggerLiveMessage,
  triggerLiveMessageAjaxFailed,
  loadStagedLiveMessageAfterAjax,
  completeOwnMessage,
};
