/*
 * Keeps the app state in a variable, first active, that playAppState changes by hand; listeners
 * hear the new state, but a repeated one tells nobody.
 */
import type { AppState } from './appState';

let state: AppState = 'active';
const listeners = new Set<(state: AppState) => void>();

export const getAppState = (): AppState => state;

export function onAppStateChange(listener: (state: AppState) => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export function playAppState(next: AppState = 'active') {
  if (next === state) return;
  state = next;
  listeners.forEach((listener) => listener(next));
}
