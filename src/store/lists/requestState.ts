import { familyOf, type Family } from '../actionTypes';
import { slice, type Reducer } from '../slice';

/** The progress of one kind of single request: create, delete, subscribe, send. */
export interface SimpleLoadingState<Data = any> {
  data: Data | null;
  loading: boolean;
  success: boolean | string | null;
  error: unknown;
}

export const initialSimpleLoadingState: SimpleLoadingState = { data: null, loading: false, success: null, error: null };

export const createSimpleLoadingReducer = (
  loading: string,
  success: string,
  failure: string,
): Reducer<SimpleLoadingState> =>
  slice(initialSimpleLoadingState, {
    [loading]: (state) => ({ ...state, success: false, loading: true, error: null }),
    [success]: (state, { data, action }) => ({ ...state, data, loading: false, success: action || true }),
    [failure]: (state, { error, errorMessage, errorCode }) => ({
      ...state,
      loading: false,
      error: error || errorMessage || errorCode,
    }),
  });

/** The same for a whole family of types: `requestOf('FORUM_SUBSCRIBE')`. */
export const requestOf = (family: Family) => {
  const { loading, success, failure } = familyOf(family);
  return createSimpleLoadingReducer(loading, success, failure);
};
