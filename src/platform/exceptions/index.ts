import { reloadAppAsync } from 'expo';
import { phoneModule } from '../phoneModule';

type ScriptHandler = (error: unknown, isFatal: boolean) => void;

/** React Native's own place for what nobody caught. */
declare const ErrorUtils: {
  getGlobalHandler(): ScriptHandler;
  setGlobalHandler(handler: ScriptHandler): void;
};

const firstHandler = ErrorUtils.getGlobalHandler();

/** Takes the place of the handler before it. The flag says that the app can't go on. */
export function setScriptExceptionHandler(handler: ScriptHandler): void {
  ErrorUtils.setGlobalHandler((error, isFatal) => {
    handler(error, isFatal === true);
    // The developer's red box.
    if (__DEV__) firstHandler(error, isFatal);
  });
}

/**
 * Called with what the native code said when it crashed. A crashed app can't run its script any more, so it is told
 * at the next start.
 */
export function setNativeExceptionHandler(handler: (message: string) => void): void {
  const message = phoneModule?.takeNativeCrash();
  if (message) handler(message);
}

/** Starts the app's script anew; what is only in memory is lost. */
export const restartApp = (): void => void reloadAppAsync('Restarted by the app');
