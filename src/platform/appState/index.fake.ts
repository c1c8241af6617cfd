/*
 * Holds the app state in a variable that playAppState sets before it tells the listeners, so
 * getAppState already agrees when they ask.
 */
import type { AppState } from './index';
import { makeListeners } from '@/lib/listeners';

let state: AppState = 'active';
const listeners = makeListeners<AppState>();

export const getAppState = (): AppState => state;

export const onAppStateChange = listeners.add;

export const { add: onUseBehind, tell: tellUseBehind } = makeListeners();

export function playAppState(next: AppState = 'active') {
  if (next === state) return;
  state = next;
  listeners.tell(next);
}
