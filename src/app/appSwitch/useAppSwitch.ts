/*
 * Holds the state of the app switch: the stored list, the app in hand and the app that is open. A
 * scan is checked, saved and then opened through `switchApp`, the same step that reopens a recent
 * app.
 */
import { useCallback, useEffect, useRef, useState } from 'react';
import { alert } from '@/platform/alert';
import { isComplete, loadRecentAppSwitches, saveAppSwitch, withFirst, type AppSwitchRecord } from './recentList';

/** Between two complaints about the same unreadable code, which the camera goes on to report. */
const SILENCE = 2000;

/** Which app is shown, and which ones can be shown again. */
export const useAppSwitch = () => {
  const [loadingLocal, setLoadingLocal] = useState(true);
  const [recentAppSwitches, setRecentAppSwitches] = useState<AppSwitchRecord[]>([]);
  const [selectedAppSwitch, setSelectedAppSwitch] = useState<AppSwitchRecord>();
  const [appSwitchState, setAppSwitchState] = useState<{ url: string; appId: string }>();
  // Starts one interval in the past, so the first complaint is never held back.
  const lastComplaint = useRef(-SILENCE);

  useEffect(() => {
    void loadRecentAppSwitches().then((list) => {
      setRecentAppSwitches(list);
      setSelectedAppSwitch(list[0]);
      setLoadingLocal(false);
    });
  }, []);

  // Reorders the list in memory only; writing to storage is left to the scan.
  const switchApp = (record: AppSwitchRecord) => {
    if (!isComplete(record)) return alert('Incomplete', 'Complete all fields before the switch.');
    setRecentAppSwitches((list) => withFirst(list, record));
    setSelectedAppSwitch(record);
    setAppSwitchState({ url: record.site_url, appId: record.app_id });
  };

  const handleBarCodeScanned = async ({ data }: { data: string }) => {
    try {
      const record = JSON.parse(data);
      if (!isComplete(record)) throw new Error('Invalid bar code');
      // Saved before the switch, so the app is still remembered if it fails to draw.
      await saveAppSwitch(record);
      switchApp(record);
    } catch {
      // After a complaint at 10000, a report at 11500 is dropped and one at 12000 is shown.
      if (Date.now() - lastComplaint.current < SILENCE) return;
      lastComplaint.current = Date.now();
      alert('Error', 'Invalid barcode. Please scan a valid app barcode.');
    }
  };

  // Leaves the selection alone, so the picker returns with the same app in hand.
  const handleResetAppSwitch = useCallback(() => setAppSwitchState(undefined), []);

  return {
    loadingLocal,
    recentAppSwitches,
    selectedAppSwitch,
    setSelectedAppSwitch,
    appSwitchState,
    switchApp,
    handleBarCodeScanned,
    handleResetAppSwitch,
  };
};
