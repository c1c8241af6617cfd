/**
 * Passes errors that nobody caught in the page to the handler set last, as fatal ones, and
 * restarts by reloading.
 */
type ScriptHandler = (error: unknown, isFatal: boolean) => void;

let handler: ScriptHandler = () => {};

// `error` can be null, as for a script from another origin; then the message becomes an Error.
window.addEventListener('error', ({ error, message }) => handler(error ?? new Error(message), true));

export const setScriptExceptionHandler = (next: ScriptHandler): void => void (handler = next);

/** A page has no native code of its own. */
export function setNativeExceptionHandler(_handler: (message: string) => void): void {}

export const restartApp = (): void => window.location.reload();
