/** "inactive" is iOS's word for an app that is seen but not used, as under a system alert. */
export type AppState = 'active' | 'inactive' | 'background';

export function getAppState(): AppState {
  throw new Error('Being written');
}

/** Calls at each change. Returns what ends it. */
export function onAppStateChange(_listener: (state: AppState) => void): () => void {
  throw new Error('Being written');
}
