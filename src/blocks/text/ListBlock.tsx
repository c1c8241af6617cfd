/*
 * Draws a bulleted or numbered list from its HTML. The merged block style gives the letters their
 * look and the frame its background, while the tag and class styles handle spacing, links and the
 * preset font sizes.
 */
import { GUTTER } from '@/ui/theme';
import { BlockFrame } from '../frame/BlockFrame';
import { BlockHtml, textStyleOf } from '../frame/BlockHtml';
import { mergedStyle, textAlignOf } from '../frame/layout';
import type { BlockRenderProps } from '../renderer/types';
import { typeStyleOf } from './typeStyle';

/**
 * Sizes for elements that carry these classes in the markup itself, apart from the size in the
 * block's style.
 */
const fontSizeClasses = {
  'has-small-font-size': { fontSize: 13 },
  'has-medium-font-size': { fontSize: 20 },
  'has-large-font-size': { fontSize: 36 },
  'has-x-large-font-size': { fontSize: 42 },
};

const markerBoxStyle = { paddingEnd: 8 };
const markers = {
  ul: { enableDynamicMarkerBoxWidth: false, markerBoxStyle },
  // Else "10." would be cut off.
  ol: { enableDynamicMarkerBoxWidth: true, markerBoxStyle },
};
/**
 * Drops the default margins of lists, so the frame's bottom margin and the gap under each item set
 * the spacing.
 */
const noMargins = { marginTop: 0, marginBottom: 0 };

export function ListBlock(props: BlockRenderProps) {
  const { block, global, fontFamilyStyle } = props;
  const style = mergedStyle(block.style);
  // An empty size counts as missing and falls back to the app's text size.
  const type = typeStyleOf({ ...style, fontSize: style.fontSize || global.textHtml.fontSize });
  return (
    <BlockFrame
      gradient={block.style?.gradient}
      style={{ backgroundColor: style.backgroundColor, marginHorizontal: GUTTER, marginBottom: GUTTER }}
    >
      <BlockHtml
        of={props}
        html={block.render}
        allowedAllTags
        baseStyle={textStyleOf(global.contentPlain, fontFamilyStyle, type, { textAlign: textAlignOf(style.align) })}
        tagsStyles={{ ul: noMargins, ol: noMargins, li: { marginBottom: 4 }, a: { color: global.linkContent.color } }}
        classesStyles={fontSizeClasses}
        renderersProps={markers}
      />
    </BlockFrame>
  );
}
