import type { Action } from './action';
import type { RootState } from './state';

const states = new WeakMap<Action, RootState>();

/** Notes in which state the site was asked for what an action brings: what was changed since is newer. */
export const answerTo = <Made extends Action>(asked: RootState, action: Made): Made => {
  states.set(action, asked);
  return action;
};

export const stateWhenAsked = (action: Action) => states.get(action);

/** The types of the actions that bring the site's records into the caches. */
export const answerTypes = new Set<string>();

/** Makes an effect handler that has left the note out fail where it is written and tested. */
export const checkAnswer = (action: Action) => {
  if (__DEV__ && answerTypes.has(action.type) && !states.has(action))
    throw new Error(`${action.type} brings records: pass it through answerTo().`);
};
