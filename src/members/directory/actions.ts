/*
 * Defines the actions of the member directory: loading lists, following, counts and orders, the
 * advanced search form and profile types. A request action starts an effect, which answers with
 * the loading, success or failure action of the same group, and the reducers store the outcome.
 * The groups are merged into `membersActions`, which screens bind and effects call.
 */
import type { MemberRecord, MembersDetails, ProfileTypeRecord, SearchFormRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { listFamily } from '@/store/families';
import { membersSchema, normalized } from '@/store/records/schemas';
import type { SearchPair } from '../search/pairs';

/** Each is also the `scope` that the site is asked for. */
export const filters = ['all', 'personal', 'following', 'followers'] as const;

/**
 * The whole family stays exported beside its creators because the list effect spreads its `rules`.
 */
export const membersList = listFamily('MEMBERS_FETCH', normalized(membersSchema), {
  errorField: 'errorMessage',
  // The search pairs travel in the action itself; the effect turns them into query parameters when
  // it sends the request.
  extra: (searchParams?: readonly SearchPair[]) => ({ searchParams }),
});
export const {
  requested: membersRequested,
  loading: membersLoading,
  success: membersSuccess,
  fail: membersFail,
} = membersList;

export type FollowAction = 'follow' | 'unfollow';

/**
 * All four carry `userId` and `action`, so an answer can be matched to its member while several
 * follow requests are under way, and a failure still tells whether following or unfollowing was
 * tried.
 */
const following = {
  memberFollowRequest: (userId: Id, action: FollowAction) =>
    makeAction(ActionTypes.MEMBER_FOLLOW_REQUEST, { userId, action }),
  membersFollowLoading: (userId: Id, action: FollowAction) =>
    makeAction(ActionTypes.MEMBERS_FOLLOW_LOADING, { userId, action }),
  memberFollowSuccess: (userId: Id, response: Partial<MemberRecord>, action: FollowAction) =>
    makeAction(ActionTypes.MEMBER_FOLLOW_SUCCESS, { userId, response, action }),
  memberFollowFail: (errorMessage: string, userId: Id, action: FollowAction) =>
    makeAction(ActionTypes.MEMBER_FOLLOW_FAIL, { errorMessage, userId, action }),
};

/**
 * There is no loading action in this group: the effect emits a success or a failure and nothing
 * before it.
 */
const details = {
  membersDetailsRequest: (subFilter?: string) => makeAction(ActionTypes.MEMBERS_DETAILS_REQUEST, { subFilter }),
  membersDetailsSuccess: (response: MembersDetails) => makeAction(ActionTypes.MEMBERS_DETAILS_SUCCESS, { response }),
  membersDetailsFail: (errorMessage: string) => makeAction(ActionTypes.MEMBERS_DETAILS_FAIL, { errorMessage }),
};

const searchForm = {
  fetchMembersAdvancedSearchForm: () => makeAction(ActionTypes.MEMBERS_ADVANCED_SEARCH_FORM_REQUEST),
  membersAdvancedSearchFormLoading: () => makeAction(ActionTypes.MEMBERS_ADVANCED_SEARCH_FORM_LOADING),
  membersAdvancedSearchFormSuccess: (response: SearchFormRecord) =>
    makeAction(ActionTypes.MEMBERS_ADVANCED_SEARCH_FORM_SUCCESS, { response }),
  membersAdvancedSearchFormFailure: (error: string) =>
    makeAction(ActionTypes.MEMBERS_ADVANCED_SEARCH_FORM_FAILURE, { error }),
};

const profileTypes = {
  profileTypesRequested: () => makeAction(ActionTypes.PROFILE_TYPE_REQUEST),
  profileTypesRequestLoading: () => makeAction(ActionTypes.PROFILE_TYPE_REQUEST_LOADING),
  profileTypesRequestSuccess: (data: ProfileTypeRecord[]) =>
    makeAction(ActionTypes.PROFILE_TYPE_REQUEST_SUCCESS, { data }),
  profileTypesRequestFailure: (error: string) => makeAction(ActionTypes.PROFILE_TYPE_REQUEST_FAILURE, { error }),
};

/**
 * Creators are spread into one flat object, so names must differ between the groups; of two equal
 * names the later would win silently.
 */
export const membersActions = { ...following, ...details, ...searchForm, ...profileTypes };

/**
 * Adds the payloads of these creators to the store's action type by declaration merging, which
 * exists for the compiler alone. A new group has to be spread into `membersActions` for its fields
 * to be known here.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof membersList | typeof membersActions> {}
}
