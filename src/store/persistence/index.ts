export { createPersistedStore } from './persistence';
export type { Persistor } from './persistor';
export type { PersistConfig, StateStorage } from './sliceStore';
export * from './transforms';
