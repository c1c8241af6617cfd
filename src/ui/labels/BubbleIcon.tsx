/*
 * Draws a small count whose height and text offset follow the font's adjustment, in the theme's
 * styles unless `global` is passed.
 */
import { Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { FontManager, useTheme, type GlobalStyles } from '../theme';

interface Props {
  text?: string | number;
  global?: GlobalStyles;
  containerStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** A pill with a short text, as a count. Without a text it isn't there. */
export const BubbleIcon = ({ text, global, containerStyle, textStyle }: Props) => {
  const theme = useTheme();
  const { newFilterBubble, newFilterBubbleText } = global ?? theme.global;
  // The number 0 and an empty text both draw nothing, while the text "0" does show. This stays
  // below `useTheme`, since hooks must run on each draw.
  if (!text) return null;
  const height = FontManager.applyFontHeightAdjustment(20, 'bodyText');
  const marginTop = FontManager.applyFontHeightAdjustment(0, 'bodyText', -0.3);
  return (
    <View style={[newFilterBubble, { height }, containerStyle]}>
      <Text style={[newFilterBubbleText, { marginTop }, textStyle]}>{text}</Text>
    </View>
  );
};
