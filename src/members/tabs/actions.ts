import type { ForumTopic, Member, ProfileTab } from '@/api/records';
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
  userProfileStarted: (user: Member) => makeAction(ActionTypes.USER_PROFILE_STARTED, { user }),
  userProfileStopped: (user: Member) => makeAction(ActionTypes.USER_PROFILE_STOPPED, { user }),
  userProfileWillUnmount: (user: Member) => makeAction(ActionTypes.USER_PROFILE_WILL_UNMOUNT, { user }),

  userProfileTabRequest: (user: Member, tab: string, pullToRefresh = false) =>
    makeAction(ActionTypes.USER_PROFILE_TAB_REQUEST, { user, tab, pullToRefresh }),
  userProfileTabLoading: (user: Member, tab: string, pullToRefresh = false) =>
    makeAction(ActionTypes.USER_PROFILE_TAB_LOADING, { user, tab, pullToRefresh }),
  userProfileTabLoadingSuccess: (
    user: Member,
    tab: string,
    pullToRefresh: boolean,
    data: unknown[],
    page: number,
    isLastPage: boolean,
  ) => makeAction(ActionTypes.USER_PROFILE_TAB_LOADING_SUCCESS, { user, tab, page, pullToRefresh, data, isLastPage }),
  userProfileTabLoadingError: (user: Member, tab: string, pullToRefresh: boolean, error: string) =>
    makeAction(ActionTypes.USER_PROFILE_TAB_LOADING_FAILURE, { user, tab, pullToRefresh, error }),
  userProfileTabClear: (user: Member, tab: string) => makeAction(ActionTypes.USER_PROFILE_TAB_CLEAR, { user, tab }),

  userProfileTopicRequest: (user: Member, topicId: Id) =>
    makeAction(ActionTypes.USER_PROFILE_TOPIC_REQUEST, { user, topicId }),
  userProfileTopicLoading: (user: Member, topicId: Id) =>
    makeAction(ActionTypes.USER_PROFILE_TOPIC_LOADING, { user, topicId }),
  userProfileTopicLoadingSuccess: (user: Member, topic: ForumTopic) =>
    makeAction(ActionTypes.USER_PROFILE_TOPIC_LOADING_SUCCESS, { user, topic }),
  userProfileTopicLoadingFailure: (user: Member, topicId: Id, errorCode = 'default') =>
    makeAction(ActionTypes.USER_PROFILE_TOPIC_LOADING_FAILURE, { user, topicId, errorCode }),
};

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof profileTabsActions | typeof userProfileActions> {
    // Only custom code dispatches these two.
    PROFILE_DETAILS_LOADED: { details: { tabs?: ProfileTab[] } };
    PROFILE_DETAILS_FAILED: { errorCode?: string };
  }
}
