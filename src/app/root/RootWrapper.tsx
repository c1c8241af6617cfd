/*
 * Builds one store for the launch it is given and draws the app on it, with the shake menu around
 * the app and the failure overlay above it. Failures of useStore and of AppRoot end in the same
 * callback, which keeps them for the overlay and passes them on to the parent. Clearing the app's
 * data stops the store's saving, empties the storage and ends in a store reset.
 */
import { useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Provider } from 'react-redux';
import { getApi } from '@/api';
import { CustomPartContext } from '@/hooks';
import { t, TranslationProvider } from '@/i18n';
import { drawCustomPart, getNavigationService } from '@/navigation';
import { purchaseClient } from '@/platform/purchases';
import { ScreenFrame } from '@/platform/screen';
import type { BuildConfig } from '@/store/config';
import type { AppStore } from '@/store/lifecycle/createStore';
import { resetStore } from '@/store/lifecycle/restart';
import type { IoOptions } from '@/store/state';
import { ThemeProvider } from '@/ui/theme';
import { getScriptExceptionAlert, installExceptionHandlers } from '../failures/exceptions';
import { InitErrorOverlay } from '../failures/InitErrorOverlay';
import { resetAppData } from '../failures/resetAppData';
import type { SplashOptions } from '../splash/SplashscreenOverlay';
import { isInitialisationError, type InitialisationError } from '../startup/appInitialisation';
import { AppRoot } from './AppRoot';
import type { Launch } from './initStore';
import { ShakeMenu } from './ShakeMenu';
import { useStore } from './useStore';

interface Props {
  launch: Launch;
  buildConfig: BuildConfig;
  showSplashScreen: (options: SplashOptions) => void;
  onAppInitialized: () => void;
  onAppInitializationFailed: (failure: unknown) => void;
  onStoreCreated: (store: AppStore) => void;
  handleResetAppSwitch?: () => void;
}

const createIo = (buildConfig: BuildConfig): IoOptions => ({
  navigationService: getNavigationService(),
  buildConfig,
  inApp: purchaseClient,
  getApi,
  t,
});

/**
 * Gives the overlay one shape to draw. A failure that already has a type, such as 'noData', passes
 * unchanged; a plain thrown Error becomes an 'appInternalError' at 'initialisation' with the Error
 * kept inside.
 */
const toInitialisationError = (failure: unknown): InitialisationError =>
  isInitialisationError(failure)
    ? failure
    : { errorPlace: 'initialisation', errorType: 'appInternalError', error: failure };

/** Everything between two moves to another site: one store, and the app on it. */
export const RootWrapper = ({
  launch,
  buildConfig,
  showSplashScreen,
  onAppInitialized,
  onAppInitializationFailed,
  onStoreCreated,
  handleResetAppSwitch,
}: Props) => {
  // The initialiser runs once per mount, so useStore and AppRoot share one object that stays the
  // same over all renders.
  const [io] = useState(() => createIo(buildConfig));
  const [showCrashAlert] = useState(getScriptExceptionAlert);
  // Any failure of the start, not only that of being offline.
  const [appIsOffLineMessage, setAppIsOffLineMessage] = useState<InitialisationError>();
  useEffect(() => installExceptionHandlers(showCrashAlert), [showCrashAlert]);

  const onFailure = useCallback(
    (error: unknown) => {
      // The overlay gets the wrapped failure, the parent the raw one, since it does its own check
      // of the type.
      setAppIsOffLineMessage(toInitialisationError(error));
      onAppInitializationFailed(error);
    },
    [onAppInitializationFailed],
  );
  const { store, pauseKeeping } = useStore({
    launch,
    buildConfig,
    io,
    onStoreCreated,
    onFailure,
  });

  // Takes away the failure of an earlier attempt before the parent is told, or the overlay would
  // stay above the started app.
  const onInitialized = useCallback(() => {
    setAppIsOffLineMessage(undefined);
    onAppInitialized();
  }, [onAppInitialized]);

  // A ref, as it must hold at once for a second tap in the same render. It is never set back: the
  // next launch mounts this component anew under another key.
  const isClearing = useRef(false);
  const onClearAppCache = useCallback(() => {
    if (isClearing.current) return;
    isClearing.current = true;
    // Else the old store would write its session back into the emptied storage.
    pauseKeeping();
    // The order matters: saving is paused, the data go, the splash comes up, and only then is the
    // store reset. A failed clearing is swallowed, so that the restart follows in any case.
    void resetAppData()
      .catch(() => undefined)
      .then(() => {
        // Its picture has lain behind the failure since the start, which begins anew.
        showSplashScreen({});
        resetStore();
      });
  }, [pauseKeeping, showSplashScreen]);

  // The overlay stands outside the check for a store, because building the store may be what
  // failed. It therefore has neither the redux Provider nor the theme around it, only the
  // translations.
  return (
    <ScreenFrame>
      <TranslationProvider>
        <View style={styles.layer}>
          {store && (
            <Provider store={store}>
              <ThemeProvider>
                <CustomPartContext value={drawCustomPart}>
                  <ShakeMenu handleResetAppSwitch={handleResetAppSwitch}>
                    <AppRoot
                      ioOptions={io}
                      showSplashScreen={showSplashScreen}
                      onAppInitialized={onInitialized}
                      onAppInitalizationFailed={onFailure}
                      onClearAppCache={onClearAppCache}
                    />
                  </ShakeMenu>
                </CustomPartContext>
              </ThemeProvider>
            </Provider>
          )}
          {appIsOffLineMessage && <InitErrorOverlay message={appIsOffLineMessage} onClearAppCache={onClearAppCache} />}
        </View>
      </TranslationProvider>
    </ScreenFrame>
  );
};

const styles = StyleSheet.create({ layer: { ...StyleSheet.absoluteFill, zIndex: 1 } });
