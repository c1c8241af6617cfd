/** Smaller repairs of the site's texts; titles and whole contents are cleaned by `@/store/text`. */

/** Numeric character references only. */
export const decodeHtmlEntities = (text: string): string =>
  text.replace(/&#(\d+);/g, (reference, code) => (code <= 0x10ffff ? String.fromCodePoint(code) : reference));

export const decodeHtmlSpaceEntities = (text = ''): string => text.replaceAll('&nbsp;', '');

/** Editors leave a fixed space after a pasted link, which would become part of it. */
export const fixNBSP = (text: string): string => (/http[^ ]*$/.test(text) ? text.replace(/&nbsp;$/, ' ') : text);

export const stripHTMLTags = (text: string): string => text.replace(/<(?:"[^"]*"|'[^']*'|[^'">])*>/g, '');

/** Quotes come with a paragraph inside, whose margins would stand inside the quote. */
export const stripPTagFromBlockQuote = (html = ''): string =>
  html
    .replace(/<blockquote[^>]*>\s*<p(\s[^>]*)?>/gi, '<blockquote$1>')
    .replace(/<\/p>\s*<\/blockquote>/gi, '</blockquote>');

/** Held together by an invisible mark, since a right-to-left line would put the sign behind the name. */
export const displayUserName = (name?: string | null): string => (name ? `\u200e@${name}` : '');

/** Lets a picture take the colour that it is drawn in. */
export const cleanSvg = (svg: string): string => svg.replace(/\sfill="[^"]*"/g, '');

export { capitalizeString as jsUcfirst } from '@/store/text';

export const makePlural = (word: string): string => (!word || word.endsWith('s') ? word : `${word}s`);

export const limitCharacterUpto = (text: string, length: number, addDots?: boolean): string =>
  addDots && text.length > length ? `${text.slice(0, length)}...` : text.slice(0, length);

export const stripTrailingSlash = (text: string): string => text.replace(/\/$/, '');
