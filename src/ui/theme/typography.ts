import buildRecord from 'build-config';
import { hasFont } from '@/platform/fonts';
import { isIos, select } from '@/platform/os';

/** The kinds of text that a site gives fonts and sizes of their own. */
export const Typographies = {
  bodyText: 'bodyText',
  appHeaderTitle: 'appHeaderTitle',
  appHeadings: 'appHeadings',
  appTabBar: 'appTabBar',
  appMenus: 'appMenus',
} as const;
export type Typography = keyof typeof Typographies;

/** `scale` is a percentage; the family "Default" is the phone's own. */
export interface TypographySlot {
  family: string;
  scale: number;
  size?: number;
  color?: string;
}
export type TypographyRecord = Record<Typography, TypographySlot>;

/** From thin to black. Android's own font has four weights. */
export const FontWeights = select({
  ios: {
    thin: '100',
    ultraLight: '200',
    light: '300',
    regular: '400',
    medium: '500',
    semiBold: '600',
    bold: '700',
    heavy: '800',
    black: '900',
  },
  android: {
    thin: '400',
    ultraLight: '400',
    light: '400',
    regular: '400',
    medium: '500',
    semiBold: '600',
    bold: '700',
    heavy: '700',
    black: '700',
  },
} as const);
export type FontWeightName = keyof typeof FontWeights;
export type FontWeight = `${1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 9}00`;

let availableFamilies: string[] = [];

/** The font files built into the app. iOS knows each by a name of its own. */
const builtInFonts = buildRecord.font_files.map(({ fontFamily, url }) => {
  const name = url.slice(url.lastIndexOf('/') + 1);
  return { name, ext: name.slice(name.lastIndexOf('.')), postscriptName: fontFamily };
});

export const resolvePostscriptName = (family: string): string =>
  (isIos && builtInFonts.find(({ name, ext }) => name === family + ext)?.postscriptName) || family;

export const isFontAvailable = async (family: string): Promise<boolean> => hasFont(family);

export const isFontsAvailable = (families: string[]): Promise<boolean[]> => Promise.all(families.map(isFontAvailable));

/** Asks the phone, once the configuration is known, which of the site's families it can draw. */
export const initializeAvailableFonts = async (config: {
  styles: { typography: Partial<Record<string, { family?: unknown }>> };
}): Promise<string[]> => {
  const wanted = Object.values(config.styles.typography)
    .map((slot) => slot?.family)
    .filter((family) => typeof family === 'string');
  const families = [...new Set(wanted.map(resolvePostscriptName))];
  const answers = await isFontsAvailable(families);
  availableFamilies = families.filter((_, at) => answers[at]);
  return availableFamilies;
};

/** Android has no name for its own font: it is what a text without a family is drawn in. */
export const defaultFamilyCheck = (family: string): string | undefined =>
  family === 'Default' ? select({ ios: 'System', android: undefined }) : family;

/** The family that the phone draws for a configured one: its own where it lacks that. */
export const fontFamilyMappingFunction = (family = 'Default'): string | undefined => {
  const name = resolvePostscriptName(family);
  return defaultFamilyCheck(availableFamilies.includes(name) ? name : 'Default');
};

/** Any weight that comes with content, as one that the phone knows. */
export const fontWeightMappingFunction = (weight?: unknown): FontWeight | 'bold' | 'normal' => {
  const text = typeof weight === 'number' ? String(weight) : weight;
  const isKnown = typeof text === 'string' && /^([1-9]00|bold)$/.test(text);
  return isKnown ? (text as FontWeight | 'bold') : 'normal';
};
