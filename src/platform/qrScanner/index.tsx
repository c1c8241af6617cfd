import { lazy, Suspense } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

export type QrScannerProps = {
  /** Called as long as a code is in view, so more than once for the same one. */
  onRead: (text: string) => void;
  style?: StyleProp<ViewStyle>;
};

const CodeCamera = lazy(() => import('./CodeCamera'));

/** The camera's picture, read for QR codes. Ask for the camera permission before showing it. */
export const QrScanner = ({ onRead, style }: QrScannerProps) => (
  <View style={[{ flex: 1 }, style]}>
    <Suspense>
      <CodeCamera onRead={onRead} />
    </Suspense>
  </View>
);
