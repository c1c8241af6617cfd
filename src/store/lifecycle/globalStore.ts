import { makeListeners } from '@/lib/listeners';
import type { AppStore } from './createStore';

/** The current store, for code that outlives it. Null during a switch of sites. */
export let globalStore: AppStore | null = null;

const replaced = makeListeners();

export const setGlobalStore = (store: AppStore | null) => {
  globalStore = store;
  replaced.tell();
};

/** Calls at once, at each change of the state, and when the store comes or goes. Returns what ends it. */
export function followGlobalStore(listener: () => void): () => void {
  let unsubscribe: (() => void) | undefined;
  const follow = () => {
    unsubscribe?.();
    unsubscribe = globalStore?.subscribe(listener);
    listener();
  };
  const stopWaiting = replaced.add(follow);
  follow();
  return () => {
    stopWaiting();
    unsubscribe?.();
  };
}
