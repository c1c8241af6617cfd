/*
 * Gathers what the style groups draw with: the base colours plus an overlay colour, the text
 * builders, shading and hairline borders. createInk runs once for a set of colours and typography,
 * and its result goes to the style groups, which take out the parts they need. The constants at
 * the end are plain layout fragments that need no theme and are spread straight into styles.
 */
import { StyleSheet } from 'react-native';
import { getExternalCodeSetup } from '@/hooks';
import { shadeColor } from '@/lib/colors';
import type { HeadingTag, TextStyles } from '../textStyles';
import type { BaseColors } from '../themeColors';
import { FontWeights, type FontWeightName, type TypographyRecord } from '../typography';

/** What the entries of the sheet are drawn with. */
export const createInk = (base: BaseColors, typography: TypographyRecord, styles: TextStyles) => {
  // Custom colours are read at this moment, so one that custom code adds later doesn't reach an
  // ink already made.
  const { sectionHeader } = getExternalCodeSetup().cssApi.customColors;
  // An empty sectionHeader counts as none and gives the primary colour, because the choice is made
  // with || and not with ??.
  const colors = { ...base, overlayColor: sectionHeader || base.primaryColor };
  const hairline = StyleSheet.hairlineWidth;

  /** Running text: regular and in the text colour unless told otherwise. */
  const text = (size: number, color: string | undefined = colors.textColor, weight: FontWeightName = 'regular') =>
    styles.makeTextStyle({ family: typography.bodyText.family, size, color, weight: FontWeights[weight] });

  // Passes no heading tag, so the size is scaled by the appHeadings slot but not rounded down: 20
  // at a scale of 110 gives 22. The colour is always passed on, so it goes before the slot's own.
  const heading = (size: number, weight: FontWeightName, color: string | undefined = colors.headingsColor) =>
    styles.heading({ size, color, weight: FontWeights[weight] });

  // Passes no size, so the slot's own size counts, or 26 where it has none. An h5 at a scale of
  // 100 is then 26 × 0.8 = 20.8, rounded down to 20.
  const headingOfTag = (headingTag: HeadingTag, weight: FontWeightName) =>
    styles.heading({ headingTag, color: colors.headingsColor, weight: FontWeights[weight] });

  // The text builders are spread first because heading is replaced below: here it takes a size, a
  // weight and a colour, while menu and headerTitle still take one object.
  return {
    ...styles,
    colors,
    typography,
    weights: FontWeights,
    shade: shadeColor,
    text,
    heading,
    headingOfTag,
    /** Whole points, so that lines don't blur. */
    lineHeight: (factor: number, size: number) => Math.ceil(factor * styles.calcFontSize(size)),
    hairline,
    borderBelow: { borderBottomWidth: hairline, borderBottomColor: colors.borderColor },
    borderAbove: { borderTopWidth: hairline, borderTopColor: colors.borderColor },
    borderAround: { borderWidth: hairline, borderColor: colors.borderColor },
  };
};
export type Ink = ReturnType<typeof createInk>;

/**
 * The const assertion keeps the values as literals; widened to string they would no longer fit the
 * style types.
 */
export const centred = { alignItems: 'center', justifyContent: 'center' } as const;
export const inRow = { flexDirection: 'row', alignItems: 'center' } as const;
export const overAll = { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 } as const;
export const acrossTop = { position: 'absolute', top: 0, right: 0, left: 0 } as const;
export const acrossBottom = { position: 'absolute', right: 0, bottom: 0, left: 0 } as const;
/**
 * The radius is half the size, so circle(40) has a radius of 20. A new size has to go through here
 * to stay round.
 */
export const circle = (size: number) => ({ width: size, height: size, borderRadius: size / 2 }) as const;
/** For texts that some phones would otherwise draw on a ground of their own. */
export const clear = { backgroundColor: 'transparent' } as const;
