/*
 * Gives touchables the button role and a 0.6 press opacity, which a caller's own props override.
 */
import { TouchableOpacity, type TouchableOpacityProps } from 'react-native';

export const Touchable = (props: TouchableOpacityProps) => (
  <TouchableOpacity accessibilityRole="button" activeOpacity={0.6} {...props} />
);
