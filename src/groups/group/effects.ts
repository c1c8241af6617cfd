/*
 * Runs the side effects of a single group: loading its record, tabs and settings, opening its
 * screen, and closing it after a hidden group is left. loadSingleSocialGroup listens for explicit
 * requests and for events after which the stored record may be stale or absent, and asks for a
 * missing forum as well. The tab and section epics come from createRequestEpic, which is given
 * builders for the loading, success and failure actions. Ids are compared through isSameId or as
 * strings, so 12 and '12' can meet.
 */
import { CommonActions } from '@react-navigation/native';
import { concat, EMPTY, filter, groupBy, ignoreElements, mergeMap, of, switchMap, takeUntil, tap } from 'rxjs';
import { singleForumActions } from '@/forums/forum/actions';
import { getForumsMap } from '@/forums/forum/selectors';
import { isSameId, type Id } from '@/lib/id';
import { toGroup } from '@/navigation';
import { isOfType, makeAction, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createRecordLoader, createRequestEpic, ofType, type Epic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import type { IoOptions, RootState } from '@/store/state';
import { getGroup } from '../cache/selectors';
import { groupIdOf, untilReplacedBy } from '../queries';
import { groupActions } from './actions';

const groupLoader = createRecordLoader({
  cached: getGroup,
  send: (api, id, { auth, config }) =>
    api.fetchGroup(auth.token, { _embed: true }, id, config.app_id, config.app_version),
  success: groupActions.socialGroupRequestSuccess,
  failure: groupActions.socialGroupRequestFailure,
});

/**
 * Decides which actions start a load of the record. The type is checked first in each case, since
 * that narrows the fields that can be read.
 */
const needsGroup = (action: Action, state: RootState) => {
  // Saving the 'create' tab starts no load; a save on another tab does.
  if (isOfType(action, ActionTypes.GROUP_UPDATE_SUCCESS)) return action.tab !== 'create';
  if (isOfType(action, ActionTypes.MESSAGE_SET_THREAD)) {
    // A thread may belong to no group: null or 0 loads nothing, while 12 starts a load if group 12
    // isn't cached yet.
    return typeof action.groupId === 'number' && action.groupId > 0 && !getGroup(state, action.groupId);
  }
  // Some answers lack the group, which alone tells that the member is in it.
  if (isOfType(action, ActionTypes.SOCIAL_GROUP_JOIN_SUCCESS)) {
    // An answer with the group embedded needs no second request, and neither does an action other
    // than joining.
    return action.action === 'join_group' && !action.response._embedded?.group?.[0];
  }
  return isOfType(
    action,
    ActionTypes.SOCIAL_GROUP_REQUEST,
    ActionTypes.GROUP_SINGLE_EDIT_DETAILS_SUCCESS,
    // The group tells whether it has another organiser, without whom the last one can't leave.
    ActionTypes.PROMOTING_SUCCESS,
  );
};

/**
 * Follows a loaded group with a request for its forum. Forum 31 is requested unless the map has
 * the key '31'; with forum 0 or none, or after an outcome other than success, nothing is added.
 */
const missingForumOf = (outcome: Action, state: RootState) => {
  const forumId = isOfType(outcome, ActionTypes.SOCIAL_GROUP_REQUEST_SUCCESS) && outcome.group.forum;
  return forumId && !getForumsMap(state).has(String(forumId))
    ? of(singleForumActions.singleForumRequest(forumId))
    : EMPTY;
};

/** Joining and leaving bring a newer record than a request that was sent before. */
const outdatesGroup = (later: Action, id: Id) =>
  later.type === ActionTypes.LOGOUT ||
  (isOfType(later, ActionTypes.SOCIAL_GROUP_JOIN_SUCCESS, ActionTypes.GROUP_REQUEST_CREATE_SUCCESS) &&
    isSameId(groupIdOf(later), id));

/**
 * closeLostGroup goes back one step, so it must know that this group's screen is the current one;
 * otherwise it would close another.
 */
const isOpen = (groupId: Id, navigationService: IoOptions['navigationService']) => {
  const { name, params }: { name?: string; params?: { group?: { id?: Id } } } =
    navigationService.getCurrentRoute() ?? {};
  return name === 'GroupsSingleScreen' && isSameId(params?.group?.id, groupId);
};

/**
 * One stream per group id: within it switchMap drops the earlier load when a newer trigger comes,
 * while the outer mergeMap lets groups 12 and 15 load side by side. takeUntil sits inside
 * switchMap, so it ends just the running load and the stream still serves later triggers.
 */
const loadSingleSocialGroup: Epic = (action$, { getState }, io) =>
  action$.pipe(
    filter((action) => needsGroup(action, getState())),
    groupBy((action) => String(groupIdOf(action))),
    mergeMap((request$) =>
      request$.pipe(
        switchMap((action) =>
          concat(of(groupActions.socialGroupLoading()), groupLoader.load(getState, groupIdOf(action), io)).pipe(
            mergeMap((outcome) => concat(of(outcome), missingForumOf(outcome, getState()))),
            takeUntil(action$.pipe(filter((later) => outdatesGroup(later, groupIdOf(action))))),
          ),
        ),
      ),
    ),
  );

/** The screen opens with what there is, and fills in when the record arrives. */
const navigateToGroup: Epic = (action$, { getState }, io) =>
  action$.pipe(
    ofType(ActionTypes.NAVIGATE_TO_GROUP),
    mergeMap(({ group }) => {
      toGroup(io.navigationService, group);
      // An object with a single key is taken for a bare id: { id: 12 } is requested unless cached,
      // while a record with a name as well is not. The done action follows in both cases.
      const isUnknown = Object.keys(group).length === 1 && group.id && !getGroup(getState(), group.id);
      const done = makeAction(ActionTypes.NAVIGATE_TO_GROUP_DONE);
      return isUnknown ? [groupActions.socialGroupRequested(group.id), done] : [done];
    }),
  );

/** Whoever leaves a hidden group can't see it any more, so its screen closes. */
const closeLostGroup: Epic = (action$, { getState }, { navigationService }) =>
  action$.pipe(
    ofType(ActionTypes.SOCIAL_GROUP_JOIN_SUCCESS),
    filter(
      ({ action, groupId }) =>
        isOpen(groupId, navigationService) && action === 'leave_group' && !getGroup(getState(), groupId),
    ),
    tap(() => navigationService.dispatch(CommonActions.goBack())),
    ignoreElements(),
  );

/** Which tabs a member has follows from their role and from the group's settings. They also count the group's people. */
const tabChanges = [
  ActionTypes.SOCIAL_GROUP_TAB_REQUEST,
  ActionTypes.GROUP_UPDATE_SUCCESS,
  ActionTypes.SOCIAL_GROUP_JOIN_SUCCESS,
  ActionTypes.GROUP_REQUEST_CREATE_SUCCESS,
  ActionTypes.GROUP_REQUEST_MODIFY_SUCCESS,
  ActionTypes.PROMOTING_SUCCESS,
] as const;

/**
 * untilReplacedBy gets the same list that the epic listens to, so a type added to tabChanges
 * reaches both.
 */
const socialGroupTabRequest = createRequestEpic({
  ofType: tabChanges,
  // tabChanges mixes several action types, so the id is read through groupIdOf rather than from
  // one field.
  loadingActionBuilder: (action) => groupActions.socialGroupTabRequestLoading(true, groupIdOf(action)),
  requestPromiseBuilder: (action, _state, api) => api.socialGroupTabRequest(groupIdOf(action)),
  // A reply whose `tabs` is missing or not an array counts as no tabs, so the store receives an
  // array either way.
  successActionBuilder: (action, reply) =>
    groupActions.socialGroupTabRequestSuccess(Array.isArray(reply?.tabs) ? reply.tabs : [], groupIdOf(action)),
  errorActionBuilder: (error, _state, action) =>
    errorToAction(error, (text) => groupActions.socialGroupTabRequestFailure(text, groupIdOf(action))),
  afterModifications: untilReplacedBy(...tabChanges),
});

/**
 * Both sections use the same API call and differ by section name. `stem` picks the creators:
 * 'groupSettingsRequest' leads to groupSettingsRequestLoading and its two siblings. Typing it as
 * two literals lets TypeScript check that those names exist.
 */
const sectionLoader = (
  type: typeof ActionTypes.GROUP_SETTINGS_REQUEST | typeof ActionTypes.GROUP_SINGLE_DETAILS_REQUEST,
  section: string,
  stem: 'groupSettingsRequest' | 'groupSingleDetails',
) =>
  createRequestEpic({
    ofType: type,
    loadingActionBuilder: ({ groupId }) => groupActions[`${stem}Loading`](groupId),
    requestPromiseBuilder: ({ groupId }, _state, api) => api.groupsSettings(groupId, section),
    successActionBuilder: ({ groupId }, fields) => groupActions[`${stem}Success`](fields, groupId),
    errorActionBuilder: (error, _state, { groupId }) =>
      errorToAction(error, (text) => groupActions[`${stem}Failure`](text, groupId)),
    afterModifications: untilReplacedBy(type),
  });

export const groupEpics = {
  loadSingleSocialGroup,
  navigateToGroup,
  closeLostGroup,
  socialGroupTabRequest,
  loadGroupSettings: sectionLoader(ActionTypes.GROUP_SETTINGS_REQUEST, 'group-settings', 'groupSettingsRequest'),
  loadGroupSingleDetails: sectionLoader(ActionTypes.GROUP_SINGLE_DETAILS_REQUEST, 'edit-details', 'groupSingleDetails'),
};
