/*
 * Draws a centred notice, with an icon, a heading and a message, inside whatever room the caller's
 * style gives it. The card's own style stands last in the array, so its centring wins over an
 * alignment set by the caller.
 */
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { Icon } from '@/ui/icons';
import { useLook } from '@/ui/theme/look';

export function OfflineCard({ wrapperCompsStyle }: { wrapperCompsStyle: StyleProp<ViewStyle> }) {
  const { t, global } = useLook();
  return (
    <View style={[wrapperCompsStyle, styles.card]}>
      <View style={styles.box}>
        <Icon fontIconName="wifi-slash" weight={400} size={64} tintColor="#DCDDDF" />
        <Text role="heading" style={global.quizResultsTitle}>
          {t('quiz:offlineAlertTitle')}
        </Text>
        <Text style={global.resultsSubTitle}>{t('quiz:offlineAlertMessage')}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', justifyContent: 'center' },
  box: { maxWidth: 300, alignItems: 'center', gap: 12 },
});
