import type { AppStore } from './createStore';

/** The current store, for the few that live as long as the process; null while one site gives way to another. */
export let globalStore: AppStore | null = null;

export const setGlobalStore = (store: AppStore | null) => {
  globalStore = store;
};
