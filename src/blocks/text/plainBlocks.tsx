/** Blocks that are little more than their HTML. */
import { StyleSheet, View } from 'react-native';
import { figurePullQuouteRenderer, preTagRenderer } from '@/content/html/renderers/text';
import { BlockHtml, textStyleOf } from '../frame/BlockHtml';
import { INSET, mergedStyle, textColorOf } from '../frame/layout';
import type { BlockRenderProps } from '../renderer/types';
import { withoutLetterSpacing } from './markup';
import { typeStyleOf } from './typeStyle';

/**
 * The only two props a block here may set itself. They are taken from the HTML view's own
 * parameters, so their types follow it.
 */
type Look = Pick<Parameters<typeof BlockHtml>[0], 'renderers' | 'tagsStyles'>;

/**
 * The shared body of the blocks below. `look` is spread last, but its type keeps it from replacing
 * the base style or the HTML.
 */
function PlainBlock({ of: props, ...look }: Look & { of: BlockRenderProps }) {
  const { block, global, fontFamilyStyle, wrapStyle } = props;
  const style = mergedStyle(block.style);
  // `wrapStyle` follows the inset, so a container can replace the side margins.
  return (
    <View style={[styles.inset, wrapStyle]}>
      <BlockHtml
        of={props}
        html={withoutLetterSpacing(block.render ?? '')}
        allowedAllTags
        baseStyle={textStyleOf(global.contentPlain, fontFamilyStyle, typeStyleOf(style), { color: textColorOf(style) })}
        {...look}
      />
    </View>
  );
}

/** Its box is light grey on any page. */
const inBox = { pre: { color: '#222' } };

/**
 * The tag's fixed colour lies nearer to the text than the base style, so it wins over a text
 * colour set on the block.
 */
export const CodeBlock = (props: BlockRenderProps) => (
  <PlainBlock of={props} renderers={{ pre: preTagRenderer }} tagsStyles={inBox} />
);

/** Also a verse. */
export const PreformattedBlock = CodeBlock;

/**
 * Background, gradient and lines are drawn by the renderer of the `figure` tag, because the plain
 * body only sets margins. Markup without a figure therefore shows none of them.
 */
export function PullquoteBlock(props: BlockRenderProps) {
  const { backgroundColor, gradient } = mergedStyle(props.block.style);
  const frame = [styles.pullquote, { backgroundColor, borderColor: props.colors.borderColor }];
  return (
    <PlainBlock
      of={props}
      renderers={{ figure: figurePullQuouteRenderer(frame, gradient) }}
      tagsStyles={{ blockquote: styles.quoted, p: styles.saying }}
    />
  );
}

/**
 * A quotation has default margins on all four sides, so each one is set to zero here.
 */
const styles = StyleSheet.create({
  inset: { marginHorizontal: INSET },
  pullquote: { padding: 20, borderTopWidth: 3, borderBottomWidth: 3 },
  quoted: { marginTop: 0, marginBottom: 0, marginLeft: 0, marginRight: 0, textAlign: 'center' },
  saying: { fontSize: 22, marginBottom: 8 },
});
