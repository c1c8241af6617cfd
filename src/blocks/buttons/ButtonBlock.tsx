/*
 * Draws the buttons of a page as a row that wraps. Label and link are both taken from a button's
 * HTML, its colours and shape from its style with the theme as fallback. A button that stands
 * alone goes the same way as a row of one, unless its block has `buttonData` of its own, which
 * then wins.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { NativeBlock } from '@/api/records';
import { shortContent } from '@/lib/text';
import { calculateBorderRadius } from '@/ui/blockStyles';
import { BlockFrame } from '../frame/BlockFrame';
import { textStyleOf } from '../frame/BlockHtml';
import { colorOf, INSET, itemsOf, justifyOf, textColorOf } from '../frame/layout';
import { LinkedBlockWrapper } from '../frame/LinkedBlockWrapper';
import type { BlockRenderProps } from '../renderer/types';
import { typeStyleOf } from '../text/typeStyle';

/**
 * Takes the first link's address: `<a class="x" href='/shop'>` gives `/shop`. The `\1` asks for
 * the same quote at the end, so an apostrophe within double quotes does not cut the address. A
 * space is needed before `href`, which keeps `data-href` out. Without a link it is undefined.
 */
const linkIn = (html: string) => /<a\s(?:[^<>]*?\s)?href=(["'])(.*?)\1/is.exec(html)?.[2];

function Button({ of: props, button }: { of: BlockRenderProps; button: Partial<NativeBlock> }) {
  const { global, colors, fontFamilyStyle, htmlHandleClicks } = props;
  const style = button.style ?? {};
  const html = button.render ?? '';
  const label = shortContent(html);
  // A button without words is left out, even if it has a link.
  if (!label) return null;

  // The page's own colours come first, and the theme's fill in where there is none.
  const backgroundColor = colorOf(style.backgroundColor) ?? colors.defaultBlockButtonBackgroundColor;
  const color = textColorOf(style) ?? colors.whiteColor;
  return (
    <LinkedBlockWrapper linkSrc={linkIn(html)} htmlHandleClicks={htmlHandleClicks} style={styles.link}>
      <BlockFrame
        gradient={style.gradient}
        style={[
          styles.button,
          { backgroundColor },
          calculateBorderRadius(style.border?.radius ?? style.radius, { base: 44 }),
        ]}
      >
        <Text
          style={textStyleOf(global.contentPlain, fontFamilyStyle, typeStyleOf(style), { color, textAlign: 'center' })}
        >
          {label}
        </Text>
      </BlockFrame>
    </LinkedBlockWrapper>
  );
}

/** A row of buttons. */
export function ButtonsBlock(props: BlockRenderProps) {
  const { block, wrapStyle } = props;
  // `||` lets an empty `justifyContent` fall through to `align` as well, which `??` would not.
  const justifyContent = justifyOf(block.style?.justifyContent || block.style?.align);
  return (
    <View style={[styles.row, { justifyContent }, wrapStyle]}>
      {itemsOf(block.buttonData).map((button, at) => (
        <Button key={at} of={props} button={button} />
      ))}
    </View>
  );
}

/** Older pages have buttons that stand alone. */
export const ButtonBlock = ({ block, ...props }: BlockRenderProps) => (
  <ButtonsBlock {...props} block={{ buttonData: [block], ...block }} />
);

/**
 * The radius of 22 is half the least height of 44 and gives round ends. The radius from the block
 * is applied after it and can replace it.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, paddingHorizontal: INSET },
  link: { maxWidth: '100%' },
  button: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 22, paddingVertical: 10, borderRadius: 22 },
});
