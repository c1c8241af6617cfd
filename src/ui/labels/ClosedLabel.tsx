/*
 * Draws a centred pill with a lock and the translated word for closed; translation, colours and
 * styles all come from the caller, so it reads no theme itself.
 */
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import type { Translate } from '@/i18n';
import { capitalizeString } from '@/lib/text';
import { Icon } from '../icons';
import { FontWeights, type GlobalStyles, type ThemeColors } from '../theme';

interface Props {
  t: Translate;
  colors: ThemeColors;
  global: GlobalStyles;
  /**
   * Goes to the full-width row around the pill, `contentStyle` to the pill itself; each comes last
   * and so overrides the defaults.
   */
  containerStyle?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
}

/** Marks a forum or a discussion that takes no more replies. */
export const ClosedLabel = ({ t, colors, global, containerStyle, contentStyle }: Props) => {
  return (
    <View style={[styles.container, containerStyle]}>
      <View style={[styles.pill, { backgroundColor: colors.labelBgColor }, contentStyle]}>
        <Icon fontIconName="lock" weight={400} tintColor={colors.textColor} styles={styles.icon} />
        <Text style={[global.subForumTitle, { fontWeight: FontWeights.medium }]}>
          {capitalizeString(t('forums:closed'))}
        </Text>
      </View>
    </View>
  );
};

/**
 * The pill's radius is half its least height, which makes the ends fully round.
 */
const styles = StyleSheet.create({
  container: { alignItems: 'center', marginTop: 20 },
  pill: { minHeight: 24, flexDirection: 'row', alignItems: 'center', borderRadius: 12, paddingHorizontal: 10, gap: 5 },
  icon: { width: 13, height: 13 },
});
