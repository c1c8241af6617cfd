/** The site's forms: loading one, sending its answers, and their results. */
import { List, Map } from 'immutable';
import { arrayOfObjectsValidation, objectValidation } from '@/api/validators';
import type { SurveyRecord } from '@/api/records';
import { makeAction } from '@/store/action';
import { createRequestEpic, untilLogout } from '@/store/effects';
import { getErrorMessage } from '@/store/effects/errors';
import { combine, slice } from '@/store/slice';

/** The answers by the id of their field or input, and the form's id as `form_id`. */
export type SurveyEntry = Record<string, string | number>;

/**
 * Takes the type first and the cause later, so the result can be handed to an effect as its error
 * builder. An empty message becomes "default", so a failure always carries some text.
 */
const failure =
  <Type extends string>(type: Type) =>
  (cause: unknown) =>
    makeAction(type, { error: getErrorMessage(cause) || 'default' });

/**
 * Each of the three requests has four actions: the request itself, loading, success and failure.
 * Screens dispatch the first, and the effects below answer with the others.
 */
export const SurveyActions = {
  dataRequest: (id: number) => makeAction('SURVEY_DATA_REQUEST', { id }),
  dataLoading: (id: number) => makeAction('SURVEY_DATA_REQUEST_LOADING', { id }),
  dataSuccess: (id: number, data: SurveyRecord) => makeAction('SURVEY_DATA_REQUEST_SUCCESS', { id, data }),
  dataFailure: failure('SURVEY_DATA_REQUEST_FAILURE'),

  entryRequest: (id: number, entries: SurveyEntry) => makeAction('SURVEY_ENTRY_REQUEST', { id, entries }),
  entryLoading: () => makeAction('SURVEY_ENTRY_REQUEST_LOADING'),
  entrySuccess: (data: object) => makeAction('SURVEY_ENTRY_REQUEST_SUCCESS', { data }),
  entryFailure: failure('SURVEY_ENTRY_REQUEST_FAILURE'),

  resultRequest: () => makeAction('SURVEY_RESULT_REQUEST'),
  resultLoading: () => makeAction('SURVEY_RESULT_REQUEST_LOADING'),
  resultSuccess: (data: object[]) => makeAction('SURVEY_RESULT_REQUEST_SUCCESS', { data }),
  resultFailure: failure('SURVEY_RESULT_REQUEST_FAILURE'),
};

/**
 * Adds the fields of these actions to the store's own types, so that the reducers and effects
 * below know what each type carries.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof SurveyActions> {}
}

/**
 * A success leaves `error` out altogether, so it can be undefined as well as null.
 */
interface Request<Data> {
  isLoading: boolean;
  data: Data;
  error?: string | null;
}

/**
 * Loaded forms stay under their ids, but `isLoading` and `error` are shared by all of them. While
 * form 2 loads, the flag is also true for a screen that shows form 1.
 */
const formData = slice<Request<Map<number, SurveyRecord>>>(
  { isLoading: false, data: Map(), error: null },
  {
    SURVEY_DATA_REQUEST_LOADING: (state) => ({ ...state, isLoading: true, error: null }),
    // `set` gives a new map that still holds the other forms, and a form loaded again replaces its
    // older copy.
    SURVEY_DATA_REQUEST_SUCCESS: (state, { id, data }) => ({ isLoading: false, data: state.data.set(id, data) }),
    SURVEY_DATA_REQUEST_FAILURE: (state, { error }) => ({ ...state, isLoading: false, error }),
  },
);

/** The last submission only. */
const entries = slice<Request<object | null>>(
  { isLoading: false, data: null, error: null },
  {
    // Drops the reply to the submission before, so that `data` is null until this one has
    // succeeded.
    SURVEY_ENTRY_REQUEST_LOADING: () => ({ isLoading: true, data: null, error: null }),
    SURVEY_ENTRY_REQUEST_SUCCESS: (_state, { data }) => ({ isLoading: false, data }),
    SURVEY_ENTRY_REQUEST_FAILURE: (state, { error }) => ({ ...state, isLoading: false, error }),
  },
);

/**
 * Holds one list, with no form's id beside it. While a new request runs, and after it fails, the
 * earlier list stays.
 */
const results = slice<Request<List<object>>>(
  { isLoading: false, data: List() },
  {
    SURVEY_RESULT_REQUEST_LOADING: (state) => ({ ...state, isLoading: true }),
    SURVEY_RESULT_REQUEST_SUCCESS: (_state, { data }) => ({ isLoading: false, data: List(data) }),
    // The error in the action isn't kept here, unlike in the two slices above.
    SURVEY_RESULT_REQUEST_FAILURE: (state) => ({ ...state, isLoading: false }),
  },
);

/**
 * These names are the paths that selectors use, such as `survey.formData.data`.
 */
export const survey = combine({ formData, entries, results });

const forms = 'wp-json/gf/v2/forms';
/**
 * Goes with the submission, the one request here that has a body of answers.
 */
const asJson = { 'Content-Type': 'application/json' };

/**
 * Each effect waits for its request action, reports loading, makes the call and turns the outcome
 * into success or failure. All three are bound to the login through `untilLogout`.
 */
export const surveyEffects = {
  surveyFormDataRequest: createRequestEpic({
    ofType: 'SURVEY_DATA_REQUEST',
    loadingActionBuilder: ({ id }) => SurveyActions.dataLoading(id),
    // The reply has to pass as an object before it is stored. The id comes from the action and not
    // from the reply, so the form lands under the key that the screen looks up.
    requestPromiseBuilder: ({ id }, _state, api) =>
      api.customRequest<SurveyRecord>(`${forms}/${id}`, 'get', {}, objectValidation),
    successActionBuilder: ({ id }, { data }) => SurveyActions.dataSuccess(id, data),
    errorActionBuilder: SurveyActions.dataFailure,
    afterModifications: untilLogout,
  }),
  surveyEntriesRequest: createRequestEpic({
    ofType: 'SURVEY_ENTRY_REQUEST',
    loadingActionBuilder: SurveyActions.entryLoading,
    // The form's id is in the address, and the answers go as they were gathered, so `form_id` is
    // in the body as well.
    requestPromiseBuilder: (action, _state, api) =>
      api.customRequest<object>(`${forms}/${action.id}/entries`, 'post', action.entries, objectValidation, asJson),
    successActionBuilder: (_action, { data }) => SurveyActions.entrySuccess(data),
    errorActionBuilder: SurveyActions.entryFailure,
    afterModifications: untilLogout,
  }),
  surveyResultsRequest: createRequestEpic({
    ofType: 'SURVEY_RESULT_REQUEST',
    loadingActionBuilder: SurveyActions.resultLoading,
    // Always those of the site's first form.
    requestPromiseBuilder: (_action, _state, api) =>
      api.customRequest<object[]>(`${forms}/1/results`, 'get', {}, arrayOfObjectsValidation),
    successActionBuilder: (_action, { data }) => SurveyActions.resultSuccess(data),
    errorActionBuilder: SurveyActions.resultFailure,
    afterModifications: untilLogout,
  }),
};
