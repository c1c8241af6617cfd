import type { Action } from '../action';
import { familyOf, type Family, type FamilyTypes } from '../actionTypes';
import { on, slice, type Reducer } from '../slice';

/** The progress of one kind of single request: create, delete, subscribe, send. */
export interface SimpleLoadingState<Data = any> {
  data: Data | null;
  loading: boolean;
  success: boolean | string | null;
  error: unknown;
}

export const initialSimpleLoadingState: SimpleLoadingState = { data: null, loading: false, success: null, error: null };

/** What the reducer reads of a success or a failure. */
interface Outcome extends Action {
  data?: unknown;
  action?: string;
  error?: unknown;
  errorMessage?: string;
  errorCode?: string;
}

export const createSimpleLoadingReducer = (
  loading: string,
  success: string,
  failure: string,
  /** Says that the request was given up. */
  stopped?: string,
): Reducer<SimpleLoadingState> =>
  slice<SimpleLoadingState>(initialSimpleLoadingState, {
    ...on([loading], (state) => ({ ...state, success: false, loading: true, error: null })),
    ...on([success], (state, { data, action }: Outcome) => ({
      ...state,
      data,
      loading: false,
      success: action || true,
    })),
    ...on([failure], (state, { error, errorMessage, errorCode }: Outcome) => ({
      ...state,
      loading: false,
      error: error || errorMessage || errorCode,
    })),
    ...on(stopped ? [stopped] : [], (state) => ({ ...state, loading: false })),
  });

/** The state of the requests of a family of types: `requestOf('FORUM_SUBSCRIBE')`. */
export const requestOf = (family: Family, stopped?: string) => {
  const { loading, success, failure }: FamilyTypes = familyOf(family);
  return createSimpleLoadingReducer(loading, success, failure, stopped);
};
