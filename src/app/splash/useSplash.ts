import { useEffect, useRef, useState } from 'react';
import { getExternalCodeSetup } from '@/hooks';
import type { SplashHandle, SplashOptions } from './SplashscreenOverlay';

const ATTEMPTS = 4;
const BETWEEN_ATTEMPTS = 100;

/** Where the app can be switched, the splash shows for a while whose app it is. */
const shownFor = () => (getExternalCodeSetup().configApi.appSwitchEnabled ? 3000 : 0);

/** The splash overlay, which custom code may wrap and so bring late. */
export const useSplash = () => {
  const overlay = useRef<SplashHandle>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const [splash] = useState(() => {
    const hide = (attempt = 1) => {
      clearTimeout(timer.current);
      timer.current = setTimeout(() => {
        if (overlay.current) overlay.current.hideSplashScreen();
        else if (attempt < ATTEMPTS) timer.current = setTimeout(() => hide(attempt + 1), BETWEEN_ATTEMPTS);
      }, shownFor());
    };
    return {
      overlay,
      hide: () => hide(),
      show: (options: SplashOptions) => {
        clearTimeout(timer.current);
        overlay.current?.showSplashScreen(options);
      },
      showError: (text?: string) => {
        clearTimeout(timer.current);
        overlay.current?.showInitializationError(text);
      },
    };
  });
  return splash;
};
