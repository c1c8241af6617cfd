/*
 * Holds the state of the directory: a list for each filter, the profile types, the details, the
 * progress of following and the advanced search form. Selectors and effects read these parts by
 * the keys given to `combine`.
 */
import type { SearchFormRecord } from '@/api/records';
import { ActionTypes } from '@/store/actionTypes';
import { createListTransform, createSimpleLoadingReducer, directoryDetails, listsOf, requestOf } from '@/store/lists';
import { combine, slice } from '@/store/slice';
import { filters } from './actions';

const details = directoryDetails('MEMBERS_DETAILS');

/**
 * `data` starts as an empty object, and its missing `fields` tell the effect that the form has not
 * been fetched.
 */
const advancedSearchForm = slice<{ loading: boolean; data: Partial<SearchFormRecord>; error: string | null }>(
  { loading: false, data: {}, error: null },
  {
    [ActionTypes.MEMBERS_ADVANCED_SEARCH_FORM_LOADING]: (state) => ({ ...state, loading: true }),
    [ActionTypes.MEMBERS_ADVANCED_SEARCH_FORM_SUCCESS]: (state, { response }) => ({
      ...state,
      loading: false,
      data: response,
    }),
    // Clearing `loading` matters here, as the effect refuses to fetch the form while it is set.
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
