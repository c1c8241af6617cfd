/*
 * Draws a paragraph as a wrapping row of texts and pictures. The block's style is cleaned into one
 * look, which is then split: letter properties go to the text and repeat on its tags, box
 * properties go to the base style only, and corners and background go to the frame. Table cells
 * are drawn through here too, and pass their width limit and bold weight in the block's style.
 */
import { StyleSheet, type TextStyle } from 'react-native';
import { isObject } from '@/api';
import { sanitizeStyledHtml } from '@/content/html/sanitize';
import { cleanBlockStyle, getSizeWithUnit } from '@/ui/blockStyles';
import { AutoSizeImage } from '@/ui/widgets/AutoSizeImage';
import { BlockFrame, isGradient } from '../frame/BlockFrame';
import { BlockHtml, textStyleOf } from '../frame/BlockHtml';
import { colorOf, INSET, itemsOf, justifyOf, mergedStyle, textAlignOf, textColorOf } from '../frame/layout';
import type { BlockRenderProps } from '../renderer/types';
import { withoutLetterSpacing } from './markup';

/** The site cuts a paragraph at its pictures. */
interface Item {
  /**
   * Only "image" has a meaning here, and uses `src`; an item of another type is drawn as markup
   * from `data`.
   */
  type?: string;
  data?: string | number;
  src?: string;
}

type Look = ReturnType<typeof cleanBlockStyle>;

const lookOf = ({ block: { style }, global }: BlockRenderProps): Look => {
  if (!style) return {};
  // The first size that isn't empty wins: with an empty one on the block and "18px" on its parent,
  // the result is "18px".
  const fontSize = style.fontSize || style.parent_style?.fontSize || global.textHtml.fontSize;
  const look = cleanBlockStyle({ ...mergedStyle(style), fontSize });
  // Android ends the app over a record in place of a number. Only a shadow's offset is one.
  return Object.fromEntries(
    Object.entries(look).filter(([name, value]) => !isObject(value) || name.endsWith('Offset')),
  );
};

/**
 * Splits the look by property name, so a property that neither pattern matches reaches the text
 * only if it is named explicitly.
 */
const pick = (look: Look, names: RegExp): TextStyle =>
  Object.fromEntries(Object.entries(look).filter(([name]) => names.test(name)));

/** What the words inherit, whoever has added it to the block's style. */
const ofWords = /^(font[A-Z]|letterSpacing|textTransform|textShadow|writingDirection)/;
/** What would count again in each element within. The frame has the background, the corners and the alignment. */
const ofBox = /^(opacity|margin|padding|shadow|border(?!.*Radius)[A-Z])/;

/**
 * The size and the line height go through the same calculation, and one that is missing stays
 * missing.
 */
const wordsStyleOf = (look: Look, { calcFontSize }: BlockRenderProps): TextStyle => ({
  ...pick(look, ofWords),
  color: textColorOf(look),
  fontSize: look.fontSize && calcFontSize(look.fontSize),
  lineHeight: look.lineHeight && calcFontSize(look.lineHeight),
  textDecorationLine: look.textDecoration,
});

const cornersOf = (look: Look) => Object.fromEntries(Object.entries(look).filter(([name]) => name.endsWith('Radius')));

/** The piece after a picture has lost its opening tag. */
const markupOf = ({ data }: Item) => {
  // A text cut as "One", picture, " two</p>" leaves a last piece that becomes "<p> two</p>". The
  // pattern wants a space or a bracket after "<p", so a "<pre>" doesn't pass for an opening
  // paragraph. Missing data becomes a space.
  const html = withoutLetterSpacing(String(data || ' '));
  return sanitizeStyledHtml(html.endsWith('</p>') && !/<p[\s>]/.test(html) ? `<p>${html}` : html);
};

/**
 * `containerStyle` is taken out here and ends up lowest in the base style, so it isn't handed on
 * with the other props.
 */
export function ParagraphBlock({ containerStyle, ...props }: BlockRenderProps & { containerStyle?: TextStyle }) {
  const { block, global, fontFamilyStyle, wrapStyle, viewWidth } = props;
  const parent = block.style?.parent_style;
  const look = lookOf(props);
  const words = wordsStyleOf(look, props);
  const align = look.align ?? look.textAlign;
  const backgroundColor = colorOf(look.backgroundColor);
  const gradient = block.style?.gradient || parent?.gradient;

  // Later entries win, so the parent's colour gives way to the block's own. Box properties appear
  // here and not in the tag styles: an opacity of 0.5 set on both would come out as 0.25.
  const baseStyle = textStyleOf(
    containerStyle,
    global.content,
    fontFamilyStyle,
    { color: textColorOf(parent) },
    pick(look, ofBox),
    words,
    { textAlign: textAlignOf(align) },
  );
  const tagsStyles = {
    a: textStyleOf(global.linkContent, fontFamilyStyle, words),
    p: textStyleOf(fontFamilyStyle, words),
    // The editor marks coloured words so, and a browser would put them on yellow.
    mark: { backgroundColor: 'transparent' },
  };

  const renderItem = (item: Item, at: number) => {
    if (item.type === 'image') {
      // The block's width applies to its pictures, measured against the view's width.
      const width = getSizeWithUnit(block.style?.width, viewWidth) ?? undefined;
      return <AutoSizeImage key={at} url={item.src} style={styles.picture} wrapperStyle={[styles.item, { width }]} />;
    }
    // A paragraph that ends in a picture leaves a lone closing tag, which would otherwise be drawn
    // as an empty paragraph.
    if (item.data === '</p>') return null;
    return (
      <BlockHtml
        key={`CustomHTML-${at}`}
        of={props}
        html={markupOf(item)}
        allowedAllTags
        baseStyle={baseStyle}
        tagsStyles={tagsStyles}
        containerStyle={[styles.item, look.maxWidth !== undefined && { maxWidth: look.maxWidth }]}
      />
    );
  };

  // The parent's `justifyContent` comes last and so beats both the text's alignment and
  // `wrapStyle`. Items that aren't objects are dropped before anything reads their fields.
  return (
    <BlockFrame
      gradient={gradient}
      style={[
        styles.row,
        cornersOf(look),
        { backgroundColor, justifyContent: justifyOf(align ?? 'left') },
        Boolean(backgroundColor || isGradient(gradient)) && styles.onGround,
        wrapStyle,
        Boolean(parent?.justifyContent) && { justifyContent: justifyOf(parent?.justifyContent) },
      ]}
    >
      {itemsOf(block.content as Item[])
        .filter(isObject)
        .map(renderItem)}
    </BlockFrame>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', marginHorizontal: INSET },
  onGround: { padding: INSET },
  item: { flexShrink: 1, maxWidth: '100%' },
  picture: { marginEnd: 5 },
});
