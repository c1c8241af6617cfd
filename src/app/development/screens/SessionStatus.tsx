import { StyleSheet, Text, View } from 'react-native';
import { capitalizeString } from '@/lib/text';
import type { GlobalStyles } from '@/ui/theme';
import { BundlerStatus, type SessionInfo } from '../devSessionManager';

const statusOf = ({ authenticated, bundlerStatus = '' }: SessionInfo) => {
  if (!authenticated) return 'Authenticating';
  const isKnown = Object.values<string>(BundlerStatus).includes(bundlerStatus);
  return isKnown ? capitalizeString(bundlerStatus) : 'Authenticated. Waiting for server to be ready.';
};

/** How a session goes. */
export const SessionStatus = ({ info, global }: { info: SessionInfo; global: GlobalStyles }) => {
  const isGenerating = info.bundlerStatus === BundlerStatus.GENERATING;
  const facts = [
    { label: 'Session ID: ', value: info.sessionId },
    isGenerating
      ? { label: 'Generating: ', value: `${info.bundleProgress}%` }
      : { label: 'Status: ', value: statusOf(info) },
  ];
  return (
    <View style={styles.status}>
      <View style={styles.connection}>
        <View style={[styles.dot, { backgroundColor: info.appConnected ? 'green' : 'orange' }]} />
        <Text style={global.text}>App {info.appConnected ? 'connected' : 'connecting'}</Text>
      </View>
      {facts.map(({ label, value }) => (
        <Text key={label} style={global.text}>
          {label}
          <Text style={global.boldText}>{value}</Text>
        </Text>
      ))}
    </View>
  );
};

const styles = StyleSheet.create({
  status: { gap: 15 },
  connection: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  dot: { width: 20, height: 20, borderRadius: 10 },
});
