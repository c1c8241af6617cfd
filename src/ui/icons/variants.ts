/** One set of glyphs, drawn in six ways. */
export const TQIconVariants = Object.freeze({
  filled: 'filled',
  lined: 'lined',
  boxFilled: 'box-filled',
  boxLined: 'box-lined',
  roundFilled: 'round-filled',
  roundLined: 'round-lined',
});
export type IconVariant = (typeof TQIconVariants)[keyof typeof TQIconVariants];

export const IconFontFamily = Object.freeze({ TQIcons: 'tq-icons' });

const variantsByWeight: Record<string, IconVariant> = {
  100: TQIconVariants.roundLined,
  200: TQIconVariants.roundFilled,
  300: TQIconVariants.filled,
  400: TQIconVariants.lined,
  500: TQIconVariants.boxLined,
  600: TQIconVariants.boxFilled,
};

/** Screens and sites ask for a variant by a weight, as a number or a text. */
export const variantOfWeight = (weight?: number | string): IconVariant =>
  variantsByWeight[String(weight)] ?? TQIconVariants.lined;
