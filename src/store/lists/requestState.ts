import { ActionTypes } from '../actionTypes';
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

/** The same by the stem of an E or F family: `requestOf('FORUM_SUBSCRIBE')`. */
export const requestOf = (stem: string) =>
  createSimpleLoadingReducer(
    ...(['IN_PROGRESS', 'SUCCESS', 'FAILURE'].map((suffix) => {
      const key = `${stem}_${suffix}`;
      if (!(key in ActionTypes)) throw new Error(`There is no action type ${key}`);
      return ActionTypes[key as keyof typeof ActionTypes];
    }) as [string, string, string]),
  );
