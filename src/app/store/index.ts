import { storeFactory } from '@/store/lifecycle/createStore';
import { createPersistedStore as createStoreFromStorage } from '@/store/persistence';
import { defaultEpics } from './effects';
import { persistConfig } from './persistence';
import { defaultReducers } from './reducers';
import './toasts';

export const { createAppStore, createSimpleStore } = storeFactory(defaultReducers, defaultEpics);

type Options = Omit<Parameters<typeof createStoreFromStorage>[0], 'defaultConfig'>;

/** A store that goes on with what the last one kept, and keeps what it learns itself. */
export const createPersistedStore = (options: Options) =>
  createStoreFromStorage({ ...options, defaultConfig: persistConfig });
