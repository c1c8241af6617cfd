type Test = (n: number) => boolean;

const is =
  (...counts: number[]): Test =>
  (n) =>
    counts.includes(n);
const from =
  (first: number, last: number): Test =>
  (n) =>
    n >= first && n <= last;
const lastTwoDigits =
  (test: Test): Test =>
  (n) =>
    test(n % 100);

/** 1, 21 and 101, but not 11. */
const endsInOne: Test = (n) => n % 10 === 1 && n % 100 !== 11;
/** 2, 23 and 104, but not 12. */
const endsInTwoToFour: Test = (n) => from(2, 4)(n % 10) && !from(12, 14)(n % 100);

/**
 * When a count takes the first plural form of a language, the second and so on; the last form takes all other counts.
 * Forms stand in the order of gettext, which the translators of a site know. Hermes has no Intl.PluralRules.
 */
const rules: [languages: string, ...forms: Test[]][] = [
  ['id ja jv km ko lo ms my su th vi zh'],
  ['am fa fil fr hy ln mg oc pt-BR ti tl tr uz wa', from(0, 1)],
  ['is mk', endsInOne],
  ['be bs hr ru sr uk', endsInOne, endsInTwoToFour],
  ['cs sk', is(1), from(2, 4)],
  ['pl', is(1), endsInTwoToFour],
  ['lt', endsInOne, (n) => from(2, 9)(n % 10) && !from(12, 19)(n % 100)],
  ['lv', endsInOne, (n) => n !== 0],
  ['ro', is(1), (n) => n === 0 || from(1, 19)(n % 100)],
  ['sl', lastTwoDigits(is(1)), lastTwoDigits(is(2)), lastTwoDigits(is(3, 4))],
  ['cy', is(1), is(2), (n) => n !== 8 && n !== 11],
  ['gd', is(1, 11), is(2, 12), from(3, 19)],
  ['mt', is(1), (n) => n === 0 || from(2, 10)(n % 100), lastTwoDigits(from(11, 19))],
  ['ga', is(1), is(2), from(0, 6), from(7, 10)],
  ['ar', is(0), is(1), is(2), lastTwoDigits(from(3, 10)), lastTwoDigits(from(11, 99))],
];
const oneIsSingular: Test[] = [is(1)];

const formsOf = new Map(rules.flatMap(([languages, ...forms]) => languages.split(' ').map((code) => [code, forms])));

/** What a language adds to a key for a count: nothing or `_plural` where it has two forms, else the form's number. */
export function pluralSuffix(language: string): (count: number) => string {
  const forms = formsOf.get(language) ?? formsOf.get(language.split('-')[0] ?? '') ?? oneIsSingular;
  if (forms.length === 1) return (count) => (forms[0]?.(count) ? '' : '_plural');
  return (count) => {
    const form = forms.findIndex((takes) => takes(count));
    return `_${form < 0 ? forms.length : form}`;
  };
}
