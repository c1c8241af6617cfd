import { Platform } from 'react-native';
import { windowInsets } from '../windowInsets';

export type Os = 'ios' | 'android';

export const os: Os = Platform.OS === 'ios' ? 'ios' : 'android';
export const isIos = os === 'ios';
export const isAndroid = os === 'android';

/** Android's API level; 0 on iOS. */
export const apiLevel = typeof Platform.Version === 'number' ? Platform.Version : 0;

export const select = <T>(choices: Record<Os, T>): T => choices[os];

/** Whether the screen has a cut-out at its top. */
export function hasNotch(): boolean {
  const plainStatusBar = select({ ios: 20, android: 28 });
  return (windowInsets?.top ?? 0) > plainStatusBar;
}
