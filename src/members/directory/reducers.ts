import type { MembersDetails, SearchFormRecord } from '@/api/records';
import { ActionTypes } from '@/store/actionTypes';
import { createListTransform, createSimpleLoadingReducer, listsOf, requestOf } from '@/store/lists';
import { combine, slice } from '@/store/slice';
import { filters } from './actions';

type Details = {
  filters?: MembersDetails['tabs'];
  subfilters?: MembersDetails['order_options'];
  loading: boolean;
  loaded: boolean;
  errorMessage: string | false | null;
};

const details = slice<Details>(
  { errorMessage: null, loading: false, loaded: false },
  {
    [ActionTypes.MEMBERS_DETAILS_REQUEST]: (state) => ({ ...state, loading: true, loaded: false, errorMessage: false }),
    [ActionTypes.MEMBERS_DETAILS_SUCCESS]: (_, { response }) => ({
      filters: response.tabs,
      subfilters: response.order_options,
      loading: false,
      loaded: true,
      errorMessage: false,
    }),
    [ActionTypes.MEMBERS_DETAILS_FAIL]: (state, { errorMessage }) => ({
      ...state,
      loading: false,
      loaded: false,
      errorMessage,
    }),
  },
);

const advancedSearchForm = slice<{ loading: boolean; data: Partial<SearchFormRecord>; error: string | null }>(
  { loading: false, data: {}, error: null },
  {
    [ActionTypes.MEMBERS_ADVANCED_SEARCH_FORM_LOADING]: (state) => ({ ...state, loading: true }),
    [ActionTypes.MEMBERS_ADVANCED_SEARCH_FORM_SUCCESS]: (state, { response }) => ({
      ...state,
      loading: false,
      data: response,
    }),
    [ActionTypes.MEMBERS_ADVANCED_SEARCH_FORM_FAILURE]: (state, { error }) => ({ ...state, loading: false, error }),
  },
);

export const members = combine({
  ...listsOf(filters, 'MEMBERS_FETCH'),
  profileTypes: requestOf('PROFILE_TYPE'),
  details,
  follow: createSimpleLoadingReducer(
    ActionTypes.MEMBERS_FOLLOW_LOADING,
    ActionTypes.MEMBER_FOLLOW_SUCCESS,
    ActionTypes.MEMBER_FOLLOW_FAIL,
  ),
  advancedSearchForm,
});

export const persistorTransform = createListTransform(filters, true);
