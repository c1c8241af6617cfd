import { Dimensions } from 'react-native';
import { encodeEnt } from './htmlCharacters';
import { remember } from './remember';

export { encodeEnt };

/** A title or name of the site as one plain line. */
export const titleTrim = (text: string | number | null | undefined): string =>
  text ? encodeEnt(String(text).replace(/\s{2,}|[\r\n]/g, ' ')) : '';

export const capitalizeString = (text: string | null | undefined): string =>
  text ? text.charAt(0).toUpperCase() + text.slice(1) : '';

/** The text without its tags, on one line; with a limit it ends with the word that crosses it. */
export function shortContent(html: unknown, limit?: number): string {
  if (typeof html !== 'string') return '';
  const text = titleTrim(html.replace(/<[^<>]+>/g, '')).trim();
  if (!limit || text.length <= limit) return encodeEnt(text);
  const restOfWord = /^\S*/.exec(text.slice(limit))?.[0] ?? '';
  return encodeEnt(`${text.slice(0, limit)}${restOfWord}...`);
}

const videoHeight = (9 * (Dimensions.get('window').width - 20)) / 16;

export const fullwidthVideos = (html: string): string =>
  html.replace(/(<iframe[^<>]*?)width="\d{3,4}" height="\d{3,4}"/gi, `$1width="100%" height="${videoHeight}px"`);

/** The site's HTML made fit for a view as wide as the screen. */
export const fullContent = remember(
  (html: string): string =>
    fullwidthVideos(html)
      .trim()
      .replace(/<script\b[\s\S]*?(<\/script[^<>]*>|$)/gi, '')
      .replace(/[‘’]/g, "'")
      .replace(/[“”]/g, '"'),
  100,
);

/** Numeric character references only. */
export const decodeHtmlEntities = (text: string): string =>
  text.replace(/&#(\d+);/g, (reference, code) => (code <= 0x10ffff ? String.fromCodePoint(code) : reference));

export const decodeHtmlSpaceEntities = (text = ''): string => text.replaceAll('&nbsp;', '');

/** Editors leave a fixed space after a pasted link, which would become part of it. */
export const fixNBSP = (text: string): string =>
  text.slice(text.lastIndexOf(' ') + 1).includes('http') ? text.replace(/&nbsp;$/, ' ') : text;

export const stripHTMLTags = (text: string): string => text.replace(/<(?:"[^"]*"|'[^']*'|[^'"<>])*>/g, '');

/** A title of the site that may hold tags, as one plain line. */
export const plainTitle = (html: string | null | undefined): string =>
  html ? titleTrim(stripHTMLTags(String(html))).trim() : '';

/** Quotes come with a paragraph inside, whose margins would stand inside the quote. */
export const stripPTagFromBlockQuote = (html = ''): string =>
  html
    .replace(/<blockquote\b[^<>]*>\s*<p(\s[^<>]*)?>/gi, '<blockquote$1>')
    .replace(/<\/p>\s*<\/blockquote>/gi, '</blockquote>');

/** Held together by an invisible mark, since a right-to-left line would put the sign behind the name. */
export const displayUserName = (name?: string | null): string => (name ? `\u200e@${name}` : '');

/** Lets a picture take the colour that it is drawn in. */
export const cleanSvg = (svg: string): string => svg.replace(/\sfill="[^"]*"/g, '');

export const jsUcfirst = capitalizeString;

export const makePlural = (word: string): string => (!word || word.endsWith('s') ? word : `${word}s`);

/** What a reader takes for one character: a letter with its accents, a flag, an emoji with all that it is joined from. */
const CHARACTER = /[\u{1f1e6}-\u{1f1ff}]{2}|[^](?:[\p{M}\u{1f3fb}-\u{1f3ff}]|\u200d[^])*/gu;

/** Where the last character ends that fits into so much of the text. */
function endWithin(text: string, length: number): number {
  if (text.length <= length) return text.length;
  for (const { 0: character, index } of text.matchAll(CHARACTER)) if (index + character.length > length) return index;
  return text.length;
}

/** The beginning of a text, without a part of an emoji at its end. */
export const beginningOf = (text: string, length: number): string => text.slice(0, endWithin(text, length));

export const limitCharacterUpto = (text: string, length: number, addDots?: boolean): string =>
  beginningOf(text, length) + (addDots && text.length > length ? '...' : '');

export const stripTrailingSlash = (text: string): string => text.replace(/\/$/, '');

/** A longer text is cut to `length` characters in its middle, so that a file's name keeps its extension. */
export const truncate = (text: string, length: number, separator = '...'): string => {
  if (text.length <= length) return text;
  const kept = Math.max(0, length - separator.length);
  return (
    beginningOf(text, Math.ceil(kept / 2)) + separator + text.slice(endWithin(text, text.length - Math.floor(kept / 2)))
  );
};

/** "۱۲۳" from a Persian keyboard is 123 to the site. The codes of these digits, Arabic and wide ones too, end in them. */
export const toLatinDigits = (text: string): string =>
  text.replace(/[٠-٩۰-۹０-９]/g, (digit) => String(digit.charCodeAt(0) % 16));
