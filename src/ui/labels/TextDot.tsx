/*
 * Draws a dot as text, so `size` is a font size, and hides it from screen readers.
 */
import { Text, type StyleProp, type TextStyle } from 'react-native';

interface Props {
  size?: number;
  color?: string;
  style?: StyleProp<TextStyle>;
}

/** Separates short texts on one line. */
export const TextDot = ({ size = 3, color, style }: Props) => (
  <Text aria-hidden style={[{ fontSize: size, color }, style]}>
    ⬤
  </Text>
);
