import { useCallback, useEffect, useState, type RefObject } from 'react';
import { getAppState, onAppStateChange, onUseBehind } from '@/platform/appState';
import { useAppSelector } from '@/store/react/useAppSelector';
import { Timer } from './Timer';

/** Why the app is hidden, if it is: nobody uses it right now, or it is locked. */
type Cover = 'away' | 'locked' | undefined;

/** The app is locked when `forceShow` becomes true and after too long a stay in the background. */
export const useAppCover = (forceShow: boolean, authenticating: RefObject<boolean>) => {
  const { autoLock, autoLockDuration } = useAppSelector((state) => state.localAuthentication);
  const [cover, setCover] = useState<Cover>();

  // Decided while drawing: an effect would let the app be seen once before it is covered.
  const [wasForced, setWasForced] = useState(false);
  if (forceShow !== wasForced) {
    setWasForced(forceShow);
    if (forceShow) setCover('locked');
  }

  useEffect(() => {
    let before = getAppState();
    const timer = new Timer();
    const stopCounting = onUseBehind(() => timer.active && timer.start());
    const stopWatching = onAppStateChange((now) => {
      const isBack = before === 'background' && now === 'active';
      before = now;
      if (now === 'background') timer.start();
      // The prompt itself may bring another app to the front, as for the phone's passcode.
      const isMeasured = isBack && autoLock && !authenticating.current;
      if (isMeasured) timer.pause();
      const isLate = isMeasured && timer.totalTime > autoLockDuration;
      setCover((held) => (held === 'locked' || isLate ? 'locked' : now === 'active' ? undefined : 'away'));
    });
    return () => {
      stopCounting();
      stopWatching();
    };
  }, [autoLock, autoLockDuration, authenticating]);

  const unlock = useCallback(() => setCover(undefined), []);
  return { cover, unlock };
};
