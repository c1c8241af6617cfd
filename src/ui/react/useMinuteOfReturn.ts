import { useEffect, useState } from 'react';
import { onAppStateChange } from '@/platform/appState';

const thisMinute = () => Math.floor(Date.now() / 60_000);

/** The minute in which the app was last brought to the front: "6 minutes ago" is out of date after a rest. */
export function useMinuteOfReturn() {
  const [minute, setMinute] = useState(thisMinute);
  useEffect(() => onAppStateChange((state) => state === 'active' && setMinute(thisMinute())), []);
  return minute;
}
