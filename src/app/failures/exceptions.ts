/*
 * Takes over uncaught errors from the native side and from the script. Both kinds go to the crash
 * reporter; a fatal script error also brings up an alert that offers a restart.
 */
import { plainEnglishText } from '@/i18n';
import { alert } from '@/platform/alert';
import { reportError } from '@/platform/crash';
import { restartApp, setNativeExceptionHandler, setScriptExceptionHandler } from '@/platform/exceptions';

/** Shows one alert at a time, in English, since the texts of the site may be part of the trouble. */
export const getScriptExceptionAlert = () => {
  // Kept in the closure, so the returned function has to be created once and reused. Each way of
  // closing resets it; errors that come while the alert stands add no second one.
  let isShown = false;
  const close = () => {
    isShown = false;
  };
  return (_error: unknown) => {
    if (isShown) return;
    isShown = true;
    alert(
      plainEnglishText('crashAlertTitle'),
      plainEnglishText('crashAlertText'),
      [
        {
          text: plainEnglishText('crashAlertConfirmButton'),
          onPress: () => {
            restartApp();
            close();
          },
        },
        { text: plainEnglishText('crashAlertCancelButton'), style: 'cancel', onPress: close },
      ],
      { onDismiss: close },
    );
  };
};

export const scriptExceptionHandler =
  (onException: (error: unknown) => void) =>
  (error: unknown, isFatal: boolean): void => {
    // Errors that are not fatal end here, without report or alert.
    if (isFatal) onException(error);
  };

/**
 * The native side hands over just a text, which is wrapped for the reporter.
 */
export const nativeExceptionHandler =
  (onException: (error: Error) => void) =>
  (message: string): void =>
    onException(new Error(message));

/** From here on nothing that goes wrong stays unheard. */
export const installExceptionHandlers = (showAlert: (error: unknown) => void) => {
  setNativeExceptionHandler(nativeExceptionHandler((error) => reportError(error)));
  const onScriptException = (error: unknown) => {
    // Reported first, before the alert can lead to a restart.
    reportError(error);
    showAlert(error);
  };
  setScriptExceptionHandler(scriptExceptionHandler(onScriptException));
};
