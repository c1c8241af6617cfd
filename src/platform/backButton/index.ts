import { BackHandler } from 'react-native';

/**
 * Android's back button, which iOS lacks. The newest handler is asked first; one that answers true keeps the press to
 * itself. When all are passed the app goes to the background. Returns what ends it.
 */
export function onBackPress(handler: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', handler);
  return () => subscription.remove();
}

/** Android only: iOS leaves the end of an app to its user. */
export const exitApp = (): void => BackHandler.exitApp();
