import type { AppState } from './appState';
import type { NetworkState } from './network';

export { closeAlerts, pressAlert, shownAlert, waitForAlert, type ShownAlert } from './standIns/testing';

/** Plays the person and the phone around the app in tests. */
export type PlayedPhone = {
  /** A phone as it comes out of the box: online, nothing stored. */
  reset(): Promise<void>;
  setNetwork(state: Partial<NetworkState>): void;
  setAppState(state: AppState): void;
  /** What lies in the storage of the phone, as someone with the raw files would read it. */
  rawStorage(): string;
};

export function playPhone(): PlayedPhone {
  throw new Error('Being written');
}
