import { playAppState } from '../appState/index.fake';
import { resetAudio } from '../audioQueue/index.fake';
import { crashReports, resetCrashReporter } from '../crash/index.web';
import { deleteDatabases } from '../database/index.fake';
import { playNativeCrash, playScriptException, takeRestarts } from '../exceptions/index.fake';
import { deleteAllFiles } from '../files/index.fake';
import { playNetwork } from '../network/index.fake';
import { person, resetPerson } from './person.fake';
import { playShake } from '../shake/index.web';
import { copyText } from '../clipboard/index.fake';
import { countCookiesCleared, resetCookies } from '../cookies/index.fake';
import { resetFonts } from '../fonts/index.fake';
import { takeLoadedImages } from '../images/index.fake';
import { playDirection } from '../layoutDirection/index.fake';
import { legacyEntries, storages } from '../storage/index.fake';

export { closeAlerts, pressAlert, shownAlert, waitForAlert } from '../standIns/testing';

afterAll(deleteAllFiles);

/**
 * The person and the phone around the app, for tests. Under jest the app runs on the stand-ins that are driven here
 * (jest.setup.js puts them in place), each new test file on a phone as it comes out of the box.
 */
export const playPhone = {
  ...person,

  /** Without network, or on another one. */
  setOffline: () => playNetwork({ isConnected: false, type: 'none' }),
  setOnline: (type = 'wifi') => playNetwork({ isConnected: true, type }),

  /** The person leaves the app, comes back to it, or sees it under a system dialog. */
  setAppState: playAppState,
  shake: playShake,

  /** An error that nobody caught, in the script or in the native code. */
  throwError: playScriptException,
  crash: playNativeCrash,
  /** What the crash-reporting service got. */
  crashReports,

  /** How often the app has restarted itself since the last question. */
  takeRestarts,
  /** Lays the running app out as a restart would, or in the direction that is named. */
  turnLayout: playDirection,
  /** How often the app has thrown all cookies away. */
  countCookiesCleared,
  /** The pictures that were loaded ahead since the last question. */
  takeLoadedImages,

  /** What the app has stored, by the storage's id: to read it, and to prepare what an earlier run left. */
  storages,
  legacyEntries,

  /** Back to a phone as it comes out of the box. */
  reset: () => {
    resetPerson();
    playNetwork();
    playAppState();
    resetAudio();
    resetCrashReporter();
    void copyText('');
    resetCookies();
    resetFonts();
    takeLoadedImages();
    playDirection(false);
    takeRestarts();
    storages.clear();
    legacyEntries.clear();
    deleteDatabases();
    deleteAllFiles();
  },
};
