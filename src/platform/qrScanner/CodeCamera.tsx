/*
 * Shows the camera's picture over its whole parent and hands on the text of QR codes.
 */
import { CameraView } from 'expo-camera';
import { StyleSheet } from 'react-native';

type Props = { onRead: (text: string) => void; onFail?: () => void };

const CodeCamera = ({ onRead, onFail }: Props) => (
  <CameraView
    style={StyleSheet.absoluteFill}
    barcodeScannerSettings={{ barcodeTypes: ['qr'] }}
    onBarcodeScanned={({ data }) => onRead(data)}
    onMountError={onFail}
  />
);

/**
 * React's lazy needs a default export.
 */
export default CodeCamera;
