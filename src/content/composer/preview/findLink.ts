import { encodeEnt } from '@/lib/htmlCharacters';
import { getHostUrl } from '@/lib/urls';

// One pattern for a whole link would try every way to split it, and take seconds on a long text. So a link's
// beginning is found first, with lengths that no scheme or host exceeds, and its rest is then read once.
const BEGINNING = /\b(?:[a-z][\w-]{1,30}:(?:\/{1,3}|[a-z\d%])|www\d{0,3}\.|[a-z\d.-]{1,253}\.[a-z]{2,4}\/)/gi;
/** Parentheses count only in pairs, two levels deep. */
const REST = /(?:[^\s()<>]+|\((?:[^\s()<>]|\([^\s()<>]*\))*\))*/y;
const PUNCTUATION = '`![]{};:\'".,?«»“”‘’';

function findLinks(text: string): string[] {
  const links: string[] = [];
  BEGINNING.lastIndex = 0;
  for (let found = BEGINNING.exec(text); found; found = BEGINNING.exec(text)) {
    const restStart = (REST.lastIndex = BEGINNING.lastIndex);
    let end = restStart + (REST.exec(text)?.[0].length ?? 0);
    BEGINNING.lastIndex = end;
    while (end > restStart && PUNCTUATION.includes(text.charAt(end - 1))) end -= 1;
    if (end - restStart >= 2) links.push(text.slice(found.index, end));
  }
  return links;
}

/** People leave the scheme out. */
export const hostOf = (link: string): string => getHostUrl(link.includes('://') ? link : `http://${link}`) ?? '';

/** The first link in the editor's HTML that is worth a preview: the profiles of the site's members are not. */
export const findLink = (html: string, siteUrl: string): string | undefined =>
  findLinks(encodeEnt(html)).find((link) => !(/members\/[a-z\d]/i.test(link) && hostOf(link) === hostOf(siteUrl)));
