/** Turns what the site's block editor writes, in CSS units, into native styles. */
import type { TextStyle, ViewStyle } from 'react-native';
import type { BlockStyle, CssLength, CssRadius } from '@/api/records';
import { rememberRecord } from '@/lib/remember';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from './theme/constants';

const USUAL_FONT_SIZE = 17;
const GALLERY_GAP = 15;

/** Class styles for text that is marked with one of the editor's colours. */
export const getColorClasses = rememberRecord((colors: Record<string, string>): Record<string, TextStyle> =>
  Object.fromEntries(
    Object.entries(colors)
      .filter(([, color]) => String(color).indexOf('gradient') < 1)
      .map(([name, color]) => [`has-${name}-color`, { color }]),
  ),
);

/** The points of one unit each, in the order in which a text's ending is read. */
type Units = Record<string, number | undefined>;

const fixedUnits = { px: 1, vh: DEVICE_HEIGHT / 100, vw: DEVICE_WIDTH / 100 };

const inUnits = (length: string, units: Units): number | undefined => {
  const [, points] = Object.entries(units).find(([unit]) => length.endsWith(unit)) ?? [];
  const size = Number.parseFloat(length) * (points ?? Number.NaN);
  return Number.isNaN(size) ? undefined : size;
};

/** For widths, heights and spacings: an "em" is 16 points, and a percentage needs a reference. */
export const getSizeWithUnit = (length: unknown, reference?: number): number | null => {
  if (!length) return null;
  if (typeof length === 'number') return length;
  if (typeof length !== 'string') return null;
  return inUnits(length, { rem: 16, em: 16, ...fixedUnits, '%': reference ? reference / 100 : undefined }) ?? null;
};

const textUnits = { rem: DEVICE_HEIGHT * 0.021, em: DEVICE_HEIGHT * 0.0232, ...fixedUnits };

/** For font sizes, margins and radii: an "em" grows with the screen. */
export function convertUnitLengthToNativeLength(length: CssLength): number;
export function convertUnitLengthToNativeLength(length?: CssLength | null): number | undefined;
export function convertUnitLengthToNativeLength(length?: CssLength | null) {
  if (length === null || length === undefined || typeof length === 'number') return length ?? undefined;
  // Some sites have a record here.
  return inUnits(String(length), textUnits) ?? (Number(length) || USUAL_FONT_SIZE);
}

const corners = [
  ['topLeft', 'borderTopLeftRadius'],
  ['topRight', 'borderTopRightRadius'],
  ['bottomLeft', 'borderBottomLeftRadius'],
  ['bottomRight', 'borderBottomRightRadius'],
] as const;

type Radii = Pick<ViewStyle, 'borderRadius' | (typeof corners)[number][1]>;

/** Percentages are of `base`. */
export const calculateBorderRadius = (radius?: CssRadius | null, { base }: { base?: number } = {}): Radii => {
  const convert = (length: string) => {
    if (!length.endsWith('%')) return convertUnitLengthToNativeLength(length);
    return base === undefined ? undefined : (base * Number.parseFloat(length)) / 100;
  };
  if (!radius || typeof radius === 'number') return {};
  if (typeof radius === 'string') return { borderRadius: convert(radius) };
  return Object.fromEntries(
    corners.flatMap(([corner, name]) => (typeof radius[corner] === 'string' ? [[name, convert(radius[corner])]] : [])),
  );
};

const radiiOf = (radius?: CssRadius): Radii => {
  if (!radius) return {};
  if (typeof radius !== 'object') return { borderRadius: convertUnitLengthToNativeLength(radius) };
  return Object.fromEntries(
    corners.map(([corner, name]) => [name, convertUnitLengthToNativeLength(radius[corner] ?? 0)]),
  );
};

/** Authors hide a text by this. Android ends the app over it. */
const isHiding = (name: string, value: unknown) => value === 0 && (name === 'fontSize' || name === 'lineHeight');

/** A style without its empty entries, so that it hides nothing of the styles that it is laid over. */
export const withoutEmpty = <Style extends object>(style: Style) =>
  Object.fromEntries(
    Object.entries(style).filter(([name, value]) => (value ?? '') !== '' && !isHiding(name, value)),
  ) as {
    [Name in keyof Style]?: NonNullable<Style[Name]>;
  };

/** A block's style with its lengths in points, and the line height that goes with its font size. */
export const cleanBlockStyle = (style: BlockStyle) => {
  const fontSize = convertUnitLengthToNativeLength(style.fontSize || USUAL_FONT_SIZE);
  return withoutEmpty({
    ...style,
    ...radiiOf(style.radius),
    fontSize,
    letterSpacing: getSizeWithUnit(style.letterSpacing),
    lineHeight: 1.47 * fontSize,
  });
};

/** The width of one of `count` pictures in rows of `perRow`. Those of a shorter last row share it. */
export const calculateResponsiveImageWidth = (count: number, position: number, perRow: unknown, width: number) => {
  if (typeof perRow !== 'number' || !(perRow >= 1)) return 0;
  const rest = count % perRow;
  const inRow = position < count - rest ? perRow : rest;
  return (width - GALLERY_GAP * (inRow - 1)) / inRow;
};
