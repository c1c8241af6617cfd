/*
 * Sends the requests behind the merge, split and move forms and turns their outcome into store
 * actions. Opening a form loads the candidate topics; submitting it runs an epic built by
 * operationEpic, which makes the change, fetches the destination topic and passes it on with the
 * success action. The loading flags in the store act as locks, so a request gets through only
 * while its flag is clear. The success of a split or move then makes reloadSourceTopic fetch the
 * topic that lost the reply.
 */
import { filter, map, mergeMap } from 'rxjs/operators';
import type { CancelableRequest, SiteApiClient } from '@/api';
import type { ForumTopic } from '@/api/records';
import { makeAction, type Action, type ActionOf } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, ofType, unlessLeft, untilLogout, type Epic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import type { RootState } from '@/store/state';
import { singleTopicRequestObservable } from '../topic/effects';
import { getRepliesCache } from '../topic/selectors';
import { moderationActions as actions } from './actions';

/**
 * The three forms share the one topicDropdown slice, so leaving any of them has to end the wait
 * for candidates.
 */
const exits: string[] = [ActionTypes.TOPIC_MERGE_EXIT, ActionTypes.TOPIC_SPLIT_EXIT, ActionTypes.TOPIC_MOVE_EXIT];

const loadDropdownTopics = createRequestEpic({
  ofType: ActionTypes.DROPDOWN_TOPICS_REQUESTED,
  // A request made during loading is dropped, not queued, so whatever ends the wait must also
  // clear the flag.
  trigger: (_action, { topicDropdown }) => !topicDropdown.dropdownTopicsLoading,
  loadingActionBuilder: actions.dropdownTopicsLoading,
  requestPromiseBuilder: ({ topicId }, _state, api, token, appId, appVersion) =>
    api.getRelatedTopics(topicId, token, appId, appVersion),
  // The topic { id: 7, title: { rendered: 'Soil' } } becomes { ID: 7, post_title: 'Soil' }. One
  // without a title stays in the list with an empty name.
  successActionBuilder: (_action, topics) =>
    actions.dropdownTopicsSuccess(topics.map(({ id, title }) => ({ ID: id, post_title: title?.rendered ?? '' }))),
  errorActionBuilder: (error) => errorToAction(error, actions.dropdownTopicsError),
  // Else the next form, which may be another topic's, could not ask and would get these candidates.
  afterModifications: (output$, action$) =>
    untilLogout(
      unlessLeft(
        output$,
        action$,
        ({ type }) => exits.includes(type),
        () => actions.dropdownTopicsError(),
      ),
      action$,
    ),
});

interface Operation<Type extends string> {
  ofType: Type;
  isBusy: (state: RootState) => boolean;
  /** The site answers with the topic that holds the content now. */
  send: (
    action: ActionOf<Type>,
    api: SiteApiClient,
    token: string | undefined,
    ...app: [id: string, version: string]
  ) => CancelableRequest<ForumTopic>;
  loading: () => Action;
  /**
   * Gets the request action as well, since the answer alone doesn't tell which topic or reply the
   * operation started from.
   */
  success: (action: ActionOf<Type>, destination: ForumTopic) => Action;
  failure: (errorCode: string) => Action;
}

const operationEpic = <Type extends string>({ isBusy, send, loading, success, failure, ...rest }: Operation<Type>) =>
  createRequestEpic({
    ...rest,
    trigger: (_action, state) => !isBusy(state),
    loadingActionBuilder: loading,
    requestPromiseBuilder: (action, _state, api, token, appId, appVersion) => {
      // The operation is done even if its destination can't be fetched: a failure would invite doing it twice.
      const complete = (answer: ForumTopic) =>
        api.getTopic(answer.id, appId, appVersion, token).promise.catch(() => answer);
      // Only the fetch in `complete` has a fallback. When the operation itself is rejected,
      // `complete` is skipped and the error reaches errorActionBuilder.
      return send(action, api, token, appId, appVersion).then(complete);
    },
    successActionBuilder: success,
    errorActionBuilder: (error) => errorToAction(error, failure),
    afterModifications: untilLogout,
  });

/** A move has no start action, so one that the site never answers would block all later forms. It still runs on. */
const stopWaitingForMove: Epic = (action$, store) =>
  action$.pipe(
    ofType(ActionTypes.TOPIC_MOVE_EXIT),
    filter(() => store.getState().move.moveLoading),
    map(() => makeAction(ActionTypes.TOPIC_MOVE_LOADING_STOPPED)),
  );

/** Only the site knows how many replies and members are left in the topic that a reply was taken from. */
const reloadSourceTopic: Epic = (action$, store, io) =>
  action$.pipe(
    ofType(ActionTypes.TOPIC_SPLIT_SUCCESS, ActionTypes.TOPIC_MOVE_SUCCESS),
    mergeMap(({ sourceReplyId }) => {
      // Relies on the cached reply still naming its old topic as parent when the success action
      // gets here. A reply that isn't cached reloads nothing.
      const sourceId = getRepliesCache(store.getState()).get(String(sourceReplyId))?.parent;
      return sourceId ? untilLogout(singleTopicRequestObservable(store.getState, sourceId, io), action$) : [];
    }),
  );

/**
 * Merge, split and move each check the flag of their own slice, so a pending move doesn't hold up
 * a merge.
 */
export const moderationEpics = {
  loadDropdownTopics,
  stopWaitingForMove,
  reloadSourceTopic,
  doMergeEpic: operationEpic({
    ofType: ActionTypes.TOPIC_MERGE_REQUESTED,
    isBusy: ({ merge }) => merge.mergeLoading,
    send: ({ args }, api, token, ...app) => api.mergeTopic(token, args, ...app),
    loading: actions.mergeTopicLoading,
    success: ({ args }, destination) => actions.mergeTopicSuccess(args.topicId, destination),
    failure: actions.mergeTopicFailure,
  }),
  doSplitEpic: operationEpic({
    ofType: ActionTypes.TOPIC_SPLIT_REQUESTED,
    isBusy: ({ split }) => split.splitLoading,
    send: ({ args }, api, token, ...app) => api.splitReply(token, args, ...app),
    loading: actions.splitReplyLoading,
    // The reply's id goes along because reloadSourceTopic looks up the source topic by it.
    success: ({ args }, destination) => actions.splitReplySuccess(args.sourceReplyId, destination),
    failure: actions.splitReplyFailure,
  }),
  doMoveEpic: operationEpic({
    ofType: ActionTypes.TOPIC_MOVE_REQUESTED,
    isBusy: ({ move }) => move.moveLoading,
    send: ({ args }, api, token, ...app) => api.moveReply(token, args, ...app),
    loading: actions.moveReplyLoading,
    success: ({ args }, destination) => actions.moveReplySuccess(args.sourceReplyId, destination),
    failure: actions.moveReplyFailure,
  }),
};
