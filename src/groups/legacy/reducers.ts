/*
 * Holds the older list of groups together with the progress of its paging, joining and leaving.
 * Loading actions raise a flag and clear the last error, and success or failure lowers the flag
 * again. Groups that come back from joining or leaving are written into the cached list, and forum
 * subscription changes update the forum embedded in a group. A list restored from storage is
 * marked, and takes no further page until a refresh has replaced it.
 */
import { List } from 'immutable';
import type { Group } from '@/api/records';
import { replaceInListById } from '@/lib/immutableLists';
import { ActionTypes } from '@/store/actionTypes';
import { createFieldsTransform, keepEmbedded, type LoadingState } from '@/store/lists';
import { on, slice } from '@/store/slice';

interface State {
  cache: List<Group>;
  lastLoadedPage: number;
  isLastPage: boolean;
  groupsLoading: LoadingState;
  joinLoading: boolean;
  leaveLoading: boolean;
  groupsErrorMessageCode?: string;
  joinErrorMessageCode?: string;
  leaveErrorMessageCode?: string;
  /**
   * Set by a successful join and cleared when the next one starts, so it never outlives a new
   * attempt.
   */
  groupJoinResult?: Group;
  groupLeaveResult?: Group;
  /**
   * True for a list that came from storage; a successful refresh or a reset clears it.
   */
  restoredState: boolean;
}

/**
 * Shared by the initial state and by the exit and clear actions, which lower the flags but keep
 * the list and its page number.
 */
const idle = { groupsLoading: 'idle', joinLoading: false, leaveLoading: false } as const;
const initialState: State = { ...idle, cache: List(), lastLoadedPage: 0, isLastPage: false, restoredState: false };

export const groupCreator = keepEmbedded<Group>;

const withGroup = (state: State, group: Group) => ({
  ...state,
  cache: replaceInListById(state.cache, group, groupCreator),
});

/** The older list of groups, which custom code may keep across starts. */
export const groups = slice<State>(initialState, {
  ...on([ActionTypes.CHANGE_URL, ActionTypes.LOGOUT], () => initialState),
  // These drop the requests that are under way.
  ...on([ActionTypes.GROUPS_EXIT, ActionTypes.GROUPS_CLEAR], (state: State) => ({ ...state, ...idle })),

  [ActionTypes.GROUPS_LOADING]: (state, { refresh }) => ({
    ...state,
    groupsLoading: refresh ? 'refreshing' : 'loading',
    groupsErrorMessageCode: undefined,
  }),
  [ActionTypes.GROUPS_LOADING_FAILURE]: (state, { errorCode }) => ({
    ...state,
    groupsLoading: 'idle',
    groupsErrorMessageCode: errorCode,
  }),
  [ActionTypes.GROUPS_LOADING_SUCCESS]: (state, { param, groups: page, refresh }) => {
    // A further page doesn't fit onto restored ones, which may be out of date.
    if (state.restoredState && !refresh) return { ...state, groupsLoading: 'idle' };
    // A page shorter than asked for is the last: with `per_page` 20, 13 groups end the list and 20
    // don't. A total of exactly 40 therefore takes a third, empty page to end it. Further pages
    // are appended as they come, without looking for duplicates.
    return {
      ...state,
      restoredState: false,
      groupsLoading: 'idle',
      groupsErrorMessageCode: undefined,
      cache: refresh ? List(page) : state.cache.concat(page),
      lastLoadedPage: param.page,
      isLastPage: page.length < param.per_page,
    };
  },

  [ActionTypes.GROUP_JOIN_IN_PROGRESS]: (state) => ({
    ...state,
    joinLoading: true,
    joinErrorMessageCode: undefined,
    groupJoinResult: undefined,
  }),
  [ActionTypes.GROUP_JOIN_SUCCESS]: (state, { group }) => ({
    ...withGroup(state, group),
    joinLoading: false,
    groupJoinResult: group,
  }),
  [ActionTypes.GROUP_JOIN_FAIL]: (state, { errorCode }) => ({
    ...state,
    joinLoading: false,
    joinErrorMessageCode: errorCode,
  }),

  [ActionTypes.GROUP_LEAVE_IN_PROGRESS]: (state) => ({
    ...state,
    leaveLoading: true,
    leaveErrorMessageCode: undefined,
    groupLeaveResult: undefined,
  }),
  [ActionTypes.GROUP_LEAVE_SUCCESS]: (state, { group }) => ({
    ...withGroup(state, group),
    leaveLoading: false,
    leaveErrorMessageCode: undefined,
    groupLeaveResult: group,
  }),
  [ActionTypes.GROUP_LEAVE_FAILURE]: (state, { errorCode }) => ({
    ...state,
    leaveLoading: false,
    leaveErrorMessageCode: errorCode,
  }),

  ...on([ActionTypes.FORUM_SUBSCRIBE_SUCCESS, ActionTypes.FORUM_UNSUBSCRIBE_SUCCESS], (state: State, { forum }) => {
    // The fallback to an empty array leaves both names undefined when no group embeds this forum.
    const [at, group] = state.cache.findEntry(({ _embedded }) => _embedded?.forum?.[0]?.id === forum.id) ?? [];
    // Position 0 is a valid match, hence the comparison with undefined. Returning the same object
    // tells subscribers that nothing changed.
    if (at === undefined || !group) return state;
    return { ...state, cache: state.cache.set(at, { ...group, _embedded: { ...group._embedded, forum: [forum] } }) };
  }),
});

/**
 * Names the three fields to keep; flags, errors and results are not among them. The defaults carry
 * `restoredState: true`, which is what makes the success case above turn away further pages.
 */
export const persistorTransform = createFieldsTransform(
  { ...initialState, restoredState: true },
  'cache',
  'lastLoadedPage',
  'isLastPage',
);
