import { useCallback, useEffect, useState } from 'react';
import { provideDispatch } from '@/content/audio/playbackService';
import { BuildConfigContext, buildConfig, type AppConfig } from '@/store/config';
import type { AppStore } from '@/store/lifecycle/createStore';
import { globalStore, setGlobalStore } from '@/store/lifecycle/globalStore';
import { installRestarts, type MultiSiteSwitch, type SiteRestart } from '@/store/lifecycle/restart';
import { sitesWillChange } from '@/store/slices/sites';
import { AppStorage } from '@/store/persistence/storage';
import { createSplashscreenOverlay } from '../splash/SplashscreenOverlay';
import { useSplash } from '../splash/useSplash';
import { isInitialisationError } from '../startup/appInitialisation';
import type { Launch } from './initStore';
import { RootWrapper } from './RootWrapper';

const SAVED_SITE_KEY = 'SAVED_SITE_KEY';

type SavedSite = Pick<Launch, 'appId' | 'serverUrl'>;

/** The site that the person was on last, where it isn't the build's own. */
const readSavedSite = async (): Promise<SavedSite> => {
  // What an older version of the app saved is carried over first, as far as it can be read.
  await AppStorage.migrateFromLegacyStorage().catch(() => undefined);
  try {
    const saved = await AppStorage.getItem(SAVED_SITE_KEY);
    return (saved && JSON.parse(saved)) || {};
  } catch {
    return {};
  }
};

const saveSite = (site: SavedSite) => AppStorage.setItem(SAVED_SITE_KEY, JSON.stringify(site)).catch(() => undefined);

/** Tells those who outlive a store which one there is now. */
const shareStore = (store: AppStore | null) => {
  provideDispatch(store?.dispatch);
  setGlobalStore(store);
};

export interface AppSwitchProps {
  appSwitchState?: { url: string; appId: string };
  /** Back to the screen where another app is chosen. */
  handleResetAppSwitch?: () => void;
}

/** Owns the store's life: a move to another site drops one store and builds the next, behind the splash. */
export const MultiSiteRootWrapper = ({ appSwitchState, handleResetAppSwitch }: AppSwitchProps) => {
  const splash = useSplash();
  const [SplashscreenOverlay] = useState(createSplashscreenOverlay);
  const [launch, setLaunch] = useState<Launch & { number: number }>();

  const launchNext = useCallback((next: Launch) => {
    shareStore(null);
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
      splash.show({ ...look, animated: true });
      if (saveSelection) void saveSite({ appId, serverUrl });
      launchNext({ appId, serverUrl, configCache: config as AppConfig | undefined });
    };

    const changeMultiSiteSite = (change: MultiSiteSwitch) => {
      const { selectedSite } = change;
      // Also for a site without a picture, or the screen would be blank until the app has started.
      splash.show({ animated: true, splashScreenUrl: selectedSite?.app_splash, ...selectedSite });
      const localAuthentication = globalStore?.getState().localAuthentication;
      globalStore?.dispatch(sitesWillChange(selectedSite));
      launchNext({ mutltiSiteState: change, localAuthentication });
    };

    installRestarts({ restartWithSite, changeMultiSiteSite });
    return () => {
      installRestarts(undefined);
      shareStore(null);
    };
  }, [launchNext, splash]);

  useEffect(() => {
    const chosen = appSwitchState && { serverUrl: appSwitchState.url, appId: appSwitchState.appId };
    void (chosen ? Promise.resolve(chosen) : readSavedSite()).then(launchNext);
  }, [appSwitchState, launchNext]);

  const onAppInitializationFailed = useCallback(
    (failure: unknown) => {
      const isNoData = isInitialisationError(failure) && failure.errorType === 'noData';
      splash.showError(isNoData ? String(failure.error) : undefined);
    },
    [splash],
  );

  return (
    <SplashscreenOverlay ref={splash.overlay}>
      <BuildConfigContext value={buildConfig}>
        {launch && (
          <RootWrapper
            key={launch.number}
            launch={launch}
            buildConfig={buildConfig}
            showSplashScreen={splash.show}
            onAppInitialized={splash.hide}
            onAppInitializationFailed={onAppInitializationFailed}
            onStoreCreated={shareStore}
            handleResetAppSwitch={handleResetAppSwitch}
          />
        )}
      </BuildConfigContext>
    </SplashscreenOverlay>
  );
};
