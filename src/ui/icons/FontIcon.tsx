import createIconSet from '@expo/vector-icons/createIconSet';
import type { StyleProp, TextStyle } from 'react-native';
import boxFilled from './font/box-filled.ttf';
import boxLined from './font/box-lined.ttf';
import filled from './font/filled.ttf';
import glyphs from './font/glyphs.json';
import lined from './font/lined.ttf';
import roundFilled from './font/round-filled.ttf';
import roundLined from './font/round-lined.ttf';
import { IconFontFamily, type IconVariant } from './variants';

/** The name of a glyph in `font/drawings.ts`. */
export type GlyphName = keyof typeof glyphs;

/** The glyphs by name, each with its place in the icon fonts. */
export const glyphMap: Readonly<Record<string, number>> = Object.freeze(glyphs);

/** For a name that comes from the site or is built at run time: the glyph, if the font has it. */
export const findGlyph = (name: string | null | undefined) =>
  name && Object.hasOwn(glyphMap, name) ? (name as GlyphName) : undefined;

const iconSet = (variant: IconVariant, font: number) => createIconSet(glyphMap, variant, font);

const iconSets = {
  filled: iconSet('filled', filled),
  lined: iconSet('lined', lined),
  'box-filled': iconSet('box-filled', boxFilled),
  'box-lined': iconSet('box-lined', boxLined),
  'round-filled': iconSet('round-filled', roundFilled),
  'round-lined': iconSet('round-lined', roundLined),
};

/** Icons load their font when one is first drawn. Loaded ahead, at the start, it is there from the first screen on. */
export const loadIconFonts = () => Promise.all(Object.values(iconSets).map((set) => set.loadFont()));

const touchBox = { width: 45, height: 35, alignItems: 'center', justifyContent: 'center' } as const;

interface FontIconProps {
  name?: GlyphName;
  variant: IconVariant;
  family?: string;
  color?: string;
  size?: number;
  style?: StyleProp<TextStyle>;
  onPress?: () => void;
}

/** One glyph of the icon font. */
export const FontIcon = ({
  name,
  variant,
  family = IconFontFamily.TQIcons,
  style,
  onPress,
  ...look
}: FontIconProps) => {
  const Glyph = family === IconFontFamily.TQIcons && iconSets[variant];
  if (!Glyph || !name || !findGlyph(name)) return null;
  // Phones would narrow a glyph, which is a text, to the room that its button has.
  const whole = { minWidth: look.size };
  return <Glyph name={name} {...look} onPress={onPress} style={[whole, onPress && touchBox, style]} aria-hidden />;
};
