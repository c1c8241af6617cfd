import { ToastAndroid } from 'react-native';

/** Android's own short message over everything else. iOS has none. */
export const showToast = (text: string): void => ToastAndroid.show(text, ToastAndroid.SHORT);
