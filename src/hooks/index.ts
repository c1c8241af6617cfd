import { alert } from '@/platform/alert';
import { NavigationApi } from './objects/navigation';
import { AppInitialisationApi, ConfigApi, RequestApi, StoreApi } from './objects/start';

export { HookComponent } from './HookComponent';

const createSetup = () => ({
  /** Reducers, effect handlers, middlewares and persistence of the state store. */
  storeApi: new StoreApi(),
  /** Routes, navigators and the tab bar. */
  navigationApi: new NavigationApi(),
  /** Requests to the site. */
  requestApi: new RequestApi(),
  /** Switches of this build. */
  configApi: new ConfigApi(),
  /** Start-up, the splash overlay and sandbox sessions. */
  appInitialisationApi: new AppInitialisationApi(),
});

/** The one record of hook objects, through which a customer's code changes the app. */
export type ExternalCodeSetup = ReturnType<typeof createSetup>;

type CustomCode = (setup: ExternalCodeSetup) => unknown;
type DevSessionManager = { reload: () => unknown; end: () => unknown };

let setup: ExternalCodeSetup | undefined;
let applyCustomCode: CustomCode = () => {};
let getDevSessionManager: () => DevSessionManager | undefined = () => undefined;

/** Hands in this build's custom code, before any part of the app reads a hook object. */
export const registerCustomCode = (entry: CustomCode, getManager?: () => DevSessionManager) => {
  if (setup) throw new Error('registerCustomCode came after the first getExternalCodeSetup: the code would never run');
  applyCustomCode = entry;
  if (getManager) getDevSessionManager = getManager;
};

export const getExternalCodeSetup = () => {
  if (setup) return setup;
  // Stored first, since custom code and what it imports ask for the setup themselves.
  setup = createSetup();
  try {
    applyCustomCode(setup);
  } catch (error) {
    showFailure(error);
  }
  return setup;
};

const showFailure = (error: unknown) => {
  const manager = getDevSessionManager();
  alert('Error Occurred', error instanceof Error ? error.message : String(error), [
    { text: 'Reload Bundle', onPress: () => manager?.reload() },
    { text: 'End Session', onPress: () => manager?.end() },
  ]);
};

/** For tests: the next call of `getExternalCodeSetup` starts anew, with untouched hook objects and no custom code. */
export const resetExternalCodeSetup = () => {
  setup = undefined;
  applyCustomCode = () => {};
};
