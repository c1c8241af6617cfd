import { fireEvent, screen } from '@testing-library/react-native';
import { TextInput } from 'react-native';
import type { QrScannerProps } from '@/platform/qrScanner';

/** Takes the camera's place in tests. */
export const QrScanner = ({ onRead }: QrScannerProps) => <TextInput placeholder="camera" onChangeText={onRead} />;

/** Holds a code before the open camera. */
export const showCode = async (code: unknown) =>
  fireEvent.changeText(
    await screen.findByPlaceholderText('camera'),
    typeof code === 'string' ? code : JSON.stringify(code),
  );
