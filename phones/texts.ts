import { globSync, readFileSync } from 'node:fs';

const read = (files: string) =>
  globSync(files)
    .map((file) => readFileSync(file, 'utf8'))
    .join('\n')
    .replaceAll("\\'", "'")
    .toLowerCase();

/** The app's texts, and those of the example site and of customers' code, without the keys of texts. */
const known = read('{src/i18n/en,site,src/custom}/**/*.{ts,tsx,json}').replaceAll(/'\w+:\w+'|<\/?\w+>/g, '');

/** One text, or one beside what was put into it: "Show Password". */
const isMade = (part: string) =>
  known.includes(part) ||
  [...part.matchAll(/ /g)].some(
    ({ index }) => known.includes(part.slice(0, index)) && known.includes(part.slice(index + 1)),
  );

/** Whether people know a name's words, and not only programs. */
export const isKnown = (name: string): boolean =>
  name
    .toLowerCase()
    .split(/[,.]\s*|:\s+|\s*[\d/]+\s*/)
    .every((part) => isMade(part.trim()));
