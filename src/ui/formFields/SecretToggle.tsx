/*
 * Draws the eye button beside a secret text as a switch that is on while the text can be read. It
 * keeps no state: the parent passes `isHidden` and changes it in `onPress`.
 */
import { StyleSheet, TouchableOpacity, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n';
import { Icon } from '../icons';

interface Props {
  isHidden: boolean;
  onPress: () => void;
  color?: string;
  /** Of the field whose text it shows. */
  label?: string;
  style?: StyleProp<ViewStyle>;
}

/** Lets the person see a password while they type it. */
export const SecretToggle = ({ isHidden, onPress, color, label, style }: Props) => {
  const { t } = useTranslation();
  return (
    <TouchableOpacity
      accessibilityRole="switch"
      aria-checked={!isHidden}
      accessibilityLabel={t('login:showSecret', { field: label ?? t('login:password') })}
      activeOpacity={0.6}
      hitSlop={5}
      onPress={onPress}
      style={[styles.eye, style]}
    >
      <Icon fontIconName={isHidden ? 'eye' : 'eye-slash'} weight={400} tintColor={color} styles={styles.icon} />
    </TouchableOpacity>
  );
};

/**
 * With a `hitSlop` of 5 on every side, the 35 by 48 button takes touches over 45 by 58.
 */
const styles = StyleSheet.create({
  eye: { width: 35, height: 48, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 22, height: 22 },
});
