import { EMPTY, forkJoin, merge, of, type Observable } from 'rxjs';
import { catchError, filter, ignoreElements, map, mergeMap, tap } from 'rxjs/operators';
import type { SiteApiClient } from '@/api';
import type { ThreadMessage } from '@/api/records';
import { sanitizeHtml } from '@/content/html/sanitize';
import { isSameId, type Id } from '@/lib/id';
import { ActionTypes as Types } from '@/store/actionTypes';
import { asObservable, ofType, untilLogout, type Epic } from '@/store/effects';
import { currentSiteId } from '@/store/slices/sites';
import type { RootState } from '@/store/state';
import { messagesCountUpdateForLiveMessage } from '../actions';
import { getMessageById } from '../selectors';
import { threadLiveMessageAfterAjaxReceived, threadLiveMessageAjaxFailed, threadLiveMessageReceived } from './actions';
import { getPrivateThreadChannelName, type EventName } from './events';
import { constructLiveMessage, readLiveMessage } from './liveMessage';
import { getSubscribedChannel, isSentLive } from './manager';
import { inPieces } from './pieces';
import { refreshList } from './reactions';
import { getLiveMessagesByThreadId } from './selectors';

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
      return of(
        threadLiveMessageReceived(params.id, {
          ...readLiveMessage(message),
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
      if (!threadId || !getLiveMessagesByThreadId(getState(), threadId)?.has(String(hash))) return EMPTY;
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
 * Any participant can send what looks like the site's notice, so its text is sanitised. Where that takes something
 * away, such as an embedded player, the site is asked for the text that it saved.
 */
function textOf(
  { id, content = '' }: ThreadMessage,
  threadId: Id,
  api: SiteApiClient,
): Observable<Partial<ThreadMessage>> {
  const safe = sanitizeHtml(content);
  if (markupIn(safe) === markupIn(content)) return of({ content: safe });
  return asObservable(api.fetchThread(threadId)).pipe(
    map(({ messages }) => messages?.find((saved) => saved.id === id)?.message?.rendered),
    catchError(() => of(undefined)),
    map((saved) => ({ content: saved ?? safe })),
  );
}

const loadStagedLiveMessageAfterAjax: Epic = (action$, { getState }, io) =>
  action$.pipe(
    ofType(Types.LIVE_MESSAGE_RECEIVED_AFTER_AJAX_STAGE),
    mergeMap(({ payload }) => {
      const state = getState();
      const { thread_id: threadId, message } = payload;
      const thread = getMessageById(state)(threadId);
      if (!thread) return of(refreshList(state));

      const isOwn = isSameId(message.sender_id, state.user.userObject?.id);
      const counts = !isOwn && !thread.is_hidden && !isSameId(state.thread.currentId, threadId);
      const unread_count = Number(thread.unread_count ?? 0) + Number(counts);
      const badge = counts ? [messagesCountUpdateForLiveMessage(1, currentSiteId(state))] : [];
      const api = io.getApi(state.config);
      const complete$ = forkJoin([
        attachmentsOf(message, api).pipe(catchError(() => of({}))),
        textOf(message, threadId, api),
      ]).pipe(
        map(([attachments, text]) =>
          threadLiveMessageAfterAjaxReceived(threadId, {
            ...payload,
            message: { ...message, ...attachments, ...text, unread_count },
          }),
        ),
      );
      // The badge doesn't wait for a request.
      return untilLogout(merge(complete$, badge), action$);
    }),
  );

export const deliveryEffects = {
  triggerTypingEventOnThread,
  triggerLiveMessage,
  triggerLiveMessageAjaxFailed,
  loadStagedLiveMessageAfterAjax,
};
