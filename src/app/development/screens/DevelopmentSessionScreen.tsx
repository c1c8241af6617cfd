import { ScrollView, StyleSheet, View } from 'react-native';
import { useScreenProps, type ScreenInputs } from '@/navigation';
import { alert } from '@/platform/alert';
import { getErrorMessage } from '@/store/effects/errors';
import { QrScannerOverlay } from '@/ui/overlays/QrScannerOverlay';
import { GUTTER } from '@/ui/theme';
import { BackHeader } from '@/ui/header/BackHeader';
import { ScreenButtonFooter } from '@/ui/buttons/ScreenButtonFooter';
import { getDevSessionManager } from '../devSessionManager';
import { useSessionInfo } from '../useSessionInfo';
import { Instructions } from './Instructions';
import { SessionStatus } from './SessionStatus';

/** The code that a bundler shows holds its port, its host and the session's id. */
const startSession = ({ data }: { data: string }) => {
  try {
    const code: unknown = JSON.parse(data);
    if (typeof code !== 'object' || code === null) throw new Error('Invalid barcode');
    const { p: port, h: host, s: sessionId } = code as Record<string, string>;
    getDevSessionManager().start({ port, host, sessionId });
  } catch (error) {
    // Only developers see this screen, and the technical text is what helps them.
    alert('Error', error instanceof Error ? error.message : getErrorMessage(error));
  }
};

/** Joins a test app with the computer on which a developer writes its custom code. */
const DevelopmentSessionScreen = ({ navigation }: ScreenInputs) => {
  const { t, colors, global } = useScreenProps(['t', 'colors', 'global']);
  const info = useSessionInfo();
  const isRunning = info.sessionId !== '';

  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <QrScannerOverlay
        askForPermission="handled"
        buttonTitleStyle={{ color: colors.primaryColor }}
        onScanCompleted={startSession}
      >
        {({ openScanner }) => (
          <>
            <BackHeader navigation={navigation} title={t('settings:development_session')} />
            <ScrollView contentContainerStyle={styles.content}>
              {isRunning ? <SessionStatus info={info} global={global} /> : <Instructions global={global} />}
            </ScrollView>
            <ScreenButtonFooter
              // A button of its own each, since one button drops a quick second press.
              key={isRunning ? 'end' : 'scan'}
              label={isRunning ? 'End Session' : 'Scan QR Code'}
              onPress={isRunning ? () => getDevSessionManager().end() : openScanner}
              colors={colors}
              global={global}
            />
          </>
        )}
      </QrScannerOverlay>
    </View>
  );
};
export default DevelopmentSessionScreen;

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { padding: GUTTER },
});
