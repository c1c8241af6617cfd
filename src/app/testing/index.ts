import { waitFor } from '@testing-library/react-native';
import { getApi } from '@/api';
import { getExternalCodeSetup, resetExternalCodeSetup } from '@/hooks';
import { t } from '@/i18n';
import { forgetSingletons } from '@/learn/offline/singleton';
import { getNavigationService } from '@/navigation';
import { playPhone } from '@/platform/testing';
import { purchaseClient } from '@/platform/purchases';
import { makeAction, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { buildConfig } from '@/store/config';
import type { AppStore } from '@/store/lifecycle/createStore';
import { storeClosed } from '@/store/lifecycle/closing';
import type { Persistor } from '@/store/persistence';
import type { IoOptions } from '@/store/state';
import { AppStorage } from '@/store/persistence/storage';
import { startSite, type Site } from '../../../site/server';
import type { Seed } from '../../../site/data';
import { initStore, type Launch } from '../root/initStore';
import { startRequested } from '../startup/appInitialisation';

export const io: IoOptions = {
  getApi,
  t,
  buildConfig,
  inApp: purchaseClient,
  navigationService: getNavigationService(),
};

const ends: string[] = [ActionTypes.APP_INITIALISATION_FINISHED, ActionTypes.APP_INITIALISATION_FAILED];

/** The app's real store and client against a community site of the test's own; both are new for each test. */
export const setUpApp = (seed?: Seed) => {
  let persistor: Persistor | undefined;
  let currentTest = 0;
  const app = {
    site: undefined as unknown as Site,
    store: undefined as unknown as AppStore,
    /** The types of all actions since the last launch. */
    types: [] as string[],

    /** As when the app's script starts: a new store, with what the last one kept. */
    launch: async (launch: Launch = {}) => {
      await persistor?.flush();
      persistor?.pause();
      app.store?.dispatch(storeClosed());
      app.types = [];
      ({ store: app.store, persistor } = await initStore({ ...launch, buildConfig, io, userAgent: 'Phone' }));
    },
    /** Writes what the store has not yet stored. */
    flush: async () => persistor?.flush(),
    /** Until the app may show its navigation, or says why it can't. */
    start: async () => {
      const before = app.types.length;
      app.store.dispatch(startRequested());
      await waitFor(() => expect(app.types.slice(before).some((type) => ends.includes(type))).toBe(true));
    },
    logIn: async (account?: Site['logins']['member']): Promise<void> => {
      const { config } = app.store.getState();
      const response = await getApi(config).login(account ?? app.site.logins.member, config.app_id, config.app_version);
      app.store.dispatch(makeAction(ActionTypes.LOGIN_SUCCESS, { response, user: { id: response.data.user_id } }));
    },
  };

  beforeEach(async () => {
    // `openApp` doesn't launch: a test must not take the actions of the one before for its own.
    app.types = [];
    playPhone.reset();
    // Else the phone registers with the site two seconds after each start, in the middle of whatever is tested.
    playPhone.setTraits({ pushService: 'none' });
    resetExternalCodeSetup();
    const thisTest = ++currentTest;
    getExternalCodeSetup().storeApi.addMiddleware(() => (next) => (action) => {
      // The store of the test before may still get late answers.
      if (thisTest === currentTest) app.types.push((action as Action).type);
      return next(action);
    });
    await AppStorage.clear();
    app.site = await startSite({ seed });
    buildConfig.server_url = app.site.url;
  });
  afterEach(async () => {
    persistor?.pause();
    forgetSingletons();
    app.store?.dispatch(storeClosed());
    await app.site.stop();
  });
  return app;
};
