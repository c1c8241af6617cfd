import { EMPTY, merge, of, type Observable } from 'rxjs';
import { catchError, filter, ignoreElements, map, mergeMap, take, tap } from 'rxjs/operators';
import type { SiteApiClient } from '@/api';
import type { MessageThread, ThreadMessage } from '@/api/records';
import { sanitizeHtml } from '@/content/html/sanitize';
import { isSameId, type Id } from '@/lib/id';
import type { Action } from '@/store/action';
import { ActionTypes as Types } from '@/store/actionTypes';
import { asObservable, ofType, untilLogout, type Epic } from '@/store/effects';
import { currentSiteId } from '@/store/slices/sites';
import type { RootState } from '@/store/state';
import { messagesCountUpdateForLiveMessage, threadRequested } from '../actions';
import { getMessageById } from '../selectors';
import { isSeen } from '../thread/onScreen';
import { isOneToOne, participantOf } from '../threads';
import type { LiveMessageAfterAjax } from '../types';
import { threadLiveMessageAfterAjaxReceived, threadLiveMessageAjaxFailed, threadLiveMessageReceived } from './actions';
import { getPrivateThreadChannelName, type EventName } from './events';
import { asLive, constructLiveMessage, findSaved, readLiveMessage } from './liveMessage';
import { getSubscribedChannel, isSentLive } from './manager';
import { inPieces } from './pieces';
import { refreshList } from './reactions';
import { getLiveMessagesByThreadId, getOwnCopy, isUnderWay } from './selectors';

const say = (state: RootState, threadId: Id, event: EventName, data: unknown) => {
  if (isSentLive(state, threadId))
    getSubscribedChannel(getPrivateThreadChannelName(threadId), state)?.trigger(event, data);
};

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
    mergeMap(({ params, hash, loading }) => {
      const state = getState();
      if (!params.id || !isSentLive(state, params.id)) return EMPTY;
      const message = constructLiveMessage(hash, loading, params, state);
      for (const piece of inPieces(message)) say(state, params.id, 'EVENT_SEND_MESSAGE', piece);
      const { sender_name, sender_avatar } = message;
      return of(
        threadLiveMessageReceived(params.id, {
          ...readLiveMessage(message),
          sender_name,
          sender_avatar,
          after: getOwnCopy(state, params.id, hash)?.after ?? getMessageById(state)(params.id)?.messages?.at(-1)?.id,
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
  if (media?.length) return asObservable(api.getPhotos(query(media))).pipe(map(({ data }) => ({ media: data })));
  if (video?.length) return asObservable(api.getVideos(query(video))).pipe(map(({ data }) => ({ video: data })));
  if (document?.length)
    return asObservable(api.fetchDocumentsFull(query(document))).pipe(map(({ data }) => ({ document: data })));
  return of({});
}

const markupIn = (html: string) => html.match(/<\w|\sstyle=/g)?.length;

/**
 * Any participant can send what looks like the site's notice. It is believed only where it says what that participant
 * could have written anyway: in a conversation of two, as the other one, and without an embedded player or the like.
 */
function readBelievable(message: ThreadMessage, thread: MessageThread, userId?: Id): ThreadMessage | undefined {
  const { content = '', group_text } = message;
  const safe = sanitizeHtml(content);
  const isByOther = isOneToOne(thread) && participantOf(thread, message.sender_id, userId) && !group_text;
  return isByOther && markupIn(safe) === markupIn(content) ? { ...message, content: safe } : undefined;
}

const loadStagedLiveMessageAfterAjax: Epic = (action$, { getState }, io) => {
  const show = (payload: LiveMessageAfterAjax, message: ThreadMessage, more$: Observable<Partial<ThreadMessage>>) => {
    const state = getState();
    const { thread_id: threadId } = payload;
    const thread = getMessageById(state)(threadId);
    const isOwn = isSameId(message.sender_id, state.user.userObject?.id);
    const counts = !isOwn && !thread?.is_hidden && !isSeen(state, threadId, io.navigationService);
    const unread_count = Number(thread?.unread_count ?? 0) + Number(counts);
    return merge(
      more$.pipe(
        map((more) =>
          threadLiveMessageAfterAjaxReceived(threadId, { ...payload, message: { ...message, ...more, unread_count } }),
        ),
      ),
      // The badge doesn't wait for a request.
      counts ? [messagesCountUpdateForLiveMessage(1, currentSiteId(state))] : [],
    );
  };

  const complete = (payload: LiveMessageAfterAjax): Observable<Action> => {
    const state = getState();
    const { thread_id: threadId, hash, message } = payload;
    const thread = getMessageById(state)(threadId);
    if (!thread) return of(refreshList(state));
    const own = getOwnCopy(state, threadId, hash);
    const isShownLive = getLiveMessagesByThreadId(state, threadId)?.has(hash);
    if (!isShownLive && thread.messages?.some(({ id }) => id === message.id)) return EMPTY;
    const api = io.getApi(state.config);
    const believable = own ? undefined : readBelievable(message, thread, state.user.userObject?.id);
    if (believable) return show(payload, believable, attachmentsOf(message, api).pipe(catchError(() => of({}))));
    return asObservable(api.fetchThread(threadId)).pipe(
      mergeMap(({ messages }) => {
        // What the member wrote is theirs until the site has that very message.
        const saved = own ? findSaved(messages, own) : messages?.find(({ id }) => id === message.id);
        return saved ? show(payload, asLive(saved), of({})) : EMPTY;
      }),
      catchError(() => of(refreshList(getState()))),
    );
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

  return action$.pipe(
    ofType(Types.LIVE_MESSAGE_RECEIVED_AFTER_AJAX_STAGE),
    mergeMap(({ payload }) => untilLogout(lostAnswerTo(payload).pipe(mergeMap(() => complete(payload))), action$)),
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
      const saved =
        findSaved(messages, sent) ?? messages?.findLast(({ sender_id }) => isSameId(sender_id, sent.sender_id));
      if (!saved) return of(threadRequested(id));
      const message = { ...asLive(saved), unread_count };
      return of(threadLiveMessageAfterAjaxReceived(id, { thread_id: id, hash: sent.hash, message }));
    }),
  );

export const deliveryEffects = {
  triggerTypingEventOnThread,
  triggerLiveMessage,
  triggerLiveMessageAjaxFailed,
  loadStagedLiveMessageAfterAjax,
  completeOwnMessage,
};
