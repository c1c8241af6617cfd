import { useEffect, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'react-redux';
import { useAppSelector } from '@/store/react/useAppSelector';
import { withActionBottomSheet } from '@/ui/actionSheet';
import { AppLockOverlay } from '@/auth/appLock';
import { isInDraft } from '@/content/composer/drafts';
import { getExternalCodeSetup } from '@/hooks';
import { useTranslation, type Translate } from '@/i18n';
import { listUnsentAssignments } from '@/learn/assignments/upload';
import { RootNavigator } from '@/navigation';
import { deleteFile } from '@/platform/files';
import { listPickedCopies } from '@/platform/mediaPicker/copies';
import { rescueLostMedia } from '@/platform/mediaPicker/lostMedia';
import { lockOrientation } from '@/platform/screen';
import { showToast } from '@/platform/toast';
import { listUnsentAnswerFiles } from '@/quiz/storedAttempts';
import { changeNetworkStatus, NetworkManager } from '@/store/slices/network';
import type { IoOptions, RootState } from '@/store/state';
import { deleteOpenedFiles } from '@/ui/sharing/siteFiles';
import { BARHEIGHT } from '@/ui/theme';
import { BundleSwitchOverlay } from '../development/BundleSwitchOverlay';
import { OfflineBanner } from '../splash/OfflineBanner';
import type { SplashOptions } from '../splash/SplashscreenOverlay';
import { startRequested } from '../startup/appInitialisation';
import '../featureParts';
import '../routes';

interface Props {
  ioOptions: IoOptions;
  showSplashScreen: (options: SplashOptions) => void;
  onAppInitialized: () => void;
  onAppInitalizationFailed: (failure: unknown) => void;
  onClearAppCache: () => void;
}

/** Starts the app on mount, and again when the network returns after a start that failed. */
const useStartUp = () => {
  const store = useStore<RootState>();
  useEffect(() => {
    store.dispatch(startRequested());
    const manager = new NetworkManager();
    manager.subscribe((isConnected, type) => {
      const { network, appInitialisation } = store.getState();
      const { error, isLoading, isLoaded } = appInitialisation;
      if (!network.online && isConnected && error && !isLoading && !isLoaded) store.dispatch(startRequested());
      store.dispatch(changeNetworkStatus(isConnected, type));
    });
    return () => manager.unsubscribe();
  }, [store]);
};

type Callbacks = Pick<Props, 'showSplashScreen' | 'onAppInitialized' | 'onAppInitalizationFailed'>;

/** Tells the root components how the start-up goes, and covers the app while it starts over. */
const useStartUpReports = ({ showSplashScreen, onAppInitialized, onAppInitalizationFailed }: Callbacks) => {
  const { t } = useTranslation('viewAs');
  const start = useAppSelector((state) => state.appInitialisation);
  const branding = useAppSelector((state) => state.settings.settings.branding);
  const isViewAs = useAppSelector((state) => state.user.viewAsLoading);
  const previous = useRef(start);

  // Before the screens that the start takes away are seen to be gone.
  useLayoutEffect(() => {
    const before = previous.current;
    previous.current = start;
    if (before === start) return;
    if (before.isLoaded && !before.isLoading && start.isLoading && !start.isLoaded) {
      showSplashScreen({ animated: true, toastText: isViewAs ? t('viewAs:switch') : '' });
    } else if (!start.isLoading && !before.isLoaded && start.isLoaded) {
      if (getExternalCodeSetup().configApi.appSwitchEnabled)
        showSplashScreen({
          animated: true,
          splashScreenUrl: branding?.splash_screen_img as string | undefined,
          spinnerColor: branding?.splash_spinner_color,
        });
      onAppInitialized();
    } else if (start.error && !before.error && !start.isLoaded) {
      onAppInitalizationFailed(start.error);
    }
  }, [start, branding, isViewAs, t, showSplashScreen, onAppInitialized, onAppInitalizationFailed]);

  return start;
};

const A_MONTH = 30 * 24 * 60 * 60 * 1000;
let isTidy = false;

/**
 * Most uploads end with the app's process, and then nothing needs the copies that were picked for them. What a learner
 * hands in and what a draft holds is still to be sent. And whoever took a photo while Android ended the app finds the home
 * screen, and no sign of the photo.
 */
const tidyUp = async (t: Translate) => {
  if (isTidy) return;
  isTidy = true;
  // Listed before anybody can pick more.
  const copies = (await listPickedCopies()).filter((copy) => !isInDraft(copy));
  if (await rescueLostMedia()) showToast(t('toasts:cameraRescue'));
  const unsent = [...(await listUnsentAssignments()), ...(await listUnsentAnswerFiles())];
  for (const copy of copies) if (!unsent.includes(copy)) await deleteFile(copy);
  await deleteOpenedFiles(Date.now() - A_MONTH);
};

interface Sandbox {
  creating?: boolean;
  onboarding?: { loading?: boolean };
}

/** A customer's own code may prepare a sandbox site first. */
const isSandboxBusy = (state: object) => {
  const { sandbox } = state as { sandbox?: Sandbox };
  return (
    getExternalCodeSetup().appInitialisationApi.sandboxEnabled &&
    Boolean(sandbox?.creating || sandbox?.onboarding?.loading)
  );
};

/** The first component under the store. */
const Root = ({ ioOptions, ...callbacks }: Props) => {
  const { t } = useTranslation();
  useStartUp();
  useEffect(() => void lockOrientation('portrait'), []);
  const { isLoaded, isLoading } = useStartUpReports(callbacks);
  useEffect(() => {
    if (isLoaded) tidyUp(t).catch(() => {});
  }, [isLoaded, t]);
  const isLocked = useAppSelector(
    ({ localAuthentication }) => localAuthentication.isEnabled && localAuthentication.isEnrolled,
  );
  const isBusy = useAppSelector(isSandboxBusy);

  return (
    <>
      {isLocked && <AppLockOverlay t={t} forceShow={Boolean(isLoaded && !isLoading)} />}
      <View style={StyleSheet.absoluteFill}>
        {isLoaded && !isBusy && <RootNavigator ioOptions={ioOptions} />}
        <OfflineBanner t={t} containerStyle={styles.banner} />
        <BundleSwitchOverlay />
      </View>
    </>
  );
};

export const AppRoot = withActionBottomSheet(Root);

const styles = StyleSheet.create({ banner: { top: BARHEIGHT } });
