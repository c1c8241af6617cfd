/*
 * Turns the actions of a conversation into requests to the site, and the answers into actions for
 * the store. A request first announces that it is loading and ends in a success or a failure. The
 * effects feed one another: a thread that loadThread opens as unread, or a message that arrives in
 * view, leads to the request in actionThread that marks it as read. The state is read again once
 * an answer is there, because the member may have moved on in the meantime.
 */
import { concat, EMPTY, merge, of, type Observable } from 'rxjs';
import { catchError, exhaustMap, filter, groupBy, map, mergeMap } from 'rxjs/operators';
import { getUTCDateTime } from '@/lib/dates';
import { isSameId, type Id } from '@/lib/id';
import type { NavigationService, ParamsOf } from '@/navigation';
import { isOfType, type Action } from '@/store/action';
import { ActionTypes as Types } from '@/store/actionTypes';
import { answerTo } from '@/store/answers';
import { asObservable, createRequestEpic, ofType, untilPersonChanges, untilRepeated, type Epic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import type { RootState } from '@/store/state';
import * as actions from '../actions';
import { goesLive, isSentLive } from '../realtime/manager';
import { anyTimeWithin } from '../realtime/reactions';
import { isLiveMessagingOn } from '../realtime/selectors';
import { getMessageById } from '../selectors';
import { CONVERSATION_ROUTE, isEmptied, recipientsOf, withNewestPage, withNews } from '../threads';
import type { SendParams, ThreadAction } from '../types';
import { isSeen, leaveIfOnScreen } from './onScreen';
import { findSent, keepUnsent } from './unanswered';

/**
 * Belongs on the stream of a single request. On the stream of all actions, the first error would
 * end the effect for good; here it becomes one failure action.
 */
const orFailure = (failure: (message: string) => Action) =>
  catchError<Action, Observable<Action>>((error: unknown) => of(errorToAction(error, failure)));

/** The member may have left the screen meanwhile, or be writing to somebody else. */
function isStillWanted(recipientId: Id, navigationService: NavigationService) {
  // Without a current route the answer is yes: the fallback has the conversation's name and no
  // params. A screen for a new message must also have this recipient among its initial users.
  const { name, params } = navigationService.getCurrentRoute() ?? { name: CONVERSATION_ROUTE };
  const { isNewMessage, initialUsers = [] } = (params ?? {}) as ParamsOf<'MessagesCreatePostScreen'>;
  return name === CONVERSATION_ROUTE && (!isNewMessage || initialUsers.some(({ id }) => isSameId(id, recipientId)));
}

/**
 * Loads a thread by its own id, or looks it up by a recipient whose thread isn't known yet.
 * mergeMap lets requests for different threads run side by side; a later refresh of the same one
 * replaces what is under way.
 */
const loadThread: Epic = (action$, { getState }, io) =>
  action$.pipe(
    ofType(Types.THREAD_REQUESTED),
    mergeMap(({ id, by, refresh }) => {
      const {
        config,
        thread: { currentMessages },
      } = getState();
      const api = io.getApi(config);
      const isLookup = by === 'recipientId';
      const threadId = isLookup ? undefined : id;
      // A refresh starts again from the newest page, so the messages held so far don't count
      // towards the total below.
      const held = refresh ? 0 : currentMessages.data.size;
      const cached = () => getMessageById(getState())(threadId);
      // The record as it was before the request. cached() reads it again at the answer, and
      // withNews gets both beside the site's version.
      const known = cached();
      const request = isLookup
        ? api.searchThread(id)
        : api.fetchThread(id, refresh ? undefined : { before: currentMessages.lastLoadedTimestamp });

      const answer$ = asObservable(request).pipe(
        mergeMap((thread): Action[] => {
          const { messages = [], messages_count, messages_per_page = 10, next_messages_timestamp = '' } = thread;
          // Either sign marks the oldest page: 20 held and 5 new make up a total of 25, or 7
          // messages come where a full page has 10. Without a page size from the site, 10 is
          // assumed.
          const isLast = messages_count === held + messages.length || messages.length < messages_per_page;
          const success = actions.threadSuccess(
            refresh ? withNews(thread, known, cached()) : thread,
            isLast,
            next_messages_timestamp,
            refresh,
            isSentLive(getState(), thread.id),
          );
          // The phone was told of nothing new, or has told the site meanwhile that it is read.
          const isNews = refresh && cached() && !Number(cached()?.unread_count) && Number(thread.unread_count) > 0;
          // The action with the value 0 goes back through actionThread, which tells the site that
          // the thread is read.
          if (isNews && isSeen(getState(), id, io.navigationService))
            return [success, actions.actionThreadRequested(id, 'unread', 0)];
          // A lookup sets the current thread to null when it begins. If that has changed, or the
          // member has turned to somebody else, the answer is stored without opening the thread.
          // When it does open, the thread is set before its messages arrive.
          const opens = isLookup && isStillWanted(id, io.navigationService) && getState().thread.currentId === null;
          return opens ? [actions.messagesSetThread(thread.id, Number(thread.unread_count) > 0), success] : [success];
        }),
        orFailure((message) => actions.threadFail(message, threadId)),
      );
      const output$ = concat(
        [actions.threadLoading(refresh, threadId)],
        isLookup ? [actions.messagesSetThread(null)] : [],
        answer$,
      );
      // An older page that came after a refresh would leave a gap.
      return untilRepeated(
        untilPersonChanges(output$, action$),
        action$,
        Types.THREAD_REQUESTED,
        (later) => later.refresh && later.by === by && (isLookup || isSameId(later.id, id)),
      );
    }),
  );

/** A push message, or a lost connection that is back, reloads only the list of threads. */
const refreshThreadIfBehind: Epic = (action$, { getState }, { navigationService }) =>
  action$.pipe(
    ofType(Types.MESSAGES_FETCH_SUCCESS),
    mergeMap(({ response }): Action[] => {
      const state = getState();
      const { currentId, currentMessages } = state.thread;
      const thread = response.entities.messages?.[String(currentId)];
      const held = currentMessages.data;
      // Nothing to compare if the answer lacks the current thread or its messages, or if no page
      // is loaded yet; in that last case loadThread brings the first one.
      if (!thread?.messages?.length || held.isEmpty()) return [];
      const current = withNewestPage(held.toArray(), thread.messages);
      // Messages are compared by identity. The same length with the same objects in the same
      // places means no news, and no action goes out.
      if (current.length === held.size && current.every((message, at) => message === held.get(at))) return [];
      const isRead = Number(thread.unread_count) > 0 && isSeen(state, thread.id, navigationService);
      return [
        actions.messagesShowNewer(thread),
        ...(isRead ? [actions.actionThreadRequested(thread.id, 'unread', 0)] : []),
      ];
    }),
  );

/**
 * After two loaded pages the next is the third; a refresh begins again at 1.
 */
const nextPage = ({ thread }: RootState, refresh?: boolean) =>
  refresh ? 1 : thread.currentRecipients.lastLoadedPage + 1;

const loadThreadRecipients = createRequestEpic({
  ofType: Types.THREAD_RECIPIENTS_REQUESTED,
  // A refresh passes even while a page is loading, and the request under way then gives way to it.
  // Any other request needs an idle list that has further pages.
  trigger: ({ refresh }, { thread: { currentRecipients: list } }) =>
    refresh || (list.loadingState === 'idle' && !list.isLastPage),
  loadingActionBuilder: ({ refresh, threadId }) => actions.threadRecipientsLoading(refresh, threadId),
  requestPromiseBuilder: ({ threadId, refresh, filter }, state, api) => {
    const page = nextPage(state, refresh);
    return api.fetchThread(threadId, { recipients_pagination: true, recipients_page: page }).then((thread) => {
      // The last page is known by its number or by being shorter than a full one. If the site
      // gives no page size, the comparison is with Infinity, so the page counts as the last.
      const isLastPage =
        page === thread.recipients_total_pages ||
        recipientsOf(thread).length < (thread.recipients_per_page ?? Infinity);
      return actions.threadRecipientsSuccess(thread, isLastPage, page, refresh, filter);
    });
  },
  // The success action is already made along with the request, where the page number is known, so
  // it only passes through here.
  successActionBuilder: (_action, success) => success,
  errorActionBuilder: (error) => errorToAction(error, actions.threadRecipientsFailure),
  afterModifications: (output$, action$) =>
    untilRepeated(output$, action$, Types.THREAD_RECIPIENTS_REQUESTED, ({ refresh }) => Boolean(refresh)),
});

/**
 * Builds what is sent to the site. after, by which the list places the member's own message, is
 * taken out and stays on the phone.
 */
function bodyOf(
  { medias, videos, files, gif, recipients, after: _own, ...params }: SendParams,
  { user }: RootState,
  liveHash?: number,
) {
  // A message to an existing thread goes by its id and leaves the recipients out; a group message
  // leaves out the sender. params come after the live fields, so a field of the same name in them
  // wins.
  const fields = {
    ...(liveHash && { send_at: getUTCDateTime(liveHash), hash: String(liveHash) }),
    ...params,
    recipients: params.id && !params.group_id ? undefined : recipients,
    bp_documents: files?.map(({ id }) => id),
    bp_media_ids: medias?.map(({ upload_id }) => upload_id),
    bp_videos: videos?.map(({ upload_id }) => upload_id),
    media_gif: gif,
    sender_id: params.group_id ? undefined : user.userObject?.id,
  };
  // Drops undefined, null and empty lists, so a message without files has no bp_documents at all.
  // 0, false and an empty text stay.
  return Object.fromEntries(
    Object.entries(fields).filter(([, value]) => (Array.isArray(value) ? value.length > 0 : (value ?? null) !== null)),
  );
}

/**
 * Sends a message, as a private or a group one. The hash accompanies it from loading to success or
 * failure, so that each of these can be matched to the message it belongs to.
 */
const newMessage = createRequestEpic({
  ofType: Types.MESSAGE_NEW_REQUESTED,
  loadingActionBuilder: ({ hash, isNewMessage }) => actions.newMessageLoading(hash, isNewMessage),
  requestPromiseBuilder: (asked, state, api) => {
    const { params, hash, loading, isNewMessage } = asked;
    const isLive = goesLive(asked, state);
    const body = bodyOf(params, state, isLiveMessagingOn(state) ? hash : undefined);
    // A function, so that nothing is sent before it is called; a repeated attempt may not need it.
    const send = () =>
      params.group_id
        ? api.newGroupMessage(body).then(({ data }) => {
            // The error rejects the promise and so ends as newMessageFail, like a failed request.
            if (!Array.isArray(data)) throw new TypeError('The answer to a group message lists no threads.');
            return data[0];
          })
        : api.newMessage(body);
    // With loading set, an earlier attempt may have reached the site although its answer didn't
    // come. It is searched for first and sent only if it isn't found, or it could appear twice.
    const request = loading ? findSent(params, hash, state, api).then((thread) => thread ?? send().promise) : send();
    return request.then((thread) => actions.newMessageSuccess(thread, isNewMessage, isLive, hash));
  },
  successActionBuilder: (_action, success) => success,
  // params and hash go along with the failure, so that what a new attempt needs isn't lost.
  errorActionBuilder: (error, _state, { params, hash, isNewMessage }) =>
    errorToAction(error, (message) => actions.newMessageFail(message, params.id, hash, params, isNewMessage)),
  afterModifications: untilPersonChanges,
});

/** In milliseconds. */
const PAUSE_PER_READER = 25;

/** Besides what is asked for: a thread is read once it is opened, and so is a message that arrives before one's eyes. */
const actionThread: Epic = (action$, { getState }, { getApi, navigationService }) => {
  const send = (id: Id, action: ThreadAction, value = 1) => {
    const cached = () => getMessageById(getState())(id);
    const known = cached();
    const asked = getState();
    const answer$ = asObservable(getApi(asked.config).threadAction(id, action, value)).pipe(
      mergeMap((thread): Action[] => {
        const success = actions.actionThreadSuccess(withNews(thread, known, cached()), action, value);
        if (isEmptied(thread, action)) leaveIfOnScreen(getState(), id, navigationService);
        // After messages were deleted, the thread in view is loaded again, provided the answer
        // still names a message. A thread that has been emptied is left instead, if it is on the
        // screen.
        const reloads =
          action === 'delete_messages' && Number(thread.message_id) > 0 && isSameId(getState().thread.currentId, id);
        return [answerTo(asked, success), ...(reloads ? [actions.threadRequested(id)] : [])];
      }),
      orFailure(actions.actionThreadFail),
    );
    return untilPersonChanges(concat([actions.actionThreadLoading(id, action)], answer$), action$);
  };
  // Three kinds of action lead to a request: an explicit one, the opening of an unread thread, and
  // the answer to one's own message while live messaging is off.
  const asked$ = action$.pipe(
    mergeMap((action) => {
      if (isOfType(action, Types.ACTION_THREAD_REQUESTED) && action.action)
        return send(action.id, action.action, action.value);
      if (isOfType(action, Types.MESSAGE_SET_THREAD) && action.id && action.isUnread)
        return send(action.id, 'unread', 0);
      // The answer to one's own message may bring what others have written.
      if (isOfType(action, Types.MESSAGE_NEW_SUCCESS) && !action.isLiveMessagingEnabled) {
        const { id, unread_count } = action.response ?? {};
        if (id && Number(unread_count) > 0 && isSeen(getState(), id, navigationService)) return send(id, 'unread', 0);
      }
      // mergeMap needs a stream for each action; the empty one lets all others pass without
      // effect.
      return EMPTY;
    }),
  );
  // The answer also tells who wrote it. The more read along, the longer they take, so that they don't all ask at once.
  const arrivals$ = action$.pipe(
    ofType(Types.LIVE_MESSAGE_RECEIVED_AFTER_AJAX),
    filter(({ threadId }) => isSeen(getState(), threadId, navigationService)),
    groupBy(({ threadId }) => Number(threadId)),
    mergeMap((sameThread$) =>
      sameThread$.pipe(
        exhaustMap(({ threadId }) => {
          const { recipients_count: count = 0 } = getMessageById(getState())(threadId) ?? {};
          // 40 members give a limit of 1000 milliseconds, 400 or more the full 10 000, and a
          // thread that isn't in the store 0. While one wait runs, exhaustMap ignores further
          // arrivals in the same thread, since one request marks them all as read.
          const turn$ = anyTimeWithin(Math.min(count * PAUSE_PER_READER, 10_000));
          return untilPersonChanges(
            turn$.pipe(map(() => actions.actionThreadRequested(threadId, 'unread', 0))),
            action$,
          );
        }),
      ),
    ),
  );
  // arrivals$ only emits the request action. It comes back through action$, and asked$ sends it.
  return merge(asked$, arrivals$);
};

const deleteThread: Epic = (action$, { getState }, { getApi, navigationService }) =>
  action$.pipe(
    ofType(Types.DELETE_THREAD_REQUESTED),
    mergeMap(({ id }) => {
      const answer$ = asObservable(getApi(getState().config).deleteThread(id)).pipe(
        mergeMap(({ previous }): Action[] => {
          // The screen is left before the success action goes out, so it doesn't have to show a
          // thread that is gone.
          leaveIfOnScreen(getState(), id, navigationService);
          // If the site returns no earlier record, the bare id still tells which thread to remove.
          return [actions.deleteThreadSuccess(previous ?? { id }, previous)];
        }),
        orFailure(actions.deleteThreadFail),
      );
      return untilPersonChanges(concat([actions.deleteThreadLoading()], answer$), action$);
    }),
  );

export const threadEffects = {
  loadThread,
  refreshThreadIfBehind,
  loadThreadRecipients,
  newMessage,
  keepUnsent,
  actionThread,
  deleteThread,
};
