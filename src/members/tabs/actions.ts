/*
 * Builds the actions for a profile: one group for the list of its tabs, the other for what a tab
 * holds and for single topics. A request sets off an effect, which answers with a loading action
 * and then a success or a failure. They carry the member's id or record, so that answers for
 * different profiles can be told apart. The module block at the end adds their fields to those the
 * store knows by action type.
 */
import type { ForumTopic, MemberRecord, ProfileTab } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

/** Which tabs a member's profile has. */
export const profileTabsActions = {
  requestProfileTabs: (userId: Id) => makeAction(ActionTypes.PROFILE_TABS_FETCH_REQUEST, { userId }),
  profileTabsFetchLoading: (userId: Id) => makeAction(ActionTypes.PROFILE_TABS_FETCH_LOADING, { userId }),
  profileTabsFetchSuccess: (userId: Id, tabs: ProfileTab[]) =>
    makeAction(ActionTypes.PROFILE_TABS_FETCH_SUCCESS, { userId, tabs }),
  profileTabsFetchFail: (userId: Id, errorMessage: string) =>
    makeAction(ActionTypes.PROFILE_TABS_FETCH_FAILURE, { userId, errorMessage }),
};

/** What is in them. */
export const userProfileActions = {
  userProfileStarted: (user: MemberRecord) => makeAction(ActionTypes.USER_PROFILE_STARTED, { user }),
  // This and `userProfileWillUnmount` both end the member's tab and topic requests that are still
  // under way.
  userProfileStopped: (user: MemberRecord) => makeAction(ActionTypes.USER_PROFILE_STOPPED, { user }),
  userProfileWillUnmount: (user: MemberRecord) => makeAction(ActionTypes.USER_PROFILE_WILL_UNMOUNT, { user }),

  // False asks for the next page and is dropped while the tab is loading or complete; true asks
  // for page 1 whatever the state.
  userProfileTabRequest: (user: MemberRecord, tab: string, pullToRefresh = false) =>
    makeAction(ActionTypes.USER_PROFILE_TAB_REQUEST, { user, tab, pullToRefresh }),
  userProfileTabLoading: (user: MemberRecord, tab: string, pullToRefresh = false) =>
    makeAction(ActionTypes.USER_PROFILE_TAB_LOADING, { user, tab, pullToRefresh }),
  userProfileTabLoadingSuccess: (
    user: MemberRecord,
    tab: string,
    pullToRefresh: boolean,
    data: unknown[],
    page: number,
    isLastPage: boolean,
  ) => makeAction(ActionTypes.USER_PROFILE_TAB_LOADING_SUCCESS, { user, tab, page, pullToRefresh, data, isLastPage }),
  userProfileTabLoadingError: (user: MemberRecord, tab: string, pullToRefresh: boolean, error: string) =>
    makeAction(ActionTypes.USER_PROFILE_TAB_LOADING_FAILURE, { user, tab, pullToRefresh, error }),
  // Carries no `pullToRefresh`, and since only `false` lets a running page go on, a clearing ends
  // it.
  userProfileTabClear: (user: MemberRecord, tab: string) =>
    makeAction(ActionTypes.USER_PROFILE_TAB_CLEAR, { user, tab }),

  userProfileTopicRequest: (user: MemberRecord, topicId: Id) =>
    makeAction(ActionTypes.USER_PROFILE_TOPIC_REQUEST, { user, topicId }),
  userProfileTopicLoading: (user: MemberRecord, topicId: Id) =>
    makeAction(ActionTypes.USER_PROFILE_TOPIC_LOADING, { user, topicId }),
  userProfileTopicLoadingSuccess: (user: MemberRecord, topic: ForumTopic) =>
    makeAction(ActionTypes.USER_PROFILE_TOPIC_LOADING_SUCCESS, { user, topic }),
  // The effect passes its error message as `errorCode`.
  userProfileTopicLoadingFailure: (user: MemberRecord, topicId: Id, errorCode = 'default') =>
    makeAction(ActionTypes.USER_PROFILE_TOPIC_LOADING_FAILURE, { user, topicId, errorCode }),
};

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof profileTabsActions | typeof userProfileActions> {
    // Only custom code dispatches these two.
    PROFILE_DETAILS_LOADED: { details: { tabs?: ProfileTab[] } };
    PROFILE_DETAILS_FAILED: { errorCode?: string };
  }
}
