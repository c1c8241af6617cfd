export { createPersistedStore } from './persistence';
export type { Persistor } from './persistor';
export type { PersistConfig } from './sliceStore';
export * from './transforms';
