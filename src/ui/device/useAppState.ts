import { useEffect, useState } from 'react';
import { getAppState, onAppStateChange } from '@/platform/appState';

/** Whether the app is used, only seen, or neither. */
export const useAppState = () => {
  const [appState, setAppState] = useState(getAppState);
  useEffect(() => onAppStateChange(setAppState), []);
  return { appState, setAppState };
};
