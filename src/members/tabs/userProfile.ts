/** What was loaded into the tabs of each member's profile. */
import { List, Map } from 'immutable';
import type { ForumTopic, MemberRecord } from '@/api/records';
import { isSameId, type Id } from '@/lib/id';
import { ActionTypes } from '@/store/actionTypes';
import { changeRecord, type LoadingState } from '@/store/lists';
import { on, slice } from '@/store/slice';
import { contentTabs, TAB_PAGE_SIZE } from './ids';

/**
 * The tabs can start from one shared value because immutable lists, strings, numbers and booleans
 * are not changed in place.
 */
const perTab = <Value>(value: Value) => Map<string, Value>(contentTabs.map((tab): [string, Value] => [tab, value]));

/** One member's tabs; each field goes by the tab's id. */
export const emptyTabs = {
  cache: perTab(List<any>()),
  loading: perTab<LoadingState>('idle'),
  lastLoadedPages: perTab(0),
  isLastPages: perTab(false),
  failed: perTab(false),
};
export type MemberTabs = typeof emptyTabs;

interface TopicLoading {
  type: 'loading' | 'success' | 'error';
  topicId?: Id;
  topic?: ForumTopic;
  errorCode?: string;
}

interface UserProfileState {
  /**
   * Keyed by the member's id as text, so that 7 and '7' lead to the same entry.
   */
  tabCache: Map<string, MemberTabs>;
  loadingError: string | null;
  /** Of the one discussion that is being opened from a profile. */
  topicLoading: TopicLoading | null;
  /**
   * Set when a profile starts and replaced after a follow; stopping the profile leaves it in
   * place.
   */
  currentUser: Partial<MemberRecord> | null;
  /** Why the last attempt to follow failed. */
  memberActionError: string | null;
}

const initialState: UserProfileState = {
  tabCache: Map(),
  loadingError: null,
  topicLoading: null,
  currentUser: null,
  memberActionError: null,
};

/** A member of whom no tab was asked for is left alone. */
const changeTabs = (
  state: UserProfileState,
  user: MemberRecord | undefined,
  change: (tabs: MemberTabs) => Partial<MemberTabs>,
) => ({
  ...state,
  tabCache: changeRecord(state.tabCache, user?.id, (tabs) => ({ ...tabs, ...change(tabs) })),
});

/**
 * Takes the tab's complete list, not just the new rows, and also ends its loading and clears its
 * failure. Other tabs keep their values.
 */
const withPage = (tabs: MemberTabs, tab: string, items: List<unknown>, page: number, isLastPage: boolean) => ({
  cache: tabs.cache.set(tab, items),
  loading: tabs.loading.set(tab, 'idle'),
  lastLoadedPages: tabs.lastLoadedPages.set(tab, page),
  isLastPages: tabs.isLastPages.set(tab, isLastPage),
  failed: tabs.failed.set(tab, false),
});

/**
 * A tab goes through request, loading, then success or failure. The request has to come first:
 * until it has made the member's entry, the later actions find no tabs to change.
 */
