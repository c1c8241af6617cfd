/*
 * Draws a white cross on a round disc and leaves the emptying itself to `onPress`.
 */
import { StyleSheet, TouchableOpacity, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n';
import { Icon } from '../icons';

interface Props {
  onPress: () => unknown;
  style?: StyleProp<ViewStyle>;
  /**
   * The side of the cross, not of the disc: 17 and a padding of 4 all round make 25, and `hitSlop`
   * widens the touch area to 35.
   */
  size?: number;
  color?: string;
}

/** Empties a search box. */
export const SearchClearButton = ({ onPress, style, size = 17, color }: Props) => {
  const { t } = useTranslation();
  return (
    <TouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={t('common:clear')}
      activeOpacity={0.9}
      hitSlop={5}
      onPress={onPress}
      style={[styles.disc, { backgroundColor: color }, style]}
    >
      <Icon fontIconName="times" weight={300} tintColor="#fff" styles={{ width: size, height: size }} />
    </TouchableOpacity>
  );
};

const styles = StyleSheet.create({ disc: { padding: 4, borderRadius: 100 } });
