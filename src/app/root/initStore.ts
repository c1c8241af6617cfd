import { logoutSuccess } from '@/auth/session/logout';
import { restoreDrafts } from '@/content/composer/drafts';
import { getExternalCodeSetup } from '@/hooks';
import { initI18n } from '@/i18n';
import { clearCookies } from '@/platform/cookies';
import { reportError } from '@/platform/crash';
import { configChanged, defaultAppConfig, transformState, type AppConfig, type BuildConfig } from '@/store/config';
import type { AppStore } from '@/store/lifecycle/createStore';
import type { Persistor } from '@/store/persistence';
import type { MultiSiteSwitch } from '@/store/lifecycle/restart';
import type { IoOptions, RootState } from '@/store/state';
import { createAppStore, createPersistedStore } from '../store';
import { followMovedSite } from './remoteBuildConfig';
import { connectSiteSignals } from './siteSignals';

/** On which site, and as whom, the next store begins. */
export interface Launch {
  /** Another site than the build's: from the app switcher, the saved selection or a switch of connection. */
  serverUrl?: string;
  appId?: string;
  /** The whole config of a site that the app has just switched to. Its session is another one. */
  configCache?: AppConfig;
  mutltiSiteState?: MultiSiteSwitch;
  /** The app lock of the member who moves on inside a network. */
  localAuthentication?: RootState['localAuthentication'];
}

interface InitStore extends Launch {
  buildConfig: BuildConfig;
  io: IoOptions;
  userAgent: string;
}

const initialStateOf = (
  config: AppConfig,
  { mutltiSiteState: change, localAuthentication }: Launch,
): Partial<RootState> =>
  !change || change.resetSubsite
    ? { config }
    : {
        config,
        auth: change.authState,
        ...(change.firebase && { firebase: change.firebase }),
        ...(localAuthentication && { localAuthentication }),
        // A list on its way to the old store never reaches this one.
        sites: { ...change.sitesState, sitesLoading: false, selectedSite: change.selectedSite },
      };

/** Read once: a later store of the same run goes on with the drafts as they are, some on their way to the site. */
let drafts: Promise<void> | undefined;

const buildStore = async ({ io, ...launch }: InitStore) => {
  const setup = getExternalCodeSetup();
  const config = transformState(defaultAppConfig) as unknown as AppConfig;
  const createStore = (initialState: Partial<RootState>) => createAppStore(initialState, setup, io);
  if (!setup.storeApi.isDataPersistingEnabled) return { store: createStore({ config }) };
  await (drafts ??= restoreDrafts().catch((error: unknown) => reportError(error)));
  return createPersistedStore({
    createStore,
    initialState: initialStateOf(config, launch),
    restore: !launch.mutltiSiteState && !launch.configCache && !setup.configApi.appSwitchEnabled,
    setup,
  });
};

const configFromBuild = ({ app_id, app_version, app_type, bundleid, app_version_number, server_url }: BuildConfig) => ({
  ...defaultAppConfig,
  app_id,
  app_version,
  app_type,
  bundleid,
  app_version_number,
  server_url,
});

/** Where the requests go: to the sub-site that was chosen, else to the site that was handed over, else the build's. */
const chooseSite = (store: AppStore, { mutltiSiteState, serverUrl, appId }: Launch) => {
  const { config, sites } = store.getState();
  // A preview keeps its own app id, also in a sub-site.
  const previewed = appId && serverUrl !== config.server_url ? { app_id: appId } : undefined;
  if (sites.selectedSite) {
    const override = !mutltiSiteState && getExternalCodeSetup().appInitialisationApi.initialServerUrlOverrider(sites);
    const server_url = override || sites.selectedSite.siteurl;
    store.dispatch(
      configChanged({ ...config, ...previewed, root_server_url: defaultAppConfig.server_url, server_url }),
    );
  } else if ((serverUrl || appId) && serverUrl !== config.server_url) {
    store.dispatch(
      configChanged({ ...config, ...(serverUrl && { server_url: serverUrl }), ...(appId && { app_id: appId }) }),
    );
  }
};

/** A new store, joined with the site and ready for the start-up. */
export const initStore = async (launch: InitStore): Promise<{ store: AppStore; persistor?: Persistor }> => {
  const { buildConfig, configCache, userAgent } = launch;
  // The texts of another site end with its store.
  initI18n();
  // The phone may be replacing its web view right now.
  await clearCookies().catch((error: unknown) => reportError(error));
  const built = await buildStore(launch);
  const { store } = built;
  // Where the session was damaged in the storage, its member's data go as they do with a logout.
  const { auth, user } = store.getState();
  if (user.userObject && !auth.isLoggedIn) store.dispatch(logoutSuccess());
  store.dispatch(configChanged(configCache ?? configFromBuild(buildConfig)));
  chooseSite(store, launch);

  connectSiteSignals(store, buildConfig, userAgent);
  if (buildConfig.redirectUrlEnabled) await followMovedSite(store);
  return built;
};
