import { StyleSheet, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { HtmlRenderer } from '@/content/html/HtmlRenderer';
import type { HtmlRendererProps } from '@/content/html/types';
import { getColorClasses, withoutEmpty } from '@/ui/blockStyles';
import type { BlockRenderProps } from '../renderer/types';

/** Several text styles as one. An empty entry leaves the earlier one in place. */
export const textStyleOf = (...styles: StyleProp<TextStyle>[]): TextStyle =>
  Object.assign({}, ...styles.map((style) => withoutEmpty(StyleSheet.flatten(style) ?? {})));

/** A link's line would else stay a browser's blue. */
const linkStyleOf = (style: TextStyle) => textStyleOf({ textDecorationColor: style.color }, style);

interface Props extends Omit<HtmlRendererProps, 'source'> {
  /** The props of the block that the text is in. */
  of: BlockRenderProps;
  html?: string;
}

/** A block's text, in the editor's colours and with links that the app opens. */
export const BlockHtml = ({
  of: block,
  html,
  baseStyle,
  tagsStyles,
  classesStyles,
  renderersProps,
  ...others
}: Props) => (
  <HtmlRenderer
    source={{ html: String(html ?? '') }}
    contentWidth={block.viewWidth}
    baseStyle={{ color: block.colors.textColor, ...baseStyle }}
    tagsStyles={{ ...tagsStyles, a: linkStyleOf(tagsStyles?.a ?? block.global.linkContent) }}
    classesStyles={{ ...classesStyles, ...getColorClasses(block.colorClasses) }}
    renderersProps={{ a: { onPress: block.htmlHandleClicks }, ...renderersProps }}
    {...others}
  />
);

interface CaptionProps extends Pick<Props, 'of' | 'html'> {
  style?: StyleProp<ViewStyle>;
  textStyle?: TextStyle;
}

/** The words below a picture, a player or a table. */
export function Caption({ of: block, html, style, textStyle }: CaptionProps) {
  const { global, fontFamilyStyle } = block;
  if (!html) return null;
  const baseStyle = textStyleOf(global.content, global.caption, fontFamilyStyle, textStyle);
  return <BlockHtml of={block} html={html} baseStyle={baseStyle} containerStyle={style} />;
}
