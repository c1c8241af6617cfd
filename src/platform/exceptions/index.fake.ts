/**
 * Keeps the handlers in variables, so that a test can play a script exception or a native crash
 * itself and count the restarts asked for.
 */
type ScriptHandler = (error: unknown, isFatal: boolean) => void;

let scriptHandler: ScriptHandler = () => {};
let nativeHandler: (message: string) => void = () => {};
let restarts = 0;

export const setScriptExceptionHandler = (next: ScriptHandler): void => void (scriptHandler = next);
export const setNativeExceptionHandler = (next: (message: string) => void): void => void (nativeHandler = next);
export const restartApp = (): void => void (restarts += 1);

export const playScriptException = (error: unknown, isFatal = true) => scriptHandler(error, isFatal);
export const playNativeCrash = (message: string) => nativeHandler(message);
/**
 * Reading sets the count back to 0, so a restart is told only once.
 */
export const takeRestarts = () => {
  const count = restarts;
  restarts = 0;
  return count;
};
