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
  const text = titleTrim(html.replace(/<[^>]+>/g, '')).trim();
  if (!limit || text.length <= limit) return encodeEnt(text);
  const restOfWord = /^\S*/.exec(text.slice(limit))?.[0] ?? '';
  return encodeEnt(`${text.slice(0, limit)}${restOfWord}...`);
}

const videoHeight = (9 * (Dimensions.get('window').width - 20)) / 16;

export const fullwidthVideos = (html: string): string =>
  html.replace(/(<iframe[^>]*?)width="\d{3,4}" height="\d{3,4}"/gi, `$1width="100%" height="${videoHeight}px"`);

/** The site's HTML made fit for a view as wide as the screen. */
export const fullContent = remember(
  (html: string): string =>
    fullwidthVideos(html)
      .trim()
      .replace(/<script\b[\s\S]*?(<\/script[^>]*>|$)/gi, '')
      .replace(/[‘’]/g, "'")
      .replace(/[“”]/g, '"'),
  100,
);
