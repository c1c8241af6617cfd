import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { DebouncedTouchable } from '../DebouncedTouchable';
import { useTheme } from '../theme';
import { EmptyListView } from './EmptyListView';
import { failureTexts } from './listRequests';

interface Props {
  onRetry?: () => unknown;
}

const RetryButton = ({ onRetry }: Props) => {
  const { global } = useTheme();
  const { t } = useTranslation();
  if (!onRetry) return null;
  return (
    <DebouncedTouchable debounce={500} onPress={onRetry} style={[global.buttonSecondary, styles.button]}>
      <Text style={global.buttonSecondaryLabel}>{t('common:retry')}</Text>
    </DebouncedTouchable>
  );
};

/** In the place of a list whose first page didn't come. */
export const FailedView = ({ onRetry }: Props) => (
  <View style={styles.whole}>
    <EmptyListView emptyText={{ ...failureTexts, icon: { fontIconName: 'exclamation-triangle', weight: 400 } }} />
    <RetryButton onRetry={onRetry} />
  </View>
);

/** Below the rows, where a further page didn't come. */
export const FailedPage = ({ onRetry }: Props) => {
  const { global } = useTheme();
  return (
    <View style={styles.row}>
      <Text style={[global.textMeta, styles.text]}>{failureTexts.title}</Text>
      <RetryButton onRetry={onRetry} />
    </View>
  );
};

const styles = StyleSheet.create({
  whole: { alignItems: 'center', gap: 20 },
  row: { alignItems: 'center', gap: 12, padding: 20 },
  text: { textAlign: 'center' },
  button: { height: 40, paddingHorizontal: 24, alignItems: 'center', justifyContent: 'center' },
});
