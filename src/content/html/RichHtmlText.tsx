/*
 * Shows a string as plain Text if it has no tags and through HtmlRenderer if it has. Both ways
 * share the flattened style and the paragraph props, so the line limit applies to either.
 */
import { StyleSheet, Text, type TextProps } from 'react-native';
import { useTheme, type ThemeColors } from '@/ui/theme';
import { HtmlRenderer } from './HtmlRenderer';
import { paragraphRenderer } from './renderers/text';

interface Props extends TextProps {
  richText?: string;
  /** False shows every line, whatever their number. */
  limitLines?: boolean;
  onLinkPress?: (url: string) => unknown;
  colors?: ThemeColors;
}

const bareTag = /<[a-z]+\d?\s*\/?>/;
const openTag = /<[a-z][^<>]*>/;
const closeTag = /<\/[a-z]+\d?>/;
/**
 * A tag with attributes counts only if a closing tag is there too: "a <b and c> d" stays plain
 * text, while a lone "<br>" is enough to make it HTML.
 */
const hasTags = (text: string) => bareTag.test(text) || (openTag.test(text) && closeTag.test(text));
const blockTag = /<(p|div|[ou]l|h[1-6]|blockquote|pre|table|figure)[\s>]/;

/** A short text that may hold HTML. */
export const RichHtmlText = (props: Props) => {
  const theme = useTheme();
  const { richText, numberOfLines = 1, limitLines = true, colors = theme.colors, onLinkPress, style, ...rest } = props;
  const html = richText ?? '';
  // A colour in the caller's style comes later and so wins over the theme's text colour.
  const look = { color: colors.textColor, ...StyleSheet.flatten(style) };
  const paragraph = { ...rest, numberOfLines: limitLines ? numberOfLines : undefined };
  if (!hasTags(html)) {
    return (
      <Text {...paragraph} style={look}>
        {html.replace(/[ \t\r\n]+/g, ' ').trim()}
      </Text>
    );
  }
  // Inline HTML such as "hi <b>you</b>" is wrapped in a paragraph so that paragraphRenderer gets
  // to apply the props. HTML with a block tag is left alone, as a paragraph can't hold blocks.
  return (
    <HtmlRenderer
      // Only paragraphs can be cut after some lines.
      source={{ html: blockTag.test(html) ? html : `<p>${html}</p>` }}
      baseStyle={look}
      tagsStyles={{ a: { color: colors.linkColor, textDecorationLine: 'none' } }}
      renderers={{ p: paragraphRenderer(paragraph) }}
      renderersProps={onLinkPress && { a: { onPress: (_event, url) => onLinkPress(url) } }}
    />
  );
};
