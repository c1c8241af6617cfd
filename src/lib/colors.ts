import { processColor } from 'react-native';

type Rgb = [red: number, green: number, blue: number];

const rgbForm = /^rgba?\((\d+),\s*(\d+),\s*(\d+)(?:,\s*\d*\.?\d+)?\)$/;
const hexForm = /^#([0-9a-f]{3}|[0-9a-f]{6})$/i;

const fromHex = (digits: string): Rgb => {
  const six = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits;
  return [0, 2, 4].map((at) => Number.parseInt(six.slice(at, at + 2), 16)) as Rgb;
};

const toHex = (components: number[]) => `#${components.map((c) => c.toString(16).slice(-2).padStart(2, '0')).join('')}`;

const readColor = (color: string): Rgb | undefined => {
  const hex = hexForm.exec(color);
  if (hex) return fromHex(hex[1]!);
  return rgbForm.exec(color)?.slice(1, 4).map(Number) as Rgb | undefined;
};

/** Whether phones paint it. They read no variables and no words such as "inherit". */
export const isReadableColor = (color: unknown): color is string =>
  typeof color === 'string' && (processColor(color) ?? undefined) !== undefined;

const MID_BRIGHTNESS = 127.5;

/** How bright a colour looks, from 0 to 255. No colour, or one that can't be read, counts as a mid grey. */
export const getColorBrightness = (color: string | null | undefined): number => {
  const rgb = color && readColor(color);
  if (!rgb) return MID_BRIGHTNESS;
  const [red, green, blue] = rgb;
  return Math.sqrt(0.299 * red ** 2 + 0.587 * green ** 2 + 0.114 * blue ** 2);
};

/** Whether light text is read better on the colour than dark text. */
export const isColorDark = (color: string | null | undefined): boolean => getColorBrightness(color) < 150;

/** White or black, whichever is read better on the colour. */
export const inkOn = (color: string | null | undefined) => (isColorDark(color) ? '#ffffff' : '#000000');

/** The colour at an opacity; only colours written as # and three or six digits have one. */
export const shadeColor = (color: string | null | undefined, alpha: number): string | undefined => {
  const hex = hexForm.exec(color ?? '');
  return hex ? `rgba(${[...fromHex(hex[1]!), alpha].join(',')})` : undefined;
};

/** The further a background is from mid grey, the less of a colour it takes to be seen on it. */
export const shadeColorForBackground = (
  color: string | null | undefined,
  background: string | null | undefined,
  alpha: number,
): string | undefined => {
  const distance = Math.abs(MID_BRIGHTNESS - getColorBrightness(background));
  const strength = MID_BRIGHTNESS / (MID_BRIGHTNESS + distance);
  return shadeColor(color, Number((alpha * strength).toFixed(4)));
};

/** Lighter by a percentage of white, or darker by a negative one. */
export const lightenColor = (color: string, percent: number): string => {
  const step = Math.round(2.55 * percent);
  return toHex(fromHex(color.replace('#', '')).map((c) => Math.min(255, Math.max(0, c + step))));
};

const looseRgb = /^rgba?[\s+]?\([\s+]?(\d+)[\s+]?,[\s+]?(\d+)[\s+]?,[\s+]?(\d+)/i;

/** The six-digit form of an rgb or rgba text, without its opacity; empty for any other text. */
export const rgba2hex = (color: string): string => {
  const rgb = looseRgb.exec(color);
  return rgb ? toHex(rgb.slice(1).map(Number)) : '';
};