export const userProfile = slice<UserProfileState>(initialState, {
  ...on([ActionTypes.LOGIN_SUCCESS, ActionTypes.SOCIALLOGIN_SUCCESS, ActionTypes.CHANGE_URL], () => initialState),
  [ActionTypes.USER_PROFILE_STARTED]: (state, { user }) => ({ ...state, currentUser: user, memberActionError: null }),
  // Both cancel the member's pending requests.
  ...on(
    [ActionTypes.USER_PROFILE_STOPPED, ActionTypes.USER_PROFILE_WILL_UNMOUNT],
    (state: UserProfileState, { user }) => ({
      ...changeTabs(state, user, () => ({ loading: emptyTabs.loading })),
      topicLoading: state.topicLoading?.type === 'loading' ? null : state.topicLoading,
    }),
  ),

  // A repeated request returns the same state, so pages that are already held survive a second
  // visit to the profile.
  [ActionTypes.USER_PROFILE_TAB_REQUEST]: (state, { user }) =>
    state.tabCache.has(String(user.id))
      ? state
      : { ...state, tabCache: state.tabCache.set(String(user.id), emptyTabs) },
  // Only this tab's failure is cleared, while `loadingError` is shared by all tabs and is reset
  // whichever of them loads.
  [ActionTypes.USER_PROFILE_TAB_LOADING]: (state, { user, tab, pullToRefresh }) => ({
    ...changeTabs(state, user, ({ loading, failed }) => ({
      loading: loading.set(tab, pullToRefresh ? 'refreshing' : 'loading'),
      failed: failed.set(tab, false),
    })),
    loadingError: null,
  }),
  [ActionTypes.USER_PROFILE_TAB_LOADING_SUCCESS]: (state, { user, tab, pullToRefresh, data, page, isLastPage }) =>
    changeTabs(state, user, (tabs) => {
      // A tab outside `contentTabs` has no value in these maps, so it starts from an empty list
      // and page 0.
      const held = tabs.cache.get(tab, List());
      // After removals a page is read again, in place of the rows that are left of it.
      const isReadAgain = page <= tabs.lastLoadedPages.get(tab, 0);
      // If the page size were 20 and three pages were held, reading page 2 again would keep the
      // first 20 rows and drop the rest. `lastLoadedPages` then goes back to 2, and page 3 is
      // loaded anew.
      const kept = isReadAgain ? held.take((page - 1) * TAB_PAGE_SIZE) : held;
      // A pull to refresh discards every held row, whatever the page number, so the new data
      // stands alone.
      return withPage(tabs, tab, (pullToRefresh ? List() : kept).concat(data), page, isLastPage);
    }),
  // Page 0 makes the next page 1 count as a first reading and not as a repeat.
  [ActionTypes.USER_PROFILE_TAB_CLEAR]: (state, { user, tab }) =>
    changeTabs(state, user, (tabs) => withPage(tabs, tab, List(), 0, false)),
  // The rows and the last loaded page stay as they were, so a failed next page does not empty the
  // list.
  [ActionTypes.USER_PROFILE_TAB_LOADING_FAILURE]: (state, { user, tab, error }) => ({
    ...changeTabs(state, user, ({ loading, failed }) => ({
      loading: loading.set(tab, 'idle'),
      failed: failed.set(tab, true),
    })),
    loadingError: error,
  }),
  // Takes the row out without a reload. The page number stays, so the page that lost a row can be
  // asked for again and is then handled as a repeat by the success case.
  [ActionTypes.UNBLOCK_USER_SUCCESS]: (state, { user, response }) =>
    changeTabs(state, user, ({ cache }) => ({
      cache: cache.update('blocked_users', List(), (blocks) =>
        blocks.filter(({ id }) => !isSameId(id, response.previous?.id)),
      ),
    })),

  [ActionTypes.MEMBERS_FOLLOW_LOADING]: (state) => ({ ...state, memberActionError: null }),
  [ActionTypes.MEMBER_FOLLOW_SUCCESS]: (state, { response }) => {
    const { currentUser: user } = state;
    // The answer may be about someone other than the member whose profile is open, for example a
    // row in a list; then nothing here changes.
    if (!user || !isSameId(user.id, response.id)) return state;
    // When the record nests its community part in `member_rest`, only that part is replaced, and
    // the outer fields stay.
    return {
      ...state,
      currentUser: user.member_rest ? { ...user, member_rest: response } : response,
      memberActionError: null,
    };
  },
  // The fallback text keeps a failure without a message distinct from null, which means that there
  // was none.
  [ActionTypes.MEMBER_FOLLOW_FAIL]: (state, { errorMessage }) => ({
    ...state,
    memberActionError: errorMessage || 'default',
  }),

  [ActionTypes.USER_PROFILE_TOPIC_LOADING]: (state, { topicId }) => ({
    ...state,
    topicLoading: { type: 'loading', topicId },
  }),
  [ActionTypes.USER_PROFILE_TOPIC_LOADING_SUCCESS]: (state, { topic }) => ({
    ...state,
    topicLoading: { type: 'success', topic },
  }),
  // Replaces the whole object, so the topic's id is gone after a failure. The toasts read
  // `errorCode` from here.
  [ActionTypes.USER_PROFILE_TOPIC_LOADING_FAILURE]: (state, { errorCode }) => ({
    ...state,
    topicLoading: { type: 'error', errorCode },
  }),
});
