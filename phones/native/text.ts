import { existsSync, globSync, readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { isInput, isParagraph, normalName, type View } from './view.ts';

interface Font {
  unitsPerEm: number;
  ascender: number;
  descender: number;
  charToGlyph: (letter: string) => { index: number; advanceWidth: number };
}
const { parse }: { parse: (file: Buffer) => Font } = createRequire(import.meta.url)('opentype.js');

/** A part of a text that has one look. */
export interface Span {
  text: string;
  color?: number;
  family?: string;
  weight?: string;
  size: number;
  lineHeight?: number;
  letterSpacing?: number;
}

const iconFont = (family?: string) => `src/ui/icons/font/${family}.ttf`;
export const isIconFont = ({ family }: Span) => existsSync(iconFont(family));

/** A free font stands for those of both systems, and for those that the site brings. */
function fontFileOf(span: Span) {
  if (isIconFont(span)) return iconFont(span.family);
  const weight = span.weight === 'bold' ? 700 : Number(span.weight) || 400;
  return globSync(`node_modules/@expo-google-fonts/inter/${weight}*/*[a-z].ttf`)[0]!;
}

const fonts = new Map<string, Font & { widths: Map<string, number> }>();

function fontOf(span: Span) {
  const name = `${span.family} ${span.weight}`;
  const known = fonts.get(name);
  if (known) return known;
  const font = Object.assign(parse(readFileSync(fontFileOf(span))), { widths: new Map<string, number>() });
  fonts.set(name, font);
  return font;
}

function widthOf(letter: string, span: Span) {
  const font = fontOf(span);
  let width = font.widths.get(letter);
  if (width === undefined) {
    const { index, advanceWidth } = font.charToGlyph(letter);
    // Other scripts and emojis are about as wide as they are high.
    width = index === 0 ? 1 : advanceWidth / font.unitsPerEm;
    font.widths.set(letter, width);
  }
  return width * span.size + (span.letterSpacing ?? 0);
}

const heightOf = (span: Span) => {
  const { ascender, descender, unitsPerEm } = fontOf(span);
  return span.lineHeight ?? ((ascender - descender) / unitsPerEm) * span.size;
};

/** How much room a text takes where it may be so wide. */
export function measureText(spans: Span[], maxWidth: number, maxLines = Infinity) {
  let lines = 1;
  let widest = 0;
  /** What stands in the line up to the last place where it may end, and behind that. */
  let line = 0;
  let word = 0;
  for (const span of spans)
    for (const letter of span.text) {
      if (letter === '\n') {
        widest = Math.max(widest, line + word);
        lines++;
        line = word = 0;
        continue;
      }
      const width = widthOf(letter, span);
      if (line + word > 0 && line + word + width > maxWidth + 0.1 && letter !== ' ') {
        // Phones give a text that doesn't fit into one line all the width there is.
        widest = maxWidth;
        lines++;
        if (line > 0) line = 0;
        else word = 0;
      }
      word += width;
      if (/[\s-]/.test(letter)) {
        line += word;
        word = 0;
      }
    }
  widest = Math.max(widest, line + word);
  const height = Math.max(0, ...spans.map(heightOf)) * Math.min(lines, maxLines);
  return { width: Math.min(widest, maxWidth), height };
}

/** The parts of a text, which take from those around them what they don't say. */
function spansOf(view: View, fontScale: number, around: View['props'] = {}): Span[] {
  const look = { ...around, ...view.props };
  if (normalName(view.name) !== 'RawText') return view.children.flatMap((child) => spansOf(child, fontScale, look));
  const { text, color, fontFamily: family, fontWeight, fontSize = 14, lineHeight, letterSpacing } = look;
  const scale = look['allowFontScaling'] === false ? 1 : Math.min(fontScale, look['maxFontSizeMultiplier'] || Infinity);
  return [
    {
      text: look['textTransform'] === 'uppercase' ? String(text).toUpperCase() : String(text),
      color,
      family,
      weight: fontWeight && String(fontWeight),
      size: fontSize * scale,
      lineHeight: lineHeight && lineHeight * scale,
      letterSpacing,
    },
  ];
}

/** What a person reads in a text or a field, and how it looks. */
export function spansIn(view: View, fontScale: number): Span[] {
  if (isParagraph(view)) return spansOf(view, fontScale);
  if (!isInput(view)) return [];
  const { text, placeholder, placeholderTextColor: color } = view.props;
  const props = text ? { text } : { text: placeholder || ' ', color };
  return spansOf({ ...view, children: [{ ...view, name: 'RawText', props }] }, fontScale);
}
