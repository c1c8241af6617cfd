/*
 * Keeps the state of the main feed: a list of ids for each filter, the pinned posts, the feed's
 * details and the progress of requests on single posts. One action may reach several slices: a
 * like ends its loading mark in `favorite`, changes the count in `details` and moves the id in the
 * list of favorites. The lists hold ids only, so a change to a post's content does not touch them.
 */
import { Map, Set, type List } from 'immutable';
import type { Activity, ActivityDetails } from '@/api/records';
import { isSameId, type Id } from '@/lib/id';
import { ActionTypes } from '@/store/actionTypes';
import { photosAddedByOwner } from '@/media/records/actions';
import { createListTransform, listsOf, requestOf } from '@/store/lists';
import { combine, on, slice, type Handlers } from '@/store/slice';
import { integer } from '@/store/viewModels/shared';
import { ActivityStatus, filters, PinStatus, type FeedFilter } from '../constants';

/** After these the feeds load their first page again. */
const postsAdded = [ActionTypes.ACTIVITY_NEW_SUCCESS, ActionTypes.NEW_REPLY_SUCCESS];

/** After these the feeds load anew: something was posted, or somebody was blocked or is so no longer. */
export const feedResets = [
  ...postsAdded,
  // The site writes a post about new photos.
  ActionTypes.PHOTO_NEW_SUCCESS,
  ActionTypes.PROFILE_ALBUM_PHOTO_UPLOAD_REQUEST_SUCCESS,
  ActionTypes.GROUP_ALBUM_PHOTO_UPLOAD_REQUEST_SUCCESS,
  ...photosAddedByOwner,
  ActionTypes.BLOCK_USER_SUCCESS,
  ActionTypes.UNBLOCK_USER_SUCCESS,
];

/** Whether a post or a forum reply is on its way. */
export const createChangingList = (...endedBy: string[]) =>
  slice(false, {
    ...on<boolean, string>([ActionTypes.ACTIVITY_NEW_LOADING, ActionTypes.NEW_REPLY_IN_PROGRESS], () => true),
    ...on<boolean, string>(
      [
        ...postsAdded,
        ActionTypes.ACTIVITY_NEW_FAIL,
        ActionTypes.NEW_REPLY_FAILURE,
        ActionTypes.NEW_REPLY_LOADING_STOPPED,
        ...endedBy,
      ],
      () => false,
    ),
  });

/**
 * Returns the same list when the id is not in it, so that nothing that depends on the list sees a
 * change.
 */
export const without = (ids: List<Id>, id: Id) =>
  ids.some((one) => isSameId(one, id)) ? ids.filterNot((one) => isSameId(one, id)) : ids;

const favorite = slice<{ loading: Set<Id>; success: boolean; error: string | null }>(
  { loading: Set(), success: false, error: null },
  {
    [ActionTypes.ACTIVITY_FAVORITE_LOADING]: ({ loading }, { id }) => ({
      loading: loading.add(id),
      success: false,
      error: null,
    }),
    // Only the id that ended is taken out: with 5 and 7 on their way, the end of 5 leaves 7
    // loading.
    [ActionTypes.ACTIVITY_FAVORITE_SUCCESS]: (state, { id }) => ({
      ...state,
      loading: state.loading.delete(id),
      success: true,
    }),
    [ActionTypes.ACTIVITY_FAVORITE_FAIL]: (state, { id, error }) => ({
      ...state,
      loading: state.loading.delete(id),
      error,
    }),
  },
);

interface PinState {
  data?: string | null;
  loading: boolean;
  /**
   * Null before the first pin, false while one runs, and then the action itself, or true if there
   * is none.
   */
  success: boolean | string | null;
  error: string | null;
  /** By the feed's filter. */
  pinnedPosts: Map<string, Activity | undefined>;
}

/**
 * Only the top of a feed tells what is pinned: page 1, or a refresh put in front of kept pages,
 * which carries their page, such as 2, and is known by `isFront`. A top without a pinned post
 * stores undefined and so clears the earlier one; other pages change nothing.
 */
const pin = slice<PinState>(
  { data: null, loading: false, success: null, error: null, pinnedPosts: Map() },
  {
    ...on(
      [ActionTypes.ACTIVITIES_FETCH_SUCCESS, ActionTypes.GROUP_ACTIVITIES_FETCH_SUCCESS],
      (state: PinState, action) =>
        action.page === 1 || 'isFront' in action
          ? { ...state, pinnedPosts: state.pinnedPosts.set(action.filter, action.pinnedPost) }
          : state,
    ),
    [ActionTypes.ACTIVITY_PIN_LOADING]: (state) => ({ ...state, loading: true, success: false, error: null }),
    // A pin replaces the entry of its own filter only, and an unpin removes it.
    [ActionTypes.ACTIVITY_PIN_SUCCESS]: (state, { data, action, filter, pinnedPost }) => ({
      ...state,
      data,
      loading: false,
      success: action || true,
      pinnedPosts:
        action === PinStatus.unpin ? state.pinnedPosts.delete(filter) : state.pinnedPosts.set(filter, pinnedPost),
    }),
    [ActionTypes.ACTIVITY_PIN_FAIL]: (state, { error }) => ({ ...state, loading: false, error }),
  },
);

