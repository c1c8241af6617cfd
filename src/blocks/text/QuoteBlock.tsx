/*
 * Draws a quote as a column: the quoted blocks across the full view width, then the citation in
 * italics. The merged style colours the frame and the citation, while the nested blocks are drawn
 * by their own components.
 */
import { BlockFrame } from '../frame/BlockFrame';
import { BlockHtml, textStyleOf } from '../frame/BlockHtml';
import { alignOf, INSET, mergedStyle, textColorOf } from '../frame/layout';
import { NestedBlocks } from '../frame/NestedBlocks';
import type { ContainerBlockProps } from '../renderer/types';
import { typeStyleOf } from './typeStyle';

export function QuoteBlock(props: ContainerBlockProps) {
  const { block, global, fontFamilyStyle, viewWidth, wrapStyle } = props;
  const style = mergedStyle(block.style);
  const type = typeStyleOf(style);
  // Used three times for the citation: for its letters, its links and its paragraph margins. At 18
  // there are 18 points above and below.
  const { fontSize } = type;
  // Read from the block's own style and not the merged one; without an alignment the content sits
  // at the start.
  const alignItems = alignOf(block.style?.align) ?? 'flex-start';

  return (
    <BlockFrame
      gradient={block.style?.gradient}
      style={[{ alignItems, paddingHorizontal: INSET, backgroundColor: style.backgroundColor }, wrapStyle]}
    >
      <NestedBlocks of={props} style={{ width: viewWidth }} />
      <BlockHtml
        of={props}
        html={block.data?.citation}
        // In line with the quoted paragraphs.
        containerStyle={{ flexShrink: 1, marginHorizontal: INSET }}
        baseStyle={textStyleOf(fontFamilyStyle, type, {
          color: textColorOf(style),
          fontStyle: 'italic',
          fontWeight: style.fontWeight,
        })}
        tagsStyles={{
          p: textStyleOf({ marginTop: fontSize, marginBottom: fontSize }),
          a: textStyleOf(global.linkContent, { fontSize }, fontFamilyStyle),
        }}
      />
    </BlockFrame>
  );
}
