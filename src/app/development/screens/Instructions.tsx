import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { isIos } from '@/platform/os';
import { buildConfig } from '@/store/config';
import type { GlobalStyles } from '@/ui/theme';

interface CodeLine {
  label?: string;
  value: string;
}

const CodeBox = ({ lines }: { lines: CodeLine[] }) => (
  <View style={styles.code}>
    {lines.map(({ label, value }) => (
      <Text key={value} selectable style={styles.value}>
        {label && <Text style={styles.label}>{label}</Text>}
        {value}
      </Text>
    ))}
  </View>
);

const introduction =
  'To start a new session with your custom code integrated into this app, you need to install and run the Tessarine Bundler using your command line tool on your computer.';

const keyExample = Array(5).fill('xxxxxx').join('-');

const steps: { text: string; code?: CodeLine[] }[] = [
  { text: '1. Navigate (cd) into your Git repo directory' },
  { text: '2. Install the Tessarine Bundler', code: [{ value: 'npm install --global tessarine-bundler' }] },
  { text: '3. Run the Tessarine Bundler', code: [{ value: 'tessarine-bundler' }] },
  {
    text: '4. Enter your Tessarine App ID and App Key',
    code: [
      { label: 'App ID: ', value: buildConfig.app_id },
      { label: 'App Key: ', value: keyExample },
    ],
  },
  { text: '5. Scan the QR code to begin your session' },
  { text: '6. Shake this device to reload or end session' },
];

/** How a developer starts a session from their computer. */
export const Instructions = ({ global }: { global: GlobalStyles }): ReactNode => (
  <>
    <Text style={global.text}>{introduction}</Text>
    <Text role="heading" style={[global.developmentSessionTitle, styles.title]}>
      Installation
    </Text>
    {steps.map(({ text, code }) => (
      <View key={text} style={styles.step}>
        <Text style={global.text}>{text}</Text>
        {code && <CodeBox lines={code} />}
      </View>
    ))}
  </>
);

const styles = StyleSheet.create({
  title: { marginTop: 25, marginBottom: 10 },
  step: { marginBottom: 15 },
  code: { marginTop: 10, padding: 15, borderRadius: 10, backgroundColor: '#3E3E3E' },
  label: { color: '#DF6D6F' },
  value: { color: '#E6E6E6', fontSize: 12, lineHeight: 20, fontFamily: isIos ? 'Courier New' : 'monospace' },
});
