import { ActionTypes } from '@/store/actionTypes';
import { makeAction } from '@/store/action';
import type { ErrorType } from '@/store/effects/errors';
import { slice } from '@/store/slice';

/** How far the start-up is for the present config. */
export interface AppInitialisationState {
  isLoaded?: boolean;
  isLoading?: boolean;
  error?: unknown;
}

const initialState: AppInitialisationState = { isLoaded: false, isLoading: false, error: null };

export const appInitialisation = slice<AppInitialisationState>(initialState, {
  [ActionTypes.APP_INITIALISATION_IN_PROGRESS]: () => ({ isLoading: true, error: null }),
  [ActionTypes.APP_INITIALISATION_FINISHED]: () => ({ isLoading: false, isLoaded: true }),
  // An app that is open stays open when the site can't be asked again: someone may be writing in it.
  [ActionTypes.APP_INITIALISATION_FAILED]: ({ isLoaded = false }, { error }) => ({ isLoading: false, isLoaded, error }),
  [ActionTypes.CHANGE_CONFIG]: () => initialState,
});

declare module '@/store/state' {
  interface RootState {
    appInitialisation: AppInitialisationState;
  }
}

export const startRequested = () => makeAction(ActionTypes.APP_INITIALISATION_REQUESTED);
/** An empty error would count as none, and the launch screen would stay for ever. */
export const startFailed = (error: unknown) =>
  makeAction(ActionTypes.APP_INITIALISATION_FAILED, { error: error || 'Unknown error' });

/** Why a start failed, as the overlay and the crash reporter are told. */
export interface InitialisationError {
  errorPlace?: 'translations' | 'fontloading' | 'initialisation';
  errorType: ErrorType;
  error: unknown;
}

export const isInitialisationError = (error: unknown): error is InitialisationError =>
  typeof error === 'object' && error !== null && 'errorType' in error;

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof startFailed> {}
}
