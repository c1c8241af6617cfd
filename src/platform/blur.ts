import type { ViewStyle } from 'react-native';

/** Makes a view blur what lies behind it. React Native has no such style: where it is absent, draw something opaque. */
export const blurBehind: ViewStyle | undefined = undefined;
