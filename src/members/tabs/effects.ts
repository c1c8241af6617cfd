/*
 * Loads a profile's tabs, the pages of their items and single topics, and asks for the tabs anew
 * when a connection or group changes. Each loader is a request epic: a trigger may drop the
 * request, a loading action goes out, and the answer becomes a success or an error action.
 * `getTabContent` supplies the state from which the next page is worked out. Tab and topic
 * requests end at logout or when the profile closes, so late answers don't reach the store.
 */
import type { Observable } from 'rxjs';
import { filter, mergeMap, takeUntil } from 'rxjs/operators';
import type { MemberRecord } from '@/api/records';
import { isSameId, type Id } from '@/lib/id';
import { isOfType, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, untilLogout, untilRepeated, type Epic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { pageAfterRemovals } from '@/store/lists';
import type { RootState } from '@/store/state';
import { getCurrentUserId } from '../users/selectors';
import { profileTabsActions, userProfileActions as actions } from './actions';
import { TAB_PAGE_SIZE } from './ids';
import { tabRequests } from './requests';
import { getTabContent } from './selectors';

const loadProfileTabs = createRequestEpic({
  ofType: ActionTypes.PROFILE_TABS_FETCH_REQUEST,
  loadingActionBuilder: ({ userId }) => profileTabsActions.profileTabsFetchLoading(userId),
  requestPromiseBuilder: ({ userId }, _state, api) => api.getProfileTabs(userId),
  // `Object.values` takes an array or a keyed object alike, a missing `tabs` gives an empty list,
  // and empty entries are dropped.
  successActionBuilder: ({ userId }, { tabs }) =>
    profileTabsActions.profileTabsFetchSuccess(userId, Object.values(tabs ?? []).filter(Boolean)),
  errorActionBuilder: (error, _state, { userId }) =>
    errorToAction(error, (message) => profileTabsActions.profileTabsFetchFail(userId, message)),
  // Only a later request for the same member matches; those for other members leave this one
  // alone.
  afterModifications: (output$, action$, _store, { type, userId }) =>
    untilRepeated(output$, action$, type, (later) => isSameId(later.userId, userId)),
});

/** Whose connections or groups are now more or fewer. */
function changedProfiles(action: Action, state: RootState): Id[] {
  // 0 when nobody is logged in; `refreshProfileTabs` passes it over unless tabs are held under
  // that id.
  const own = getCurrentUserId(state) ?? 0;
  if (isOfType(action, ActionTypes.FRIEND_REMOVE_SUCCESS)) return [own, action.friendId];
  if (isOfType(action, ActionTypes.FRIEND_REQUEST_MODIFY_SUCCESS))
    return action.modifyAction === 'accept' ? [own, action.friendId] : [];
  const isOwn =
    isOfType(action, ActionTypes.SOCIAL_GROUP_JOIN_SUCCESS, ActionTypes.GROUP_DELETE_SUCCESS) ||
    // It answers a request to connect, or an invitation to a group.
    isOfType(action, ActionTypes.NOTIFICATION_ACTION_SUCCESS) ||
    (isOfType(action, ActionTypes.GROUP_INVITE_MODIFY_SUCCESS) && action.modifyAction === 'accept') ||
    (isOfType(action, ActionTypes.GROUP_UPDATE_SUCCESS) && action.tab === 'create');
  return isOwn ? [own] : [];
}

/** The tabs say how many there are. */
const refreshProfileTabs: Epic = (action$, { getState }) =>
  action$.pipe(
    mergeMap((action) => {
      // Only profiles whose tabs are already held are asked for again: if friend 12 is accepted
      // and just the own tabs are held, one request goes out. The request itself changes no
      // profile, so it doesn't set off another.
      const { profileTabs } = getState();
      return changedProfiles(action, getState())
        .filter((id) => profileTabs.byUserId.has(String(id)))
        .map((id) => profileTabsActions.requestProfileTabs(String(id)));
    }),
  );

const closesProfileOf = ({ id }: MemberRecord, later: Action) =>
  isOfType(later, ActionTypes.USER_PROFILE_STOPPED, ActionTypes.USER_PROFILE_WILL_UNMOUNT) &&
  isSameId(later.user.id, id);

/** A page that came after a refresh or a clearing would be added to rows that it doesn't follow. */
const startsTabAnew = ({ id }: MemberRecord, tab: string, later: Action) =>
  isOfType(later, ActionTypes.USER_PROFILE_TAB_REQUEST, ActionTypes.USER_PROFILE_TAB_CLEAR) &&
  isSameId(later.user.id, id) &&
  later.tab === tab &&
  later.pullToRefresh !== false;

const until = (output$: Observable<Action>, action$: Observable<Action>, ends: (later: Action) => boolean) =>
  untilLogout(output$, action$).pipe(takeUntil(action$.pipe(filter(ends))));

const loadUserProfileData = createRequestEpic({
  ofType: ActionTypes.USER_PROFILE_TAB_REQUEST,
  trigger: ({ user, tab, pullToRefresh }, state) => {
    const { loadingState, isLastPage } = getTabContent(state, user.id, tab);
    // `hasOwn` drops tabs without an entry, such as `friends`, and names that objects inherit; the
    // `!` in the request builder relies on it. A refresh passes even while a page is loading,
    // since `afterModifications` ends that page.
    return Object.hasOwn(tabRequests, tab) && (pullToRefresh || (loadingState === 'idle' && !isLastPage));
  },
  loadingActionBuilder: ({ user, tab, pullToRefresh }) => actions.userProfileTabLoading(user, tab, pullToRefresh),
  requestPromiseBuilder: ({ user, tab, pullToRefresh }, state, api, token, appId, appVersion) => {
    const { send, isUnpaged = false } = tabRequests[tab]!;
    const { items: held, lastLoadedPage } = getTabContent(state, user.id, tab);
    // Only members who were unblocked leave a list.
    const removedCount = Math.max(lastLoadedPage * TAB_PAGE_SIZE - held.size, 0);
    // Pages before the last are full, so missing items mean removals: two pages with 37 items held
    // give 40 - 37 = 3. A short last page isn't mistaken for this, as the trigger lets only a
    // refresh follow it, and a refresh takes page 1.
    const page = pullToRefresh ? 1 : pageAfterRemovals(lastLoadedPage, removedCount, TAB_PAGE_SIZE);
    const asked = { id: user.id, paging: { page, per_page: TAB_PAGE_SIZE }, token, appId, appVersion };
    // Fewer than 20 items mark the end. With exactly 40 in all, pages 1 and 2 are full and an
    // empty page 3 ends the list.
    return send(api, asked).then((items) => ({ items, page, isLastPage: isUnpaged || items.length < TAB_PAGE_SIZE }));
  },
  successActionBuilder: ({ user, tab, pullToRefresh }, { items, page, isLastPage }) =>
    actions.userProfileTabLoadingSuccess(user, tab, pullToRefresh, items, page, isLastPage),
  errorActionBuilder: (error, _state, { user, tab, pullToRefresh }) =>
    errorToAction(error, (message) => actions.userProfileTabLoadingError(user, tab, pullToRefresh, message)),
  // A request for the next page doesn't end the running one; the trigger drops it instead.
  afterModifications: (output$, action$, _store, { user, tab }) =>
    until(output$, action$, (later) => closesProfileOf(user, later) || startsTabAnew(user, tab, later)),
});

const loadTopicForUser = createRequestEpic({
  ofType: ActionTypes.USER_PROFILE_TOPIC_REQUEST,
  // Drops a second request for the topic being loaded; one for another topic passes, without
  // ending the first.
  trigger: ({ topicId }, { userProfile: { topicLoading } }) =>
    !(topicLoading?.type === 'loading' && isSameId(topicLoading.topicId, topicId)),
  loadingActionBuilder: ({ user, topicId }) => actions.userProfileTopicLoading(user, topicId),
  requestPromiseBuilder: ({ topicId }, _state, api, token, appId, appVersion) =>
    api.fetchTopic(token ?? '', { _embed: true, topicId }, appId, appVersion),
  successActionBuilder: ({ user }, topic) => actions.userProfileTopicLoadingSuccess(user, topic),
  errorActionBuilder: (error, _state, { user, topicId }) =>
    errorToAction(error, (message) => actions.userProfileTopicLoadingFailure(user, topicId, message)),
  afterModifications: (output$, action$, _store, { user }) =>
    until(output$, action$, (later) => closesProfileOf(user, later)),
});

export const tabEffects = { loadProfileTabs, refreshProfileTabs, loadUserProfileData, loadTopicForUser };