interface DeleteState {
  /**
   * Holds the ids being deleted, so that several deletions can run side by side.
   */
  loading: Map<Id, true>;
  success: false;
  error: string | null;
  lastDeleted?: Activity | null;
}

const notDeleting: DeleteState = { loading: Map(), success: false, error: null, lastDeleted: null };

const deleteState = slice(notDeleting, {
  // A new deletion clears the error and the post left by an earlier one, but keeps the ids still
  // on their way.
  [ActionTypes.ACTIVITY_DELETE_LOADING]: ({ loading }, { id }) => ({ ...notDeleting, loading: loading.set(id, true) }),
  [ActionTypes.ACTIVITY_DELETE_SUCCESS]: (state, { id, response }) => ({
    ...state,
    loading: state.loading.delete(id),
    lastDeleted: response.previous,
  }),
  [ActionTypes.ACTIVITY_DELETE_FAIL]: ({ loading }, { id, error }) => ({
    ...notDeleting,
    loading: loading.delete(id),
    error,
  }),
});

interface Details {
  filters: NonNullable<ActivityDetails['nav']>;
  privacy?: ActivityDetails['privacy'];
  /**
   * Null before the first request, false from its start and after a success, and the message after
   * a failure.
   */
  errorMessage: string | false | null;
  loading: boolean;
  loaded: boolean;
}

/**
 * Actions without a step, such as 'reaction', leave the count of favorites alone.
 */
const favoriteSteps: Record<string, number | undefined> = { favorite: 1, unfavorite: -1 };

const details = slice<Details>(
  {
    filters: { all: { title: 'All Members', count: null } },
    privacy: {},
    errorMessage: null,
    loading: false,
    loaded: false,
  },
  {
    [ActionTypes.ACTIVITIES_DETAILS_REQUEST]: (state) => ({
      ...state,
      loading: true,
      loaded: false,
      errorMessage: false,
    }),
    // An answer without `nav` keeps the filters known so far, while `privacy` is replaced in any
    // case.
    [ActionTypes.ACTIVITIES_DETAILS_SUCCESS]: (state, { response }) => ({
      filters: response.nav ?? state.filters,
      privacy: response.privacy,
      loading: false,
      loaded: true,
      errorMessage: false,
    }),
    [ActionTypes.ACTIVITIES_DETAILS_FAIL]: (state, { errorMessage }) => ({
      ...state,
      loading: false,
      loaded: false,
      errorMessage,
    }),
    // The count follows without asking the site again: from 4, a like makes 5 and taking it back
    // 3. Until the details have brought a favorites filter there is nothing to count.
    [ActionTypes.ACTIVITY_FAVORITE_SUCCESS]: (state, { action }) => {
      const { favorites } = state.filters;
      const step = favoriteSteps[action];
      if (!favorites || !step) return state;
      return {
        ...state,
        filters: { ...state.filters, favorites: { ...favorites, count: integer(favorites.count) + step } },
      };
    },
  },
);

const idChanges: Partial<Record<FeedFilter, Handlers<List<Id>>>> = {
  all: {
    // A scheduled post is not in the feed yet, so its id is left out.
    [ActionTypes.ACTIVITY_NEW_SUCCESS]: (ids, { data }) =>
      data.activity_status === ActivityStatus.scheduled ? ids : ids.unshift(data.id),
  },
  favorites: {
    [ActionTypes.ACTIVITY_FAVORITE_SUCCESS]: (ids, { id, action }) =>
      action === 'favorite' ? ids.unshift(id) : action === 'unfavorite' ? without(ids, id) : ids,
  },
};

/** The main feed, and the state of the requests on single posts. */
export const activities = combine({
  changingList: createChangingList(),
  favorite,
  pin,
  notificationStatus: requestOf('ACTIVITY_NOTIFICATION_STATUS'),
  commentStatus: requestOf('ACTIVITY_COMMENT_CLOSE'),
  reply: requestOf('ACTIVITY_REPLY'),
  createPost: requestOf('ACTIVITY_NEW'),
  editPost: requestOf('ACTIVITY_UPDATE'),
  deleteState,
  details,
  ...listsOf(filters, 'ACTIVITIES_FETCH', {
    resetOn: feedResets,
    changeIds: (filter) => ({
      ...idChanges[filter],
      // The id goes only if the site confirms with exactly `true`. This handler applies to every
      // filter, since a post can stand in several lists.
      [ActionTypes.ACTIVITY_DELETE_SUCCESS]: (ids, { id, response }) =>
        response.deleted === true ? without(ids, id) : ids,
    }),
  }),
});

/**
 * Uses the same `filters` as the lists above, so that the two stay in step when a filter is added.
 */
export const persistorTransform = createListTransform(filters, true);
