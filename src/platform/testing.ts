import { playAppState } from './appState.played';
import { deleteDatabases } from './database.played';
import { playNetwork } from './network.played';
import { closeAlerts } from './standIns/testing';
import { legacyEntries, storages } from './storage.played';

export { closeAlerts, pressAlert, shownAlert, waitForAlert, type ShownAlert } from './standIns/testing';

/**
 * The person and the phone around the app, for tests. Under jest the app runs on the stand-ins that are driven here
 * (jest.setup.js puts them in place), each new test file on a phone as it comes out of the box.
 */
export const playPhone = {
  /** Without network, or on another one. */
  setOffline: () => playNetwork({ isConnected: false, type: 'none' }),
  setOnline: (type = 'wifi') => playNetwork({ isConnected: true, type }),

  /** The person leaves the app, comes back to it, or sees it under a system dialog. */
  setAppState: playAppState,

  /** What the app has stored, by the storage's id: to read it, and to prepare what an earlier run left. */
  storages,
  legacyEntries,

  /** Back to a phone as it comes out of the box. */
  reset: () => {
    closeAlerts();
    playNetwork();
    playAppState();
    storages.clear();
    legacyEntries.clear();
    deleteDatabases();
  },
};
