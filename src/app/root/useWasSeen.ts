import { useEffect, useState } from 'react';
import { getAppState, onAppStateChange } from '@/platform/appState';

const isSeen = () => getAppState() !== 'background';

/** Whether the app has been on the screen since it started. A push may start it without that. */
export function useWasSeen(): boolean {
  const [wasSeen, setWasSeen] = useState(isSeen);
  useEffect(() => {
    if (wasSeen) return undefined;
    const look = () => setWasSeen(isSeen());
    // It may have been opened since the first render.
    look();
    return onAppStateChange(look);
  }, [wasSeen]);
  return wasSeen;
}
