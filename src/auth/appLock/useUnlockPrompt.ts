import { useEffect, useEffectEvent, type RefObject } from 'react';
import type { Translate } from '@/i18n';
import { alert } from '@/platform/alert';
import { getAppState, onAppStateChange } from '@/platform/appState';
import { authenticate } from '@/platform/biometrics';
import { reportError } from '@/platform/crash';
import { isAndroid } from '@/platform/os';

const PAUSE = 500;

/** With these no member could ever get into the app again. */
const hopeless: unknown[] = ['passcode_not_set', 'not_available'];

interface Unlocking {
  unlock: () => void;
  /** Set while the phone asks, which may send the app to the background. */
  authenticating: RefObject<boolean>;
  t: Translate;
}

/** Asks the member to show who they are as soon as the app is locked, and again until they have. */
export const useUnlockPrompt = (isLocked: boolean, { unlock, authenticating, t }: Unlocking) => {
  const ask = useEffectEvent(() => authenticate(t('localAuth:fallbackPromptMessage'), t('localAuth:fallbackLabel')));
  const offerRetry = useEffectEvent((retry: () => void) =>
    alert(
      t('localAuth:continueAlertTitle'),
      t('localAuth:continueAlertMessage'),
      [{ text: t('common:retry'), onPress: retry }],
      // The lock may cover another alert, which nobody could answer.
      { comesFirst: true },
    ),
  );

  useEffect(() => {
    if (!isLocked) return undefined;
    let isOver = false;
    let alertTimer: ReturnType<typeof setTimeout>;

    const endPrompt = () => {
      authenticating.current = false;
    };
    const prompt = async () => {
      if (isOver) return;
      authenticating.current = true;
      // An exception says nothing about who holds the phone, so it opens nothing.
      const result = await ask().catch((error: unknown) => ({ success: false as const, error }));
      // Android tells a little later that the app is back from the prompt.
      if (isAndroid) setTimeout(endPrompt, PAUSE);
      else endPrompt();

      if (result.success) return unlock();
      if (result.error !== 'user_cancel') reportError(result.error);
      if (hopeless.includes(result.error)) return unlock();
      if (!isOver) alertTimer = setTimeout(() => offerRetry(() => void prompt()), PAUSE);
    };
    // Behind other apps the phone's prompt neither opens nor answers. The app may have been left while it started.
    let stopWaiting = () => {};
    if (getAppState() === 'active') void prompt();
    else
      stopWaiting = onAppStateChange((state) => {
        if (state !== 'active') return;
        stopWaiting();
        void prompt();
      });

    return () => {
      isOver = true;
      stopWaiting();
      clearTimeout(alertTimer);
    };
  }, [isLocked, authenticating, unlock]);
};
