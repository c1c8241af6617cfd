import type { AppStore } from './createStore';

/** The current store, for code that outlives it. Null during a switch of sites. */
export let globalStore: AppStore | null = null;

export const setGlobalStore = (store: AppStore | null) => {
  globalStore = store;
};
