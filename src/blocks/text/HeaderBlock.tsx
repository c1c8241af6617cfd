/*
 * Draws a heading from its HTML, whatever level the markup uses. One style is worked out from the
 * block and its parent, then layered between the theme's style for each level and whatever custom
 * code added. The frame around it takes the background, the margins and the alignment.
 */
import type { TextStyle } from 'react-native';
import { imgRenderer } from '@/content/html/renderers/image';
import { convertUnitLengthToNativeLength, getSizeWithUnit } from '@/ui/blockStyles';
import { GUTTER } from '@/ui/theme';
import { BlockFrame } from '../frame/BlockFrame';
import { BlockHtml, textStyleOf } from '../frame/BlockHtml';
import { alignOf, colorOf, justifyOf, textAlignOf, textColorOf } from '../frame/layout';
import type { BlockRenderProps } from '../renderer/types';
import { withoutLetterSpacing } from './markup';

const tags = ['h1', 'h2', 'h3', 'h4', 'h5', 'h6'] as const;
const renderers = { img: imgRenderer({ height: 150 }, 'contain') };

/**
 * The block's own size is converted and then passed through `calcFontSize`; a parent's size is
 * only converted. An empty parent size becomes undefined before conversion.
 */
const headingStyleOf = ({ block: { style }, calcFontSize }: BlockRenderProps): TextStyle => ({
  textAlign: textAlignOf(style?.textAlign),
  marginBottom: -5,
  color: textColorOf(style) ?? colorOf(style?.parent_style?.textColor),
  fontSize: style?.fontSize
    ? calcFontSize(convertUnitLengthToNativeLength(style.fontSize), 'appHeadings')
    : convertUnitLengthToNativeLength(style?.parent_style?.fontSize || undefined),
  letterSpacing: getSizeWithUnit(style?.letterSpacing) ?? undefined,
});

export function HeaderBlock(props: BlockRenderProps) {
  const { block, global, colors, fontFamilyStyle, wrapStyle } = props;
  const { align, gradient, parent_style: parent } = block.style ?? {};
  const backgroundColor = colorOf(block.style?.backgroundColor);
  const own = headingStyleOf(props);
  // Where custom code makes a list of the theme's style, what it adds wins over the block.
  const styleOf = (tag: (typeof tags)[number]) => {
    // A single style becomes a list of one, which leaves `added` empty. From a list of A and B, A
    // is `usual` and goes under the block's style, while B goes over it.
    const [usual, ...added] = [global[tag]].flat();
    // A browser's margin above a heading would add to the block's own.
    return textStyleOf({ marginTop: 0 }, fontFamilyStyle, usual, own, ...added);
  };

  // In the frame's list `wrapStyle` can replace the margins and the padding, but the alignment
  // after it stands. Once a size is known, font sizes written inline in the HTML are ignored, as
  // they would win over the tag styles.
  return (
    <BlockFrame
      gradient={gradient}
      style={[
        { backgroundColor, marginHorizontal: align === 'full' ? 0 : GUTTER, flexWrap: parent?.flexWrap ?? 'nowrap' },
        Boolean(backgroundColor) && { padding: 38 },
        wrapStyle,
        { alignItems: alignOf(parent?.justifyContent), justifyContent: justifyOf(parent?.justifyContent) },
      ]}
    >
      <BlockHtml
        of={props}
        html={withoutLetterSpacing(block.render ?? '')}
        allowedAllTags
        renderers={renderers}
        ignoredStyles={own.fontSize ? ['fontSize'] : []}
        containerStyle={{ maxWidth: '100%' }}
        tagsStyles={{
          ...Object.fromEntries(tags.map((tag) => [tag, styleOf(tag)])),
          a: textStyleOf(own, { color: colors.linkColor }),
        }}
      />
    </BlockFrame>
  );
}
