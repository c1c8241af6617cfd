import { PixelRatio, type TextStyle } from 'react-native';
import { FontManager } from './fontManager';
import { textRTLStyleFix } from './rtl';
import {
  fontFamilyMappingFunction,
  FontWeights,
  type FontWeight,
  type FontWeightName,
  type Typography,
  type TypographyRecord,
} from './typography';

export type HeadingTag = 'h1' | 'h2' | 'h3' | 'h4' | 'h5' | 'h6';

export interface TextInput {
  family?: string;
  size?: number;
  weight?: FontWeight;
  color?: string;
  /** The slot whose scale applies. */
  typography?: Typography;
  headingTag?: HeadingTag;
}

/** Where an iPhone's texts are more than twice as large as usual, a title needn't be larger than this: no word would fit. */
const LARGEST = 56;

const growing = (size: number) => {
  const scale = PixelRatio.getFontScale();
  return scale > 2 ? Math.min(size, LARGEST / scale) : size;
};

const headingFactors: Record<string, number> = { h1: 2, h2: 1.6, h3: 1.2, h4: 1, h5: 0.8, h6: 0.6 };

/** A registered font draws one weight, which its name tells. */
const weightInName = (family: string): FontWeight | undefined => {
  const name = (Object.keys(FontWeights) as FontWeightName[]).find((weight) =>
    family.toLowerCase().includes(weight.toLowerCase()),
  );
  return name && FontWeights[name];
};

const fontOf = (family: string, weight: FontWeight): TextStyle => {
  if (family === 'Default') return withoutGaps({ fontFamily: fontFamilyMappingFunction(family), fontWeight: weight });
  const found = FontManager.createFontStyles(family, { weight: Number(weight) });
  return withoutGaps({ ...found, fontWeight: weightInName(found.fontFamily ?? '') ?? found.fontWeight });
};

const withoutGaps = (style: TextStyle): TextStyle =>
  Object.fromEntries(Object.entries(style).filter(([, value]) => value !== undefined));

/** The builders of every text style of one theme. Equal inputs give the very same style. */
export const createTextStyles = (typography: TypographyRecord) => {
  const styles = new Map<string, TextStyle>();

  const calcFontSize = (size: number, slot: Typography = 'bodyText') => (size * typography[slot].scale) / 100;

  const headingFontSize = (tag: string, size = 26) =>
    Math.floor(calcFontSize(size, 'appHeadings') * (headingFactors[tag] ?? 1));

  const build = (input: TextInput): TextStyle => {
    const { family = 'Default', size, weight = FontWeights.regular, color, headingTag } = input;
    return {
      ...fontOf(family, weight),
      fontSize: growing(headingTag ? headingFontSize(headingTag, size) : calcFontSize(size ?? 16, input.typography)),
      ...(color ? { color } : {}),
      ...textRTLStyleFix(),
    };
  };

  const makeTextStyle = (input: TextInput): TextStyle => {
    const key = JSON.stringify(input);
    const style = styles.get(key) ?? build(input);
    styles.set(key, style);
    return style;
  };

  /** Texts of a slot: the site's own size and colour for it hold unless the text names others. */
  const ofSlot = (slot: Typography, usualWeight: FontWeight) => (input: TextInput) => {
    const { family, size, color } = typography[slot];
    return makeTextStyle({ family, size, color, weight: usualWeight, typography: slot, ...input });
  };

  return {
    calcFontSize,
    headingFontSize,
    makeTextStyle,
    heading: ofSlot('appHeadings', FontWeights.regular),
    headerTitle: ofSlot('appHeaderTitle', FontWeights.bold),
    menu: ofSlot('appMenus', FontWeights.semiBold),
  };
};
export type TextStyles = ReturnType<typeof createTextStyles>;
