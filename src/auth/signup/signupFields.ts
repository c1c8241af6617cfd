/*
 * Holds the fields that the sign-up form asks for and loads them from the site. The slice starts
 * with five default fields; a request or a logout sets off the epic, whose loading, success and
 * failure actions come back to the slice. A success replaces the whole list, while a failure
 * leaves the present one, so there is still a form to fill in.
 */
import type { FormFieldRecord } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { slice } from '@/store/slice';

/** The field that stands for the site's rules: the screen asks for them in its own way. */
export const LEGAL_AGREEMENT_KEY = 'legal_agreement';

interface SignupFieldsState {
  data: FormFieldRecord[];
  /**
   * Tells the site's list from the defaults. It stays false after a failed first load, and stays
   * true while the list is loaded again.
   */
  loaded: boolean;
  loading: boolean;
  /**
   * Outlasts the start of a new load; only a success clears it.
   */
  error: string | null;
}

/**
 * The description repeats the label unless another is given: 'First Name' describes itself, while
 * email and password pass '' to have none.
 */
const field = (id: string, label: string, type = 'textbox', description = label): FormFieldRecord => ({
  id,
  label,
  description,
  type,
  required: true,
  options: '',
  member_type: [],
});

/** What is asked for until the site has said what it wants. */
const defaultFields = [
  field('signup_email', 'Email', 'email', ''),
  field('signup_password', 'Password', 'password', ''),
  field('field_1', 'First Name'),
  field('field_2', 'Last Name'),
  field('field_3', 'Nickname'),
];

export const signupFields = slice<SignupFieldsState>(
  { data: defaultFields, loaded: false, loading: false, error: null },
  {
    [ActionTypes.SIGNUP_FIELDS_FETCH_LOADING]: (state) => ({ ...state, loading: true }),
    [ActionTypes.SIGNUP_FIELDS_FETCH_SUCCESS]: (_, { response }) => ({
      data: response,
      loaded: true,
      loading: false,
      error: null,
    }),
    [ActionTypes.SIGNUP_FIELDS_FETCH_FAILURE]: (state, { errorMessage }) => ({
      ...state,
      loading: false,
      error: errorMessage,
    }),
  },
);

export const signupFieldsFetchRequest = () => makeAction(ActionTypes.SIGNUP_FIELDS_FETCH_REQUEST);
const signupFieldsFetchLoading = () => makeAction(ActionTypes.SIGNUP_FIELDS_FETCH_LOADING);
const signupFieldsFetchSuccess = (response: FormFieldRecord[]) =>
  makeAction(ActionTypes.SIGNUP_FIELDS_FETCH_SUCCESS, { response });
const signupFieldsFetchFail = (errorMessage: string) =>
  makeAction(ActionTypes.SIGNUP_FIELDS_FETCH_FAILURE, { errorMessage });

/** The form may be another one for the next person. */
export const loadSignupFields = createRequestEpic({
  ofType: [ActionTypes.SIGNUP_FIELDS_FETCH_REQUEST, ActionTypes.LOGOUT_SUCCESS],
  // A plain request passes in any case; a logout passes only while custom code has not enabled the
  // sandbox.
  trigger: ({ type }) =>
    type !== ActionTypes.LOGOUT_SUCCESS || !getExternalCodeSetup().appInitialisationApi.sandboxEnabled,
  loadingActionBuilder: signupFieldsFetchLoading,
  requestPromiseBuilder: (_action, _state, api) => api.getSignupFields(),
  successActionBuilder: (_action, fields) => signupFieldsFetchSuccess(fields),
  errorActionBuilder: (error) => errorToAction(error, signupFieldsFetchFail),
});

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof signupFieldsFetchSuccess | typeof signupFieldsFetchFail> {}
}
