import type { MixedStyleDeclaration } from '@native-html/render';
import { StyleSheet, Text, type StyleProp, type TextStyle } from 'react-native';
import { useTheme, type ThemeColors } from '@/ui/theme';
import { HtmlRenderer } from './HtmlRenderer';

interface Props {
  richText?: string;
  style?: StyleProp<TextStyle>;
  numberOfLines?: number;
  /** False shows every line, whatever their number. */
  limitLines?: boolean;
  onLinkPress?: (url: string) => unknown;
  colors?: ThemeColors;
}

const tag = /<[a-z]+[0-9]?[^>]*>.*<\/[a-z]+[0-9]?>|<[a-z]+[0-9]?\s*\/?>/;

/** A short text that may hold HTML. */
export const RichHtmlText = ({ richText = '', numberOfLines = 1, limitLines = true, ...look }: Props) => {
  const theme = useTheme();
  const { colors = theme.colors, onLinkPress } = look;
  const style = { color: colors.textColor, ...StyleSheet.flatten(look.style) };
  const lines = limitLines ? numberOfLines : undefined;
  if (!tag.test(richText)) {
    return (
      <Text numberOfLines={lines} style={style}>
        {richText}
      </Text>
    );
  }
  return (
    <HtmlRenderer
      source={{ html: richText }}
      baseStyle={style as MixedStyleDeclaration}
      systemFonts={style.fontFamily ? [style.fontFamily] : undefined}
      tagsStyles={{ p: { marginVertical: 0 }, a: { color: colors.linkColor, textDecorationLine: 'none' } }}
      defaultTextProps={{ numberOfLines: lines }}
      renderersProps={onLinkPress && { a: { onPress: (_event, url) => void onLinkPress(url) } }}
    />
  );
};
