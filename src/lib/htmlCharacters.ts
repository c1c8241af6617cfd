// The site lets the names of HTML 4 through in what people write. First those of neighbouring characters.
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

// The others, each followed by its character.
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
