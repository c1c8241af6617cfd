/*
 * Shows a picture and paragraphs, stacked or side by side, in a frame that can be a link as a
 * whole. Both parts are built first as keyed elements and then put in the order that
 * `mediaPosition` asks for. Paragraphs take colour and size from this block, and other entries of
 * `media_text` are left out.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native';
import type { AppPageBlock, BlockStyle } from '@/api/records';
import { BlockTypes } from '@/store/records/contentBlocks';
import { getSizeWithUnit, withoutEmpty } from '@/ui/blockStyles';
import { AutoSizeImage } from '@/ui/widgets/AutoSizeImage';
import { BlockFrame } from '../frame/BlockFrame';
import { alignOf, itemsOf, widthOf } from '../frame/layout';
import { LinkedBlockWrapper } from '../frame/LinkedBlockWrapper';
import type { BlockRenderProps } from '../renderer/types';
import { ParagraphBlock } from '../text/ParagraphBlock';

/** A paragraph in the colour and size of the block around it. */
const inherit = (paragraph: AppPageBlock, { color, fontSize, parent_style }: BlockStyle): AppPageBlock => ({
  ...paragraph,
  style: { ...paragraph.style, color, parent_style: { ...parent_style, ...paragraph.style?.parent_style, fontSize } },
});

export function MediaTextBlock(props: BlockRenderProps) {
  const { block, viewWidth, wrapStyle, htmlHandleClicks } = props;
  const { url, linkSrc, media_text } = block.data ?? {};
  const style = block.style ?? {};
  const { mediaWidth, isStackedOnMobile: isStacked, backgroundColor } = style;
  const direction: ViewStyle = isStacked ? {} : { flexDirection: 'row', alignItems: alignOf(style.verticalAlignment) };
  // `mediaWidth` is a percentage: 40 in a view of 350 gives a width of 140. Without it, the
  // block's own width counts.
  const size = withoutEmpty({
    width: mediaWidth ? (mediaWidth * viewWidth) / 100 : getSizeWithUnit(style.width),
    height: getSizeWithUnit(style.height),
  });

  // In a row the text has a share of 1, so a `mediaWidth` of 50 gives the picture 1 as well, and
  // both get half. When stacked, neither has a share and their contents decide the heights.
  const picture = (
    <View key="picture" style={[styles.picture, !isStacked && { flex: mediaWidth ? mediaWidth / 50 : 1 }]}>
      {typeof url === 'string' && url !== '' && (
        <AutoSizeImage url={url} style={size} wrapperStyle={styles.inPicture} />
      )}
    </View>
  );
  // The spread has to come before `block` and `wrapStyle`, or each paragraph would be handed the
  // whole media block instead of its own.
  const text = (
    <View key="text" style={[styles.text, !isStacked && styles.share]}>
      {itemsOf<AppPageBlock>(media_text)
        .filter(({ type }) => type === BlockTypes.PLEXARN_PARAGRAPH)
        .map((paragraph, at) => (
          <ParagraphBlock key={at} {...props} block={inherit(paragraph, style)} wrapStyle={styles.centred} />
        ))}
    </View>
  );

  // Any position but "left", a missing one included, puts the text first.
  return (
    <BlockFrame
      gradient={style.gradient}
      style={[{ width: widthOf(props, style.align), alignSelf: 'center', backgroundColor }, wrapStyle]}
    >
      <LinkedBlockWrapper linkSrc={linkSrc} htmlHandleClicks={htmlHandleClicks} style={direction}>
        {style.mediaPosition === 'left' ? [picture, text] : [text, picture]}
      </LinkedBlockWrapper>
    </BlockFrame>
  );
}

const styles = StyleSheet.create({
  picture: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  inPicture: { marginVertical: 0, maxWidth: '100%' },
  text: { overflow: 'hidden', marginVertical: 10 },
  share: { flex: 1 },
  centred: { alignItems: 'center', justifyContent: 'center' },
});
