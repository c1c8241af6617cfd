import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export type QrScannerProps = {
  /** Called once for each code that comes into view. */
  onRead: (text: string) => void;
  style?: StyleProp<ViewStyle>;
};

/** The camera's picture, read for QR codes. Ask for the camera permission before showing it. */
export function QrScanner(_props: QrScannerProps): ReactNode {
  return null;
}
