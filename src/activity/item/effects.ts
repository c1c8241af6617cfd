/*
 * Turns actions about one post or comment into API calls, and the answers back into actions. An
 * entry hands `createRequestEpic` builders for the loading action, the request, the success and
 * the failure, while `afterModifications` sets what ends a running request and `queue` gives a key
 * to requests that wait for one another. Rejected calls go through `errorToAction`; deleting and
 * replying can also turn an answer that did arrive into a failure. Two streams start further work:
 * a fetched post asks for its comments, and a new post has its links looked up.
 */
import { concat, merge, of, type Observable } from 'rxjs';
import { endWith, map, mergeMap } from 'rxjs/operators';
import { isGone } from '@/api';
import type { Activity, ActivityDeletion } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { t } from '@/i18n';
import { isSameId, type Id } from '@/lib/id';
import { isOfType, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, ofType, untilLogout, untilRepeated, type Epic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { activityActions as actions } from '../actions';
import { getActivityById } from '../cache/selectors';
import { lookUpActivityLinks } from '../feed/effects';
import { toActivityPostParams, toActivityUpdateParams } from '../queries';

type Stream = Observable<Action>;
type OnItem = Action & { id?: Id; activity?: { id: Id } };

/**
 * Both shapes of action lead to the same id: `{ id: 5 }` and `{ activity: { id: 5 } }` give 5. An
 * action with neither gives undefined.
 */
const itemOf = ({ id, activity }: OnItem) => id ?? activity?.id;

/** Requests on different items finish side by side; on the same item the later one counts. */
const latestPerItem = (output$: Stream, action$: Stream, _: unknown, action: OnItem) =>
  untilRepeated(output$, action$, action.type, (later) => isSameId(itemOf(later), itemOf(action)));

const fetchActivity = createRequestEpic({
  ofType: ActionTypes.ACTIVITY_FETCH_REQUEST,
  loadingActionBuilder: ({ activity }) => actions.activityFetchLoading(activity),
  requestPromiseBuilder: ({ activity }, _, api) =>
    api.fetchActivityFull(activity.id, { _embed: true, context: 'edit' }),
  successActionBuilder: (_, { data }) => actions.activityFetchRequestSuccess(data),
  // `errorToAction` supplies just the text, so the closure adds the activity that the failure
  // belongs to.
  errorActionBuilder: (error, _, { activity }) =>
    errorToAction(error, (text) => actions.activityFetchFailure(text, activity)),
  // `endWith` puts the request for comments after the last action of the fetch, so the comments
  // are asked for when the fetch has run its course. It is attached inside `latestPerItem`, which
  // makes it part of what a later fetch of the same post replaces.
  afterModifications: (output$, action$, store, action) =>
    latestPerItem(output$.pipe(endWith(actions.activityCommentRequest(action.activity))), action$, store, action),
});

const fetchActivityComments = createRequestEpic({
  ofType: ActionTypes.ACTIVITY_COMMENT_REQUEST,
  loadingActionBuilder: ({ activity }) => actions.activityCommentLoading(activity),
  requestPromiseBuilder: ({ activity, last_comment_timestamp, last_comment_id }, _, api) =>
    api.fetchActivityComments(activity.id, last_comment_timestamp, last_comment_id),
  // An answer without data counts as a success with no comments: the empty object stands in, so
  // the action never carries null or undefined there.
  successActionBuilder: ({ activity }, { data }) => actions.activityCommentRequestSuccess(activity, data ?? {}),
  errorActionBuilder: (error, _, { activity }) =>
    errorToAction(error, (text) => actions.activityCommentFetchFailure(text, activity)),
  afterModifications: untilLogout,
});

const newActivity = createRequestEpic({
  ofType: ActionTypes.ACTIVITY_NEW_REQUESTED,
  loadingActionBuilder: actions.newActivityLoading,
  // The order matters: the app's own body is built first, in the site's language, and custom code
  // then filters it. What that filter returns is what gets sent.
  requestPromiseBuilder: ({ params }, { config }, api) =>
    api.newActivity(
      getExternalCodeSetup().addActivityScreenApi.createActivityParamsFilter(
        toActivityPostParams(params, config.language),
      ),
    ),
  successActionBuilder: (_, record) => {
    // Either field may hold null or false instead of a list, hence the array check before the
    // length. With `bp_media_ids` null and `bp_videos` `[12]` the result is true and
    // `photosPosted` follows the success; with two empty lists the success goes out alone.
    const hasPhotos = [record.bp_media_ids, record.bp_videos].some((items) => Array.isArray(items) && items.length > 0);
    return [actions.newActivitySuccess(record), ...(hasPhotos ? [actions.photosPosted()] : [])];
  },
  errorActionBuilder: (error) => errorToAction(error, actions.newActivityFail),
  // The success goes out first and the link lookup follows it, as `concat` keeps that order.
  // `getState()` is read before the success is passed on, so the state does not yet reflect it;
  // the record is therefore handed over directly.
  afterModifications: (output$, action$, { getState }) => {
    const withLinks = (action: Action) =>
      isOfType(action, ActionTypes.ACTIVITY_NEW_SUCCESS)
        ? concat(of(action), lookUpActivityLinks([action.data], getState()))
        : of(action);
    // The logout check wraps the extended stream, so it ends a link lookup as well as the post
    // request itself.
    return untilLogout(output$.pipe(mergeMap(withLinks)), action$);
  },
});

const updateActivity = createRequestEpic({
  ofType: ActionTypes.ACTIVITY_UPDATE_REQUEST,
  loadingActionBuilder: ({ activity, updates }) => actions.activityUpdateLoading(activity, updates),
  // A comment is saved through the post it belongs to, which takes both the `isEditComment` mark
  // and a parent id. If either is lacking, the item's own id is used as that of a post.
  requestPromiseBuilder: ({ activity: { id, parentId, isEditComment }, updates }, { config }, api) => {
    const { updateActivityParamsFilter } = getExternalCodeSetup().addActivityScreenApi;
    const body = updateActivityParamsFilter(toActivityUpdateParams(updates, config.language));
    return isEditComment && parentId ? api.updateActivityComment(parentId, id, body) : api.updateActivity(id, body);
  },
  successActionBuilder: (_, record) => actions.activityUpdateRequestSuccess(record),
  errorActionBuilder: (error, _, { activity }) =>
    errorToAction(error, (text) => actions.activityUpdateFailure(text, activity)),
  // A new audience must not cancel a text that is still being saved. A later text takes its place.
  queue: ({ activity }) => activity.id,
  // A running save of text 'A' ends when text 'B' arrives for the same post. If either update has
  // no content, or an empty one, the running save goes on, and the shared `queue` key keeps the
  // two in order.
  afterModifications: (output$, action$, _, { activity, updates }) =>
    untilRepeated(
      output$,
      action$,
      ActionTypes.ACTIVITY_UPDATE_REQUEST,
      (later) => isSameId(later.activity.id, activity.id) && Boolean(updates.content && later.updates.content),
    ),
});

const deleteActivity = createRequestEpic({
  ofType: ActionTypes.ACTIVITY_DELETE_REQUESTED,
  // A second request would be refused, since the first has deleted it.
  trigger: ({ id }, { activities }) => !activities.deleteState.loading.has(id),
  loadingActionBuilder: ({ id }) => actions.deleteActivityLoading(id),
  // An item that is already gone becomes an ordinary answer, so it ends in success and leaves the
  // lists. The cached record fills `previous`, since the failed call brings none. Other errors are
  // thrown again to reach `errorActionBuilder`.
  requestPromiseBuilder: ({ id }, state, api) =>
    api.deleteActivity(id).catch((error): ActivityDeletion => {
      if (!isGone(error)) throw error;
      // It was deleted on another phone.
      return { deleted: true, previous: getActivityById(state)(id) };
    }),
  // The call can succeed and still report a refusal. Just an explicit `false` counts as one, and
  // it gets the general failure text because there is no error to take a text from.
  successActionBuilder: ({ id, parentId, blogId }, response) =>
    response.deleted === false
      ? actions.deleteActivityFail(id, t('common:failDefaultMessage'))
      : actions.deleteActivitySuccess(id, parentId, response, blogId),
  errorActionBuilder: (error, _, { id }) => errorToAction(error, (text) => actions.deleteActivityFail(id, text)),
  afterModifications: untilLogout,
});

/**
 * Flattens a thread depth first, with a comment ahead of its replies: 1 holding 2, followed by 3,
 * gives 1, 2, 3. Entries that are not objects are skipped, and a missing list gives an empty one.
 */
const everyComment = (comments: Activity['comments']): Activity[] =>
  (comments ?? []).flatMap((comment) =>
    typeof comment === 'object' ? [comment, ...everyComment(comment.comments)] : [],
  );

const replyToActivity = createRequestEpic({
  ofType: ActionTypes.ACTIVITY_REPLY_REQUESTED,
  loadingActionBuilder: ({ id }) => actions.activityReplyLoading(id),
  // `parentId` is the post that owns the thread and `id` the item being answered. A reply to
  // comment 7 under post 5 is sent to 5 with `parent_id` 7; a reply to the post itself uses 5 for
  // both. `preview` is spread last, so its fields win over equal names.
  requestPromiseBuilder: ({ id, parentId, content, medias, videos, files, gif, preview }, { config }, api) =>
    api.replyToActivity(parentId, {
      ...toActivityPostParams({ parent_id: id, content, medias, videos, files, gif }, config.language),
      ...preview,
    }),
  // An answer counts as a reply only if it is marked as created and brings the thread as a list.
  // The map is built from the flattened thread, so nested replies can be found by id too, while
  // `comments.at(-1)` is the last comment of the top level.
  successActionBuilder: ({ id, blogId }, { created, comments }) => {
    if (!created || !Array.isArray(comments)) return actions.activityReplyFail(id, 'error');
    const activityMap = Object.fromEntries(everyComment(comments).map((comment) => [comment.id, comment]));
    return actions.activityReplySuccess(id, comments.at(-1), comments, activityMap, blogId);
  },
  errorActionBuilder: (error, _, { id }) => errorToAction(error, (text) => actions.activityReplyFail(id, text)),
  afterModifications: untilLogout,
});

/**
 * Has no loading action of its own, because `favoriteActivity` sends that one without waiting for
 * the queue.
 */
const sendLike = createRequestEpic({
  ofType: ActionTypes.ACTIVITY_FAVORITE_REQUESTED,
  // A chosen reaction names itself in the body and returns here. Everything else goes on to the
  // toggle below, including the removal of a reaction.
  requestPromiseBuilder: ({ id, action, isReaction, reaction, reaction_component }, _, api) => {
    if (isReaction && action === 'reaction')
      return api.favoriteActivity(id, { reaction_id: reaction, item_type: reaction_component, item_id: id });
    // An empty body is a toggle: it undoes what the member has done elsewhere since the post was loaded.
    const toggle = () => api.favoriteActivity(id, {});
    // Compares the state in the answer with the one wanted. For 'favorite', an answer with
    // `favorited: false` means that the toggle took away a like, so it is undone. If the field is
    // missing nothing can be compared, and the answer stands.
    const isUndone = ({ favorited, reacted_id }: Activity) => {
      const isLiked = isReaction ? reacted_id : favorited;
      return isLiked !== undefined && Boolean(isLiked) !== (action === 'favorite');
    };
    // There is at most one second toggle, and its answer is taken without another check, so the
    // two can't go on forever.
    return toggle().then((post) => (isUndone(post) ? toggle().promise : post));
  },
  successActionBuilder: ({ id, action, reaction, reaction_component }, response) =>
    actions.activityFavoriteSuccess(id, response, action, reaction, reaction_component),
  errorActionBuilder: (error, _, { id, action, reaction, reaction_component }) =>
    errorToAction(error, (text) => actions.activityFavoriteFail(id, text, action, reaction, reaction_component)),
  // Likes on one post must run in turn, since the effect of a toggle depends on the state that the
  // one before it has left.
  queue: ({ id }) => `like ${id}`,
});

/** A like shows at once, also where it waits for an earlier one. */
const favoriteActivity: Epic = (action$, store, io) =>
  merge(
    action$.pipe(
      ofType(ActionTypes.ACTIVITY_FAVORITE_REQUESTED),
      map(({ id, action, reaction, reaction_component }) =>
        actions.activityFavoriteLoading(id, action, reaction, reaction_component),
      ),
    ),
    sendLike(action$, store, io),
  );

const pinActivity = createRequestEpic({
  ofType: ActionTypes.ACTIVITY_PIN_REQUESTED,
  loadingActionBuilder: ({ id, action }) => actions.activityPinLoading(id, action),
  requestPromiseBuilder: ({ id, action }, _, api) => api.pinActivity(id, action),
  // The group's id is dug out of the returned post; it is undefined when the answer has no post or
  // the post has no `activity_data`.
  successActionBuilder: ({ id, action, filter }, { feedback, activity }) =>
    actions.activityPinSuccess(id, feedback, action, filter, activity?.activity_data?.group_id, activity),
  errorActionBuilder: (error, _, { id, action }) =>
    errorToAction(error, (text) => actions.activityPinFail(id, text, action)),
  afterModifications: latestPerItem,
});

const notificationStatusActivity = createRequestEpic({
  ofType: ActionTypes.ACTIVITY_NOTIFICATION_STATUS_REQUESTED,
  // Muting and then unmuting post 5 before the first answer leaves the second request to count,
  // while one for post 6 runs on.
  loadingActionBuilder: ({ id, action }) => actions.activityNotificationStatusLoading(id, action),
  requestPromiseBuilder: ({ id, action }, _, api) => api.notificationStatusActivity(id, action),
  successActionBuilder: ({ id, action }, { feedback }) =>
    actions.activityNotificationStatusSuccess(id, feedback, action),
  errorActionBuilder: (error, _, { id, action }) =>
    errorToAction(error, (text) => actions.activityNotificationStatusFail(id, text, action)),
  afterModifications: latestPerItem,
});

const commentStatusActivity = createRequestEpic({
  ofType: ActionTypes.ACTIVITY_COMMENT_CLOSE_REQUESTED,
  loadingActionBuilder: ({ id, action }) => actions.activityCloseCommentLoading(id, action),
  // `action` goes to the API as it came and is repeated in the loading, success and failure
  // actions, so the direction of the change stays known throughout.
  requestPromiseBuilder: ({ id, action }, _, api) => api.commentStatusActivity(id, action),
  successActionBuilder: ({ id, action }, { feedback }) => actions.activityCloseCommentSuccess(id, feedback, action),
  errorActionBuilder: (error, _, { id, action }) =>
    errorToAction(error, (text) => actions.activityCloseCommentFail(id, text, action)),
  afterModifications: latestPerItem,
});

/**
 * `sendLike` is left out because `favoriteActivity` already runs it; listed here as well, it would
 * send every like twice.
 */
export const itemEffects = {
  fetchActivity,
  fetchActivityComments,
  newActivity,
  updateActivity,
  deleteActivity,
  replyToActivity,
  favoriteActivity,
  pinActivity,
  notificationStatusActivity,
  commentStatusActivity,
};
