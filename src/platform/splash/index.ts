import * as SplashScreen from 'expo-splash-screen';

/** Keeps the phone's launch screen up until it is hidden. Call it before anything is drawn. */
export const keepLaunchScreen = (): void => void SplashScreen.preventAutoHideAsync().catch(() => {});

export const hideLaunchScreen = (): void => SplashScreen.hide();
