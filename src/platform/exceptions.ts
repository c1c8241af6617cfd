/** Takes the place of the handler before it. The flag says that the app can't go on. */
export function setScriptExceptionHandler(_handler: (error: unknown, isFatal: boolean) => void): void {}

/** Takes the place of the handler before it. Called with what the crashed native code said. */
export function setNativeExceptionHandler(_handler: (message: string) => void): void {}

/** Starts the app's script anew; what is only in memory is lost. */
export async function restartApp(): Promise<void> {
  throw new Error('Being written');
}
