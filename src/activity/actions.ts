/*
 * Builds the actions by which posts and comments are loaded, liked, pinned, answered, edited and
 * deleted. Most operations run as a request, a loading, a success and a failure; where one record
 * is concerned, its id or a reference travels along so that reducers can find it. Pages and
 * records bound for the cache are mostly normalized here into ids and entities, so reducers merge
 * them without knowing the site's nesting. The creators' return types also feed the store's typing
 * of actions, which makes a changed parameter here visible in the reducers.
 */
import type { Activity, ActivityCommentPage, ActivityDeletion, ActivityDetails } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { getPinnedPostFromActivities } from '@/store/effects/lists';
import { listFamily } from '@/store/families';
import { activitiesSchema, commentsSchema, normalize, normalized } from '@/store/records/schemas';
import type { ActivityDraft } from './draft';
import { keptPagesField } from './feed/keptPages';

/** A record or a view model. A comment that is edited says so, and names its post. */
export interface ActivityRef {
  id: Id;
  parentId?: Id;
  isEditComment?: boolean;
}

/**
 * The first of each pair adds one to the like count in the cache, the second takes one off. The
 * favorite pair flips `favorited`, while the reaction pair moves the counts per reaction id as
 * well.
 */
export type LikeAction = 'favorite' | 'unfavorite' | 'reaction' | 'unreaction';

/**
 * Gives fields to spread into an action, among them the `response` whose `entities.activities` the
 * cache reads. It takes a list, so a single record is wrapped in an array first.
 */
export const asActivities = normalized(activitiesSchema);
/**
 * The pinned post is looked up in the raw records, and travels beside the normalized page as a
 * field of its own.
 */
export const asFeedPage = (records: Activity[]) => ({
  ...asActivities(records),
  pinnedPost: getPinnedPostFromActivities(records),
});

/**
 * The reducer of the feeds is built with the same 'ACTIVITIES_FETCH' name, so the two have to
 * change together. `asFeedPage` shapes what a loaded page carries.
 */
export const activitiesList = listFamily('ACTIVITIES_FETCH', asFeedPage, { extra: keptPagesField });

