/*
 * Draws the screen on which a person picks the app to preview. The scanner overlay lends its
 * controls to whatever page is shown: a spinner while the stored list loads, the picker once an
 * app is selected, or the two intro slides. A scan goes to `handleBarCodeScanned` of the hook,
 * whose state comes in as props and decides the next page. The sheet of recent apps stands beside
 * the overlay, not inside it, so the page can react to the sheet as its background.
 */
import { useEffect, useRef } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { alert } from '@/platform/alert';
import { Pager, type PagerRef } from '@/platform/pager';
import { hideLaunchScreen } from '@/platform/splash';
import { AppBehindSheet, ModalBgState, useModalBg, useScrollableModal } from '@/ui/modals';
import { QrScannerOverlay, type ScannerControls } from '@/ui/overlays/QrScannerOverlay';
import { BLACK_COLOR, WHITE_COLOR } from '@/ui/theme';
import { Picker, RecentAppsModal } from './RecentlyViewed';
import { AppSwitchInstructionSlide, AppSwitchWelcomeSlide } from './slides';
import type { AppSwitchRecord } from './recentList';
import type { useAppSwitch } from './useAppSwitch';

/** For somebody who has scanned nothing yet. */
const Slides = ({ askPermission, openScanner }: ScannerControls) => {
  const pager = useRef<PagerRef>(null);
  const scan = async () => {
    // The scanner opens only after permission was granted; a refusal falls through to the alert,
    // since this slide has no other way on.
    if (await askPermission()) return openScanner();
    alert('Insufficient Permissions', 'Enable camera permissions for this app in your phone settings.');
  };
  return (
    <Pager ref={pager}>
      <AppSwitchWelcomeSlide onButtonPress={() => pager.current?.setPage(1)} />
      <AppSwitchInstructionSlide onButtonPress={() => void scan()} />
    </Pager>
  );
};

// Sheets ask the store who looks at the app: before one is chosen, nobody does.
const emptyStore = createStore(() => ({ user: {} }));

/** Where the person says which app to look at. */
export const SwitcherScreen = (choice: ReturnType<typeof useAppSwitch>) => {
  const { loadingLocal, recentAppSwitches, selectedAppSwitch, setSelectedAppSwitch, switchApp } = choice;
  const { cardModalBgState, openCardModalBg, closeCardModalBg } = useModalBg();
  const { modalRef, openModal, closeModal } = useScrollableModal();
  useEffect(hideLaunchScreen, []);

  // Two states move together here: the page's look as a background, and the sheet itself.
  // `renderModal` undoes the first from `onClose`, so opening one without the other would leave
  // them out of step.
  const openList = () => {
    openCardModalBg();
    openModal();
  };

  // With a single recent app the list would offer nothing else to choose, so the picker gets no
  // handler to open it.
  const renderPicker = (selected: AppSwitchRecord, { askPermission, openScanner }: ScannerControls) => (
    <Picker
      selected={selected}
      onOpenList={recentAppSwitches.length > 1 ? openList : undefined}
      onView={() => switchApp(selected)}
      onScan={async () => (await askPermission()) && openScanner()}
    />
  );
  // Selecting an entry changes only which app is in hand; `onView` is what opens it. The close
  // button just closes the sheet, and the background is reset a frame later by `onClose`.
  const renderModal = (selected: AppSwitchRecord) => (
    <RecentAppsModal
      modalRef={modalRef}
      list={recentAppSwitches}
      selected={selected}
      onSelect={setSelectedAppSwitch}
      onView={() => switchApp(selected)}
      onCloseButton={closeModal}
      onClose={() => requestAnimationFrame(closeCardModalBg)}
    />
  );

  // Loading has to be tested first: until storage is read no app is selected, and the slides would
  // flash up for somebody who does have recent apps.
  const renderPage = (scanner: ScannerControls) => {
    if (loadingLocal) return <ActivityIndicator size="large" style={styles.loading} />;
    return selectedAppSwitch ? renderPicker(selectedAppSwitch, scanner) : <Slides {...scanner} />;
  };

  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <View style={styles.screen}>
        <QrScannerOverlay askForPermission="handled" onScanCompleted={(scan) => void choice.handleBarCodeScanned(scan)}>
          {(scanner) => (
            <AppBehindSheet isOpen={cardModalBgState === ModalBgState.open}>{renderPage(scanner)}</AppBehindSheet>
          )}
        </QrScannerOverlay>
        <Provider store={emptyStore}>{selectedAppSwitch && renderModal(selectedAppSwitch)}</Provider>
      </View>
    </SafeAreaProvider>
  );
};

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: BLACK_COLOR },
  loading: { flex: 1, backgroundColor: WHITE_COLOR },
});
