import { AppState as NativeAppState } from 'react-native';
import { makeListeners } from '@/lib/listeners';

/** "inactive" is iOS's word for an app that is seen but not used, as under a system alert. */
export type AppState = 'active' | 'inactive' | 'background';

/** While it starts, the phone may not know yet. */
const known = (state?: string | null): AppState => (state === 'background' || state === 'inactive' ? state : 'active');

export const getAppState = (): AppState => known(NativeAppState.currentState);

/** Calls at each change. Returns what ends it. */
export function onAppStateChange(listener: (state: AppState) => void): () => void {
  const subscription = NativeAppState.addEventListener('change', (state) => listener(known(state)));
  return () => subscription.remove();
}

/**
 * Hears that somebody uses the app although it is said to be in the background. On Android a film in full screen has a
 * window of its own, and so the app's is behind it.
 */
export const { add: onUseBehind, tell: tellUseBehind } = makeListeners();
