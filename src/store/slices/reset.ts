import { ActionTypes } from '../actionTypes';
import { isOfType, type Action } from '../action';
import { answering, type Reducer } from '../slice';

/** After these, somebody else uses the app, or an administrator sees it as somebody else. */
export const personChanges = [
  ActionTypes.LOGOUT,
  ActionTypes.VIEW_AS_SWITCH_SUCCESS,
  ActionTypes.VIEW_AS_RESTORE_SUCCESS,
] as const;

type Reducers = Record<string, Reducer<any>>;

const withResetOn =
  (types: readonly string[], isMeant: (action: Action) => boolean = () => true) =>
  <State>(reducer: Reducer<State>, initialState?: State): Reducer<State> =>
    answering(reducer.types && [...reducer.types, ...types], (state, action) =>
      reducer(types.includes(action.type) && isMeant(action) ? initialState : state, action),
    );

export const withResetStateOnLogout = withResetOn([ActionTypes.LOGOUT]);

/** For slices whose content depends on what the site has switched on. */
export const withResetStateWithSettings = withResetOn(
  [ActionTypes.SETTINGS_LOADING_SUCCESS],
  (action) => isOfType(action, ActionTypes.SETTINGS_LOADING_SUCCESS) && action.shouldResetState === true,
);

export const withResetStateOnActionsProvided = <State>(
  types: readonly string[],
  reducer: Reducer<State>,
  initialState?: State,
) => withResetOn(types)(reducer, initialState);

const each =
  (wrap: <State>(reducer: Reducer<State>) => Reducer<State>) =>
  <All extends Reducers>(reducers: All) =>
    Object.fromEntries(Object.entries(reducers).map(([key, reducer]) => [key, wrap(reducer)])) as All;

export const reducersWithResetStateOnLogout = each(withResetStateOnLogout);
export const reducersWithResetStateWithSettings = each(withResetStateWithSettings);
export const reducersWithResetStateOnActionsProvided = (...types: string[]) =>
  each((reducer) => withResetStateOnActionsProvided(types, reducer));

/** `composeFns(f, g)(x)` is `f(g(x))`. */
export const composeFns =
  <Value>(...fns: ((value: Value) => Value)[]) =>
  (value: Value) =>
    fns.reduceRight((result, fn) => fn(result), value);

/** The usual wrapper for a feature's slices: resets them on logout and when the site's features change. */
export const sessionReducers = <All extends Reducers>(reducers: All): All =>
  composeFns<All>(reducersWithResetStateOnLogout, reducersWithResetStateWithSettings)(reducers);
