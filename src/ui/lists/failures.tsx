import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { AppButton } from '../buttons';
import { ErrorText } from '../labels/ErrorText';
import { useRetryOnline } from '../react/useRetryOnline';
import { useSpoken } from '../react/useSpoken';
import { useTheme } from '../theme';
import { EmptyListView } from './EmptyListView';
import { useOnline } from '@/store/react/useOnline';

interface Props {
  onRetry?: () => unknown;
  /** Lists ask again by themselves when the network is back. */
  isList?: boolean;
}

const RetryButton = ({ onRetry, isList }: Props) => {
  const { t } = useTranslation();
  useRetryOnline(isList ? undefined : onRetry);
  return onRetry ? (
    <AppButton isSecondary debounce={500} label={t('common:retry')} onPress={onRetry} style={styles.button} />
  ) : null;
};

const warning = { fontIconName: 'exclamation-triangle', weight: 400 } as const;

/** In the place of a list whose first page didn't come, or of a page that didn't. */
export const FailedView = ({ onRetry, isList }: Props) => {
  const { global } = useTheme();
  const { t } = useTranslation();
  const online = useOnline();
  // While the phone is offline, a banner has said so.
  useSpoken(online ? `${t('common:sorry')} ${isList ? t('common:listFailedHint') : ''}` : undefined);
  return (
    <View style={styles.whole}>
      <EmptyListView online={online} emptyText={{ title: t('common:sorry'), icon: warning }} />
      {online && isList && <Text style={[global.desc, styles.text]}>{t('common:listFailedHint')}</Text>}
      <RetryButton {...{ onRetry, isList }} />
    </View>
  );
};

/** Below the rows, where a further page didn't come. */
export const FailedPage = ({ onRetry, isList }: Props) => {
  const { global } = useTheme();
  const { t } = useTranslation();
  return (
    <View style={styles.row}>
      <ErrorText style={[global.textMeta, styles.text]}>{t('common:sorry')}</ErrorText>
      <RetryButton {...{ onRetry, isList }} />
    </View>
  );
};

const styles = StyleSheet.create({
  whole: { alignItems: 'center', gap: 12 },
  row: { alignItems: 'center', gap: 12, padding: 20 },
  text: { textAlign: 'center' },
  button: { minHeight: 44, paddingHorizontal: 24 },
});
