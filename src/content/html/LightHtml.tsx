/*
 * Draws short HTML through HtmlRenderer, with renderers of its own for pictures, fields,
 * paragraphs and spans. One function serves these four tags and chooses by tag name, and
 * childrenOf draws what is nested in them. The caller's styles and extra props reach it through a
 * closure, not through the HTML.
 */
import { StyleSheet, Text, TextInput, View } from 'react-native';
import type { ImageResizeMode, ImageStyle, TextInputProps, TextProps, TextStyle } from 'react-native';
import { isIos } from '@/platform/os';
import { AppImage } from '@/ui/images';
import { AutoSizeImage } from '@/ui/widgets/AutoSizeImage';
import { HtmlRenderer } from './HtmlRenderer';
import { childrenOf } from './renderers';
import { pictureOf } from './renderers/image';
import type { ElementProps } from './types';

interface Drawing {
  /** By tag. That of `p` is also the style of all text. */
  styles?: { p?: TextStyle; span?: TextStyle; input?: TextStyle; img?: ImageStyle };
  extraProps?: {
    p?: TextProps;
    span?: TextProps;
    input?: TextInputProps;
    img?: { fixedSize?: boolean; resizeMode?: ImageResizeMode };
  };
  /**
   * Gets the field's name attribute, or an empty string if it has none, and the whole text after
   * each change.
   */
  onChange?: (name: string, text: string) => unknown;
}

function Picture({ element, styles, extraProps }: Drawing & { element: ElementProps }) {
  const uri = pictureOf(element)?.replace(/^https:/i, 'https:');
  if (!uri) return null;
  const { attributes } = element.tnode;
  const { alt } = attributes;
  const { fixedSize, resizeMode } = extraProps?.img ?? {};
  // A number in the caller's style wins, then the attribute, then its data- twin. parseInt drops a
  // unit, so "40px" gives 40, while "auto" or no value gives 0.
  const side = (name: 'width' | 'height') => {
    const styled = styles?.img?.[name];
    return typeof styled === 'number'
      ? styled
      : Number.parseInt(attributes[name] ?? attributes[`data-${name}`] ?? '', 10) || 0;
  };
  const size = { width: side('width'), height: side('height'), maxWidth: '100%' } as const;
  if (fixedSize) return <AppImage source={{ uri }} alt={alt} resizeMode={resizeMode} style={size} />;
  // A width of 0 means that none is known, and AutoSizeImage then gets no style. The height counts
  // only with fixedSize.
  const style = size.width ? { width: size.width } : undefined;
  return <AutoSizeImage url={uri} alt={alt} resizeMode={resizeMode} style={style} />;
}

const alignments = ['left', 'right', 'center'] as const;

/**
 * Without a style attribute there is no alignment. With one, the match is literal: "text-align:
 * center;" gives center, and a style that holds none of the three gives left.
 */
const alignmentOf = (css: string | undefined) =>
  css === undefined ? undefined : (alignments.find((side) => css.includes(`text-align: ${side};`)) ?? 'left');

/**
 * In each branch extraProps are spread last, so a caller can replace even the style or the
 * onChangeText that is set here.
 */
function renderNodeFill(element: ElementProps, drawing: Drawing) {
  const { styles, extraProps, onChange } = drawing;
  const { tagName, attributes } = element.tnode;
  if (tagName === 'img') return <Picture element={element} {...drawing} />;
  if (tagName === 'input') {
    return (
      <TextInput
        defaultValue={attributes.value}
        onChangeText={(text) => onChange?.(attributes.name ?? '', text)}
        style={[looks.input, styles?.input]}
        {...extraProps?.input}
      />
    );
  }
  // Android doesn't lay fields and pictures out inside a text. A span is part of a text already.
  if (tagName === 'p' && !isIos) return <View style={looks.wrapping}>{childrenOf(element)}</View>;
  // A paragraph gets this far on iOS only. Elsewhere it has become a wrapping row above, without
  // the styles and extra props for p.
  const tag = tagName === 'p' ? 'p' : 'span';
  return (
    <Text style={[element.style, styles?.[tag], { textAlign: alignmentOf(attributes.style) }]} {...extraProps?.[tag]}>
      {childrenOf(element)}
    </Text>
  );
}

/** A line or two of HTML for a tight place: text, small pictures and fields, without any margins. */
export function LightHtml({ html, ...drawing }: Drawing & { html: string }) {
  // This function is new at each render. NativeHtml hands renderers on by context, so the fields
  // aren't remounted and keep what was typed.
  const render = (element: ElementProps) => renderNodeFill(element, drawing);
  return (
    <HtmlRenderer
      allowedAllTags
      source={{ html }}
      baseStyle={drawing.styles?.p}
      renderers={{ img: render, input: render, p: render, span: render }}
    />
  );
}

const looks = StyleSheet.create({
  wrapping: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  input: { width: 120, height: 36, borderWidth: 1, borderColor: 'grey' },
});
