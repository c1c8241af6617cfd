/*
 * Gives a component the current session info and renders it again on changes, until the returned
 * unsubscribe function runs.
 */
import { useEffect, useState } from 'react';
import { getDevSessionManager } from './devSessionManager';

/** How the development session goes. */
export const useSessionInfo = () => {
  const manager = getDevSessionManager();
  const [info, setInfo] = useState(manager.sessionInfo);
  useEffect(() => manager.subscribeSessionInfo(setInfo), [manager]);
  return info;
};
