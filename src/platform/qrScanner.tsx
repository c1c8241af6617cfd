import { CameraView } from 'expo-camera';
import type { StyleProp, ViewStyle } from 'react-native';

export type QrScannerProps = {
  /** Called as long as a code is in view, so more than once for the same one. */
  onRead: (text: string) => void;
  style?: StyleProp<ViewStyle>;
};

/** The camera's picture, read for QR codes. Ask for the camera permission before showing it. */
export const QrScanner = ({ onRead, style }: QrScannerProps) => (
  <CameraView
    style={[{ flex: 1 }, style]}
    barcodeScannerSettings={{ barcodeTypes: ['qr'] }}
    onBarcodeScanned={({ data }) => onRead(data)}
  />
);
