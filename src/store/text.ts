import { Dimensions } from 'react-native';
import { remember } from './remember';

// What the site lets through in what people write are the names of HTML 4: two rows of neighbouring characters and
// single ones, each followed by its character.
const rows: [first: number, names: string][] = [
  [
    0xa0,
    'nbsp iexcl cent pound curren yen brvbar sect uml copy ordf laquo not shy reg macr deg plusmn sup2 sup3 acute ' +
      'micro para middot cedil sup1 ordm raquo frac14 frac12 frac34 iquest Agrave Aacute Acirc Atilde Auml Aring ' +
      'AElig Ccedil Egrave Eacute Ecirc Euml Igrave Iacute Icirc Iuml ETH Ntilde Ograve Oacute Ocirc Otilde Ouml ' +
      'times Oslash Ugrave Uacute Ucirc Uuml Yacute THORN szlig agrave aacute acirc atilde auml aring aelig ccedil ' +
      'egrave eacute ecirc euml igrave iacute icirc iuml eth ntilde ograve oacute ocirc otilde ouml divide oslash ' +
      'ugrave uacute ucirc uuml yacute thorn yuml',
  ],
  [0x391, 'Alpha Beta Gamma Delta Epsilon Zeta Eta Theta Iota Kappa Lambda Mu Nu Xi Omicron Pi Rho'],
  [0x3a3, 'Sigma Tau Upsilon Phi Chi Psi Omega'],
  [0x3b1, 'alpha beta gamma delta epsilon zeta eta theta iota kappa lambda mu nu xi omicron pi rho'],
  [0x3c2, 'sigmaf sigma tau upsilon phi chi psi omega'],
];
const single =
  'quot" amp& apos\' lt< gt> ensp\u2002 emsp\u2003 thinsp\u2009 zwnj\u200c zwj\u200d lrm\u200e rlm\u200f ndash– mdash— ' +
  'lsquo‘ rsquo’ sbquo‚ ldquo“ rdquo” bdquo„ lsaquo‹ rsaquo› bull• hellip… dagger† Dagger‡ permil‰ prime′ Prime″ ' +
  'oline‾ frasl⁄ euro€ trade™ image\u2111 weierp℘ real\u211c alefsym\u2135 OEligŒ oeligœ ScaronŠ scaronš YumlŸ fnofƒ ' +
  'circˆ tilde˜ thetasymϑ upsihϒ pivϖ larr← uarr↑ rarr→ darr↓ harr↔ crarr↵ lArr⇐ uArr⇑ rArr⇒ dArr⇓ hArr⇔ forall∀ ' +
  'part∂ exist∃ empty∅ nabla∇ isin∈ notin∉ ni∋ prod∏ sum∑ minus− lowast∗ radic√ prop∝ infin∞ ang∠ and∧ or∨ cap∩ ' +
  'cup∪ int∫ there4∴ sim∼ cong≅ asymp≈ ne≠ equiv≡ le≤ ge≥ sub⊂ sup⊃ nsub⊄ sube⊆ supe⊇ oplus⊕ otimes⊗ perp⊥ ' +
  'sdot⋅ lceil⌈ rceil⌉ lfloor⌊ rfloor⌋ lang\u27e8 rang\u27e9 loz◊ spades♠ clubs♣ hearts♥ diams♦';

const characters = new Map<string, string>([
  ...rows.flatMap(([first, names]) =>
    names.split(' ').map((name, at): [string, string] => [name, String.fromCharCode(first + at)]),
  ),
  ...single.split(' ').map((pair): [string, string] => [pair.slice(0, -1), pair.slice(-1)]),
]);

const characterOf = (reference: string, name: string) => {
  if (!name.startsWith('#')) return characters.get(name) ?? reference;
  const code = /^#x/i.test(name) ? parseInt(name.slice(2), 16) : parseInt(name.slice(1), 10);
  return code > 0 && code <= 0x10ffff ? String.fromCodePoint(code) : reference;
};

/** The text with its HTML character references, named and numeric, turned into what they stand for. */
export const encodeEnt = (text: string | null | undefined): string =>
  text ? text.replace(/&(#x[\da-f]+|#\d+|[a-z]+\d*);/gi, characterOf) : '';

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
