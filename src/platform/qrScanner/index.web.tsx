import { lazy, Suspense, useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text, TextInput, View } from 'react-native';
import reader from 'zxing-wasm/reader/zxing_reader.wasm';
import type { QrScannerProps } from './index';

export type * from './index';

const CodeCamera = lazy(() => import('./CodeCamera'));

async function findCamera() {
  const devices = (await navigator.mediaDevices?.enumerateDevices()) ?? [];
  if (!devices.some(({ kind }) => kind === 'videoinput')) return false;
  // Browsers that read no codes themselves take this reader, which would otherwise come from a stranger's server.
  const { prepareZXingModule } = await import('barcode-detector');
  prepareZXingModule({ overrides: { locateFile: () => reader } });
  return true;
}

/** The camera, if the computer has one, and a field for what the code says. */
export function QrScanner({ onRead, style }: QrScannerProps) {
  const [withCamera, setWithCamera] = useState(false);
  const [typed, setTyped] = useState('');
  useEffect(() => {
    findCamera().then(setWithCamera, () => {});
  }, []);
  const enter = () => typed && onRead(typed);

  return (
    <View style={[styles.screen, style]}>
      {withCamera && (
        <Suspense>
          <CodeCamera onRead={onRead} onFail={() => setWithCamera(false)} />
        </Suspense>
      )}
      <View style={styles.form}>
        <TextInput
          aria-label="Content of the QR code"
          placeholder="Content of the QR code"
          placeholderTextColor="#5c5c61"
          value={typed}
          onChangeText={setTyped}
          onSubmitEditing={enter}
          style={styles.input}
        />
        <Pressable role="button" onPress={enter} style={styles.button}>
          <Text style={styles.buttonText}>Read</Text>
        </Pressable>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'center', backgroundColor: '#000' },
  form: { flexDirection: 'row', margin: 16, borderRadius: 12, backgroundColor: '#fff', overflow: 'hidden' },
  input: { flex: 1, minWidth: 0, minHeight: 48, paddingHorizontal: 14, fontSize: 16, color: '#000' },
  button: { minHeight: 48, paddingHorizontal: 18, justifyContent: 'center' },
  buttonText: { color: '#0060c8', fontSize: 16, fontWeight: '600' },
});
