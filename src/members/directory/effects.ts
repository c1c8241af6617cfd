/*
 * Turns the directory's request actions into calls to the site and their answers into success or
 * failure actions. Lists go through `createListEpic`, single requests through `createRequestEpic`,
 * and the details have an epic written out by hand. Custom code can change the query of the
 * members list before it is sent.
 */
import { of } from 'rxjs';
import { catchError, map, switchMap } from 'rxjs/operators';
import { getExternalCodeSetup } from '@/hooks';
import { isSameId } from '@/lib/id';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import {
  asObservable,
  createListEpic,
  createRequestEpic,
  ofType,
  untilLogout,
  untilRepeated,
  type Epic,
  type ListQuery,
} from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import type { RootState } from '@/store/state';
import { searchPairsToQuery } from '../search/pairs';
import { membersActions as actions, membersList } from './actions';

/**
 * The hook's result stands in for the whole query, and only `per_page` is kept if the hook leaves
 * it out. A hook that returns just { scope: 'all' } to a query with 15 per page gives those two
 * parameters, without page or search; to add something it must return the old parameters as well.
 */
export const getMembersParamFactory = (_action: Action, _state: RootState, params: ListQuery): ListQuery => ({
  per_page: params.per_page,
  ...getExternalCodeSetup().membersListHooksApi.fetchParamsFilter(params),
});

const loadMembersToList = createListEpic({
  ...membersList.rules,
  slice: 'members',
  // Subfilters are spread last and can replace the parameters before them. The advanced search
  // pairs are added after the hook has run, so it does not see them and they win over its result.
  params: (action, page, state) => {
    const { filter, searchTerm, subfilters, searchParams } = action;
    const params = { per_page: 15, page, scope: filter, search: searchTerm, ...subfilters };
    return { ...getMembersParamFactory(action, state, params), ...searchPairsToQuery(searchParams) };
  },
  send: (api, query) => api.fetchMembersFull(query),
});

const membersDetails: Epic = (action$, { getState }, { getApi }) =>
  action$.pipe(
    ofType(ActionTypes.MEMBERS_DETAILS_REQUEST),
    switchMap(({ subFilter }) => {
      // The error is caught on the inner stream. Caught further out, the first failure would end
      // the epic and later requests would go unanswered.
      const answer$ = asObservable(getApi(getState().config).membersDetails({ type: subFilter })).pipe(
        map(actions.membersDetailsSuccess),
        catchError((error: unknown) => of(errorToAction(error, actions.membersDetailsFail))),
      );
      // `switchMap` drops an answer still awaited when a new request comes, so a slow reply for an
      // earlier subfilter cannot overwrite the newer one.
      return untilLogout(answer$, action$);
    }),
  );

const loadProfileTypes = createRequestEpic({
  ofType: ActionTypes.PROFILE_TYPE_REQUEST,
  loadingActionBuilder: actions.profileTypesRequestLoading,
  requestPromiseBuilder: (_action, _state, api) => api.getProfileTypes(),
  // Keeps the types that can serve as a filter: `enable_filter` must be exactly the string '1',
  // and labels must be present.
  successActionBuilder: (_action, types) =>
    actions.profileTypesRequestSuccess(types.filter(({ enable_filter, labels }) => enable_filter === '1' && labels)),
  // An empty message becomes 'default', so the stored error is never an empty string that would
  // read as no error.
  errorActionBuilder: (error) =>
    errorToAction(error, (message) => actions.profileTypesRequestFailure(message || 'default')),
});

const followMember = createRequestEpic({
  ofType: ActionTypes.MEMBER_FOLLOW_REQUEST,
  loadingActionBuilder: ({ userId, action }) => actions.membersFollowLoading(userId, action),
  requestPromiseBuilder: ({ userId, action }, _state, api) => api.followMember(userId, { action }),
  successActionBuilder: ({ userId, action }, member) => actions.memberFollowSuccess(userId, member, action),
  errorActionBuilder: (error, _state, { userId, action }) =>
    errorToAction(error, (message) => actions.memberFollowFail(message, userId, action)),
  // A repeat is the same action type for the same member: unfollowing 5 while following 5 is
  // pending counts as one, following 6 does not. Requests for different members therefore run side
  // by side.
  afterModifications: (output$, action$, _store, { type, userId }) =>
    untilRepeated(output$, action$, type, (later) => isSameId(later.userId, userId)),
});

const loadMembersAdvancedSearchForm = createRequestEpic({
  ofType: ActionTypes.MEMBERS_ADVANCED_SEARCH_FORM_REQUEST,
  // The form is fetched once: not while a request is running, nor when its fields are there. After
  // a failure both conditions hold again, so the next request goes through.
  trigger: (_action, { members: { advancedSearchForm: form } }) => !form.data.fields && !form.loading,
  loadingActionBuilder: actions.membersAdvancedSearchFormLoading,
  requestPromiseBuilder: (_action, _state, api) => api.fetchMembersAdvancedSearchForm(),
  successActionBuilder: (_action, form) => actions.membersAdvancedSearchFormSuccess(form),
  errorActionBuilder: (error) => errorToAction(error, actions.membersAdvancedSearchFormFailure),
});

export const directoryEffects = {
  loadMembersToList,
  membersDetails,
  loadProfileTypes,
  followMember,
  loadMembersAdvancedSearchForm,
};
