import { applyMiddleware, createStore, type Middleware, type Store } from 'redux';
import { createEpicMiddleware } from 'redux-observable';
import { defer, EMPTY, merge, type Observable } from 'rxjs';
import { catchError, retry, share, tap } from 'rxjs/operators';
import { configureEpics, configureReducers, type ExternalCodeSetup } from '@/hooks';
import type { Action } from '../action';
import { checkAnswer } from '../answers';
import type { Dispatch, Epic, StoreAccess } from '../effects';
import { hearActions } from '../effects/follow';
import { combine, type Reducer } from '../slice';
import type { IoOptions, RootState } from '../state';

export type AppStore = Store<RootState, Action> & { dispatch: Dispatch };

let hasThrown = false;

/** The first error reaches the handler for uncaught exceptions once the present dispatch is over; later ones don't. */
export const throwErrorInNextFrame = (message: unknown = 'critical error') => {
  if (hasThrown) return;
  hasThrown = true;
  setTimeout(() => {
    throw new Error(String(message));
  }, 0);
};

export const catchErrorMiddleware: Middleware = () => (next) => (action) => {
  try {
    return next(action);
  } catch (error) {
    return throwErrorInNextFrame(error);
  }
};

/** A reducer that throws leaves the state as it was. */
export const catchErrorReducerWrapper =
  <State>(reducer: Reducer<State>): Reducer<State> =>
  (state, action) => {
    try {
      return reducer(state, action);
    } catch (error) {
      throwErrorInNextFrame(error);
      return state as State;
    }
  };

/** Kept for custom code that passes its reducers through it. */
export const logSlowReducers = <Reducers>(reducers: Reducers, _isEnabled?: boolean) => reducers;

const functionActions =
  (io: IoOptions): Middleware =>
  (store) =>
  (next) =>
  (action) =>
    typeof action === 'function' ? action(store.dispatch, () => store.getState(), io) : next(action);

/** An effect handler that throws is restarted a limited number of times; the others keep running. */
const runEpics =
  (epics: Epic[], ownEpics: Epic[], store: StoreAccess) =>
  (source$: Observable<Action>, _state$: unknown, io: IoOptions): Observable<Action> => {
    // Queues an action once, not once for each handler.
    const action$ = source$.pipe(share());
    return merge(
      ...epics.map((epic) =>
        // Thunks are run by the middleware and never reach a reducer.
        defer(() => epic(action$, store, io) as Observable<Action>).pipe(
          tap((action) => ownEpics.includes(epic) && checkAnswer(action)),
          retry({
            count: 10,
            resetOnSuccess: true,
            delay: (error) => {
              throwErrorInNextFrame(error);
              return [null];
            },
          }),
          catchError(() => EMPTY),
        ),
      ),
    );
  };

type Reducers = Record<string, Reducer<any>>;

/** Given the app's own reducers and effect handlers, returns the two ways to make a store of them. */
export const storeFactory = (defaultReducers: Reducers, defaultEpics: Record<string, Epic>) => ({
  createAppStore: (initialState: Partial<RootState>, setup: ExternalCodeSetup, io: IoOptions): AppStore => {
    const { storeApi } = setup;
    const reducers = logSlowReducers(configureReducers(defaultReducers, setup));
    const epics = createEpicMiddleware<Action, Action, RootState, IoOptions>({ dependencies: io });
    const store = createStore(
      catchErrorReducerWrapper(combine(reducers)) as unknown as Reducer<RootState>,
      initialState as RootState,
      applyMiddleware(epics, functionActions(io), hearActions, catchErrorMiddleware, ...storeApi.newMiddlewares),
    ) as AppStore;
    epics.run(runEpics(Object.values(configureEpics(defaultEpics, setup)), Object.values(defaultEpics), store));
    storeApi.storeCreateListeners.forEach((listener) => listener(store));
    return store;
  },

  /** Without effects, customisation and guards. */
  createSimpleStore: (initialState: Partial<RootState>): AppStore =>
    createStore(combine(defaultReducers) as unknown as Reducer<RootState>, initialState as RootState) as AppStore,
});