export const activityActions = {
  // The main feed
  activitiesRequested: activitiesList.requested,
  activitiesLoading: activitiesList.loading,
  activitiesSuccess: activitiesList.success,
  activitiesFail: activitiesList.fail,
  activitiesDetailsRequest: () => makeAction(ActionTypes.ACTIVITIES_DETAILS_REQUEST),
  activitiesDetailsSuccess: (response: ActivityDetails) =>
    makeAction(ActionTypes.ACTIVITIES_DETAILS_SUCCESS, { response }),
  activitiesDetailsFail: (errorMessage: string) => makeAction(ActionTypes.ACTIVITIES_DETAILS_FAIL, { errorMessage }),
  changeFilter: (filter: string) => makeAction(ActionTypes.CHANGE_ACTIVITIES_FILTER, { filter }),
  changeSubFilter: (subfilter: unknown) => makeAction(ActionTypes.CHANGE_ACTIVITIES_SUBFILTER, { subfilter }),
  profileActivitiesBlur: () => makeAction(ActionTypes.PROFILE_ACTIVITIES_BLUR),
  groupActivitiesBlur: () => makeAction(ActionTypes.GROUP_ACTIVITIES_BLUR),

  // Likes and reactions
  activityFavoriteRequest: (
    id: Id,
    action: LikeAction,
    isReaction?: boolean,
    reaction?: number,
    reaction_component?: string,
  ) => makeAction(ActionTypes.ACTIVITY_FAVORITE_REQUESTED, { id, action, isReaction, reaction, reaction_component }),
  // The cache shows the like on this action and counts it as pending. One success or failure has
  // to follow for each, or `pendingLikes` stays above zero and the record goes on showing the
  // member's choice instead of the site's answer.
  activityFavoriteLoading: (id: Id, action: LikeAction, reaction?: number, reaction_component?: string) =>
    makeAction(ActionTypes.ACTIVITY_FAVORITE_LOADING, { id, action, reaction, reaction_component }),
  // `response` stays a raw record here, because the cache picks just the like fields from it and
  // leaves the rest of the post alone.
  activityFavoriteSuccess: (
    id: Id,
    response: Activity,
    action: LikeAction,
    reaction?: number,
    reaction_component?: string,
  ) => makeAction(ActionTypes.ACTIVITY_FAVORITE_SUCCESS, { id, response, action, reaction, reaction_component }),
  activityFavoriteFail: (id: Id, error: string, action: LikeAction, reaction?: number, reaction_component?: string) =>
    makeAction(ActionTypes.ACTIVITY_FAVORITE_FAIL, { id, error, action, reaction, reaction_component }),

  // Pinning, muting and closing comments; `data` is the site's sentence about it.
  activityPinRequest: (id: Id, action: string, filter: string) =>
    makeAction(ActionTypes.ACTIVITY_PIN_REQUESTED, { id, action, filter }),
  activityPinLoading: (id: Id, action: string) => makeAction(ActionTypes.ACTIVITY_PIN_LOADING, { id, action }),
  // `filter` decides which feed gives up its earlier pinned post. Without a `groupId` the cache
  // falls back on the `primary_item_id` of the record itself.
  activityPinSuccess: (
    id: Id,
    data: string | undefined,
    action: string,
    filter: string,
    groupId?: Id,
    pinnedPost?: Activity,
  ) => makeAction(ActionTypes.ACTIVITY_PIN_SUCCESS, { id, data, action, filter, groupId, pinnedPost }),
  // The activity cache marks a pin at success, so a failure leaves it nothing to undo.
  activityPinFail: (id: Id, error: string, action: string) =>
    makeAction(ActionTypes.ACTIVITY_PIN_FAIL, { id, error, action }),

  activityNotificationStatusRequest: (id: Id, action: string) =>
    makeAction(ActionTypes.ACTIVITY_NOTIFICATION_STATUS_REQUESTED, { id, action }),
  activityNotificationStatusLoading: (id: Id, action: string) =>
    makeAction(ActionTypes.ACTIVITY_NOTIFICATION_STATUS_LOADING, { id, action }),
  // The activity cache goes by `action` alone: muting turns notifications off, another value turns
  // them on.
  activityNotificationStatusSuccess: (id: Id, data: string | undefined, action: string) =>
    makeAction(ActionTypes.ACTIVITY_NOTIFICATION_STATUS_SUCCESS, { id, data, action }),
  activityNotificationStatusFail: (id: Id, error: string, action: string) =>
    makeAction(ActionTypes.ACTIVITY_NOTIFICATION_STATUS_FAIL, { id, error, action }),

  /** For the lists of photos and videos: a new post holds some. */
  photosPosted: () => makeAction('PHOTOS_POSTED'),

  activityCloseCommentRequest: (id: Id, action: string) =>
    makeAction(ActionTypes.ACTIVITY_COMMENT_CLOSE_REQUESTED, { id, action }),
  activityCloseCommentLoading: (id: Id, action: string) =>
    makeAction(ActionTypes.ACTIVITY_COMMENT_CLOSE_LOADING, { id, action }),
  // When `action` closes the comments, `data` becomes the notice kept with the post; otherwise the
  // notice is cleared.
  activityCloseCommentSuccess: (id: Id, data: string | undefined, action: string) =>
    makeAction(ActionTypes.ACTIVITY_COMMENT_CLOSE_SUCCESS, { id, data, action }),
  activityCloseCommentFail: (id: Id, error: string, action: string) =>
    makeAction(ActionTypes.ACTIVITY_COMMENT_CLOSE_FAIL, { id, error, action }),

  /** `id` is what is answered, `parentId` the post whose thread the comment joins. */
  activityReplyRequest: (
    id: Id,
    parentId: Id,
    content: string,
    medias?: ActivityDraft['medias'],
    videos?: ActivityDraft['videos'],
    files?: ActivityDraft['files'],
    gif?: ActivityDraft['gif'],
    preview?: object | null,
    blogId?: Id,
  ) =>
    makeAction(ActionTypes.ACTIVITY_REPLY_REQUESTED, {
      id,
      parentId,
      content,
      medias,
      videos,
      files,
      gif,
      preview,
      blogId,
    }),
  activityReplyLoading: (id: Id) => makeAction(ActionTypes.ACTIVITY_REPLY_LOADING, { id }),
  // `comments` and `activityMap` describe the whole thread, not just the new reply. The cache
  // replaces the list with `comments` and takes the number of keys in `activityMap` as the comment
  // count.
  activityReplySuccess: (
    id: Id,
    reply: Activity | undefined,
    comments: Activity[],
    activityMap: Record<string, Activity>,
    blogId?: Id,
  ) => makeAction(ActionTypes.ACTIVITY_REPLY_SUCCESS, { id, reply, comments, activityMap, blogId }),
  activityReplyFail: (id: Id, error: string) => makeAction(ActionTypes.ACTIVITY_REPLY_FAIL, { id, error }),

  // Deleting, posting and editing
  deleteActivityRequest: (id: Id, parentId?: Id, blogId?: Id) =>
    makeAction(ActionTypes.ACTIVITY_DELETE_REQUESTED, { id, parentId, blogId }),
  deleteActivityLoading: (id: Id) => makeAction(ActionTypes.ACTIVITY_DELETE_LOADING, { id }),
  // `response` has to bring the deleted record as `previous`: the cache reads from it which
  // parents should count fewer comments.
  deleteActivitySuccess: (id: Id, parentId: Id | undefined, response: ActivityDeletion, blogId?: Id) =>
    makeAction(ActionTypes.ACTIVITY_DELETE_SUCCESS, { id, parentId, response, blogId }),
  deleteActivityFail: (id: Id, error: string) => makeAction(ActionTypes.ACTIVITY_DELETE_FAIL, { id, error }),

  newActivityRequest: (params: ActivityDraft) => makeAction(ActionTypes.ACTIVITY_NEW_REQUESTED, { params }),
  newActivityLoading: () => makeAction(ActionTypes.ACTIVITY_NEW_LOADING),
  // The post travels twice, normalized for the cache and raw as `data`.
  newActivitySuccess: (data: Activity) =>
    makeAction(ActionTypes.ACTIVITY_NEW_SUCCESS, { ...asActivities([data]), data }),
  newActivityFail: (error: string) => makeAction(ActionTypes.ACTIVITY_NEW_FAIL, { error }),
  activityPostExit: () => makeAction(ActionTypes.ACTIVITY_POST_EXIT),

  activityUpdateRequest: (activity: ActivityRef, updates: ActivityDraft) =>
    makeAction(ActionTypes.ACTIVITY_UPDATE_REQUEST, { activity, updates }),
  // `updates` is repeated here because the cache already shows the new content and privacy while
  // the site is still to answer.
  activityUpdateLoading: (activity: ActivityRef, updates: ActivityDraft) =>
    makeAction(ActionTypes.ACTIVITY_UPDATE_LOADING, { activity, updates }),
  activityUpdateRequestSuccess: (activity: Activity) =>
    makeAction(ActionTypes.ACTIVITY_UPDATE_SUCCESS, { activity, data: activity }),
  // The cache needs the `id` in `activity` to put back the content and privacy from before the
  // edit.
  activityUpdateFailure: (error: string, activity: ActivityRef) =>
    makeAction(ActionTypes.ACTIVITY_UPDATE_FAILURE, { error, activity }),

  // One activity and its comments
  activityFetchRequest: (activity: ActivityRef) => makeAction(ActionTypes.ACTIVITY_FETCH_REQUEST, { activity }),
  activityFetchLoading: (activity: ActivityRef) => makeAction(ActionTypes.ACTIVITY_FETCH_LOADING, { activity }),
  // No reference is passed along, since the normalized record brings its own id.
  activityFetchRequestSuccess: (record: Activity) =>
    makeAction(ActionTypes.ACTIVITY_FETCH_SUCCESS, asActivities([record])),
  activityFetchFailure: (error: string, activity: ActivityRef) =>
    makeAction(ActionTypes.ACTIVITY_FETCH_FAILURE, { error, activity }),

  activityCommentRequest: (activity: ActivityRef, last_comment_timestamp?: string, last_comment_id?: Id) =>
    makeAction(ActionTypes.ACTIVITY_COMMENT_REQUEST, { activity, last_comment_timestamp, last_comment_id }),
  // The cache makes an entry for a post it doesn't know yet, so a thread may start loading before
  // its post has arrived.
  activityCommentLoading: (activity: ActivityRef) => makeAction(ActionTypes.ACTIVITY_COMMENT_LOADING, { activity }),
  // Normalizing splits the page into ids under `result` and records under `entities`. The cache
  // adds the ids it lacks: with 5 and 6 known, a page of 6 and 7 leaves 5, 6, 7.
  activityCommentRequestSuccess: (activity: ActivityRef, page: ActivityCommentPage) =>
    makeAction(ActionTypes.ACTIVITY_COMMENT_SUCCESS, { activity, response: normalize(page, commentsSchema) }),
  activityCommentFetchFailure: (error: string, activity: ActivityRef) =>
    makeAction(ActionTypes.ACTIVITY_COMMENT_FAILURE, { error, activity }),
  // Empties the post's list of comments in the cache; the comments' own records stay there.
  activityResetComment: (activity: ActivityRef) => makeAction(ActionTypes.ACTIVITY_COMMENT_RESET, { activity }),
};

/**
 * Declarations of one interface merge across modules, so this adds the creators above to the
 * fields the store knows of. A type alias could not be extended this way.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof activityActions> {}
}
