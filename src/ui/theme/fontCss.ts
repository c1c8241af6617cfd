import { isAndroid } from '@/platform/os';
import { FontManager } from './fontManager';
import { defaultFamilyCheck } from './typography';

const textElements = 'body, div, span, p, pre, ul, ol, li, meta, a, input, h1, h2, h3, h4, h5, h6, strong, em, i';

/** Android also has the fonts that were built into the app; those that came later travel in the page itself. */
const builtInSource = (name: string) =>
  isAndroid ? `local('${name}'), url('file:///android_asset/fonts/${name}.ttf') format('trueType'), ` : '';

const fontFace = ([name, data]: [string, string]) => `@font-face {
  font-family: '${name}';
  src: ${builtInSource(name)}url('data:font/otf;charset=utf-8;base64,${data}') format('trueType');
}`;

const facesOf = (family: string) => {
  // Without a family of that name a page falls back to its sans-serif one.
  const name = String(defaultFamilyCheck(family.replace(/\s/g, '')) ?? null);
  const files = Object.entries(FontManager.fontData).filter(([file]) => file.includes(name));
  return {
    name: files.map(([file]) => file).join(', ') || name,
    css: files.map(fontFace).join('\n'),
  };
};

/** For web pages of the app: the site's font, and the rule that sets all text in it. */
export const generateAssetsFontCss = (family: string): string => {
  const { name, css } = facesOf(family);
  return `\n${css}\n${textElements} { font-family: ${name}, sans-serif !important; }`;
};

/** The site's font as the rich-text editor takes it. */
export const generateAssetsCustomFonts = (family: string) => [facesOf(family)];
