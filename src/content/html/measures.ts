import { isDomText, type Element } from '@native-html/render';
import { isReadableColor } from '@/lib/colors';

type Range = readonly [least: number, most: number];

/** Attributes that renderers read as a number. */
const attributeRanges = new Map<string, Range>([
  ['start', [-9999, 99_999]],
  ['colspan', [1, 100]],
  ['width', [0, 4000]],
  ['height', [0, 5000]],
  ['data-width', [0, 4000]],
  ['data-height', [0, 5000]],
]);

/** Styles, by their names in lower case without hyphens: the library reads "marginTop" like "margin-top". */
const styleRanges: readonly (readonly [names: RegExp, Range])[] = [
  [/^font(size)?$/, [1, 72]],
  [/^lineheight$/, [1, 100]],
  [/^letterspacing$/, [0, 50]],
  [/^(margin|padding)/, [0, 500]],
  [/^border.*radius$/, [0, 9999]],
  [/^border/, [0, 50]],
  [/^(min|max)?width$|^flex/, [0, 4000]],
  [/^(min|max)?height$/, [0, 5000]],
  [/^aspectratio$/, [0.2, 20]],
  [/^opacity$/, [0, 1]],
];

/** As the library counts them. */
const pointsOfUnit = new Map(
  Object.entries({ px: 1, pt: 4 / 3, pc: 16, in: 96, cm: 244, mm: 24.4, em: 16, rem: 16, ex: 10 }),
);
/** For percentages of a phone's width. */
const PERCENT = 4;

/** In points; NaN for what only begins like a number. */
function pointsOf(word: string, percent = PERCENT): number {
  const [, number, unit = ''] = /^([-+]?(?:\d+\.?\d*|\.\d+))([a-z]*|%)$/i.exec(word) ?? [];
  return Number(number) * (unit === '%' ? percent : (pointsOfUnit.get(unit.toLowerCase()) ?? 1));
}

const isWithin = ([least, most]: Range, measure: number) => measure >= least && measure <= most;

function measuresIn(name: string, value: string): number[] {
  const isFont = name.startsWith('font');
  // The weight of a font is no measure, and its line height counts in lines. Neither are the numbers in a colour.
  const plain = isFont
    ? value.replace(/\/\s*([\d.]+)(?=\s|$)/, ' $1em').replace(/\b[1-9]00(?=\s)/g, '')
    : value.replace(/[\w-]+\([^)]*\)/g, '');
  const measures = plain
    .split(/[\s,/]+/)
    .filter((word) => /^([-+.\d]|infinity|nan)/i.test(word))
    .map((word) => pointsOf(word, isFont ? 0.16 : PERCENT));
  const [width = 1, height = 1] = measures;
  return name === 'aspectratio' ? [width / height] : measures;
}

/** The library lets these through, where Android ends the app over all but numbers. */
const isNoNumber = (name: string, value: string) =>
  /^(fontsize|lineheight|letterspacing|border.*width)$/.test(name) &&
  (value.includes('auto') || (name === 'letterspacing' && value.endsWith('%')));

/** Names that every JavaScript object has: the library would find them in its tables. */
const isBuiltIn = (word: string) => word in Object.prototype;

/** What makes a text higher without showing anything. */
const SPACING = /^((min)?height|(margin|padding)(?!left|right|horizontal).*)$/;

/** How much empty space and frames a text may have, in points, besides one for each character. */
const MOST_SPACE = 5000;

/**
 * Leaves out what others wrote into a text to count or measure something, where no phone could lay it out or no reader
 * get past it. It is called with each element of one text, when that ends.
 */
export function createMeasureCheck() {
  let space = MOST_SPACE;
  const takeSpace = (measure: number) => {
    if (measure > space) return false;
    space -= measure;
    return true;
  };

  const isKept = (name: string, value: string): boolean => {
    const plainName = name.replaceAll('-', '').toLowerCase();
    if (isNoNumber(plainName, value)) return false;
    // The text would be black, also on a dark site.
    if (plainName === 'color' && !isReadableColor(value)) return false;
    const range = styleRanges.find(([names]) => names.test(plainName))?.[1];
    if (!range) return !isBuiltIn(name) && !isBuiltIn(value);
    const measures = measuresIn(plainName, value);
    if (isBuiltIn(value) || !measures.every((measure) => isWithin(range, measure))) return false;
    return !SPACING.test(plainName) || takeSpace(Math.max(0, ...measures));
  };

  return (element: Element): void => {
    const { attribs, children } = element;
    if (isBuiltIn(element.name)) element.name = 'span';
    for (const name of ['id', 'class']) if (attribs[name]?.split(/\s/).some(isBuiltIn)) delete attribs[name];
    for (const child of children) if (isDomText(child)) space += child.data.trim().length;
    for (const [name, value] of Object.entries(attribs)) {
      const range = attributeRanges.get(name);
      const measure = pointsOf(value.trim());
      const isFrameHeight = name === 'height' && element.name === 'iframe';
      if (range && !(isWithin(range, measure) && (!isFrameHeight || takeSpace(measure)))) delete attribs[name];
    }
    if (attribs.style) {
      attribs.style = attribs.style
        .split(';')
        // The library would take it for a part of the value.
        .map((declaration) => declaration.replace(/!\s*important\s*$/i, ''))
        .filter((declaration) => {
          const [name = '', value = ''] = declaration.split(':');
          return isKept(name.trim(), value.trim());
        })
        .join(';');
    }
  };
}
