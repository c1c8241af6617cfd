import { useCallback, useEffect, useRef, useState } from 'react';
import { getExternalCodeSetup } from '@/hooks';
import { BuildConfigContext, buildConfig, type AppConfig } from '@/store/config';
import type { AppStore } from '@/store/createStore';
import { globalStore, setGlobalStore } from '@/store/globalStore';
import { installRestarts, type MultiSiteSwitch, type SiteRestart } from '@/store/restart';
import { sitesWillChange } from '@/store/sites';
import { AppStorage } from '@/store/storage';
import { createSplashscreenOverlay, type SplashHandle, type SplashOptions } from '../splash/SplashscreenOverlay';
import { isInitialisationError } from '../startup/appInitialisation';
import type { Launch } from './initStore';
import { RootWrapper } from './RootWrapper';

const SAVED_SITE_KEY = 'SAVED_SITE_KEY';

type SavedSite = Pick<Launch, 'appId' | 'serverUrl'>;

/** The site that the person was on last, where it isn't the build's own. */
const readSavedSite = async (): Promise<SavedSite> => {
  try {
    // What an older version of the app saved is carried over first.
    await AppStorage.migrateFromLegacyStorage();
    const saved = await AppStorage.getItem(SAVED_SITE_KEY);
    return (saved && JSON.parse(saved)) || {};
  } catch {
    return {};
  }
};

const saveSite = (site: SavedSite) => AppStorage.setItem(SAVED_SITE_KEY, JSON.stringify(site)).catch(() => undefined);

export interface AppSwitchProps {
  appSwitchState?: { url: string; appId: string };
  /** Back to the screen where another app is chosen. */
  handleResetAppSwitch?: () => void;
}

/** Owns the store's life: a move to another site drops one store and builds the next, behind the splash. */
export const MultiSiteRootWrapper = ({ appSwitchState, handleResetAppSwitch }: AppSwitchProps) => {
  const splash = useRef<SplashHandle>(null);
  const [SplashscreenOverlay] = useState(createSplashscreenOverlay);
  const [launch, setLaunch] = useState<Launch & { number: number }>();

  const launchNext = useCallback((next: Launch) => {
    setGlobalStore(null);
    // A move inside a network names no site of its own: its root stays the one that was chosen before.
    setLaunch((last) => ({
      serverUrl: last?.serverUrl,
      appId: last?.appId,
      ...next,
      number: (last?.number ?? 0) + 1,
    }));
  }, []);

  useEffect(() => {
    const restartWithSite = ({ appId, serverUrl, saveSelection, config, ...look }: SiteRestart) => {
      splash.current?.showSplashScreen({ ...look, animated: true });
      if (saveSelection) void saveSite({ appId, serverUrl });
      launchNext({ appId, serverUrl, configCache: config as AppConfig | undefined });
    };

    const changeMultiSiteSite = (change: MultiSiteSwitch) => {
      const { selectedSite } = change;
      const options: SplashOptions = { animated: true, splashScreenUrl: selectedSite?.app_splash, ...selectedSite };
      if (options.splashScreenUrl || getExternalCodeSetup().appInitialisationApi.sandboxEnabled)
        splash.current?.showSplashScreen(options);
      globalStore?.dispatch(sitesWillChange(selectedSite));
      launchNext({ mutltiSiteState: change });
    };

    installRestarts({ restartWithSite, changeMultiSiteSite });
    return () => installRestarts(undefined);
  }, [launchNext]);

  useEffect(() => {
    const chosen = appSwitchState && { serverUrl: appSwitchState.url, appId: appSwitchState.appId };
    void (chosen ? Promise.resolve(chosen) : readSavedSite()).then(launchNext);
  }, [appSwitchState, launchNext]);

  const hideSplash = useCallback(
    () =>
      setTimeout(
        () => splash.current?.hideSplashScreen(),
        getExternalCodeSetup().configApi.appSwitchEnabled ? 3000 : 0,
      ),
    [],
  );
  const showSplashScreen = useCallback((options: SplashOptions) => splash.current?.showSplashScreen(options), []);
  const onAppInitializationFailed = useCallback((failure: unknown) => {
    const isNoData = isInitialisationError(failure) && failure.errorType === 'noData';
    splash.current?.showInitializationError(isNoData ? String(failure.error) : undefined);
  }, []);
  const onStoreCreated = useCallback((store: AppStore) => setGlobalStore(store), []);

  return (
    <SplashscreenOverlay ref={splash}>
      <BuildConfigContext value={buildConfig}>
        {launch && (
          <RootWrapper
            key={launch.number}
            launch={launch}
            buildConfig={buildConfig}
            showSplashScreen={showSplashScreen}
            onAppInitialized={hideSplash}
            onAppInitializationFailed={onAppInitializationFailed}
            onStoreCreated={onStoreCreated}
            onStoreFailedCreate={hideSplash}
            handleResetAppSwitch={handleResetAppSwitch}
          />
        )}
      </BuildConfigContext>
    </SplashscreenOverlay>
  );
};
