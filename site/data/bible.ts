/** What the stand-in for the Bible service holds. The books are real; every sentence is made up. */
import type { Book } from '../../src/custom/bible/books/table.ts';

export { books, findBook, type Book } from '../../src/custom/bible/books/table.ts';

export const bibleKeys = {
  audioAndSearch: '00000000-0000-4000-8000-000000000001',
  text: '00000000-0000-4000-8000-000000000002',
  books: '00000000000000000000000000000003',
};

/** By text fileset: the word with which each version begins its verses. */
export const versions = new Map([
  ['ENGESV', 'Then'],
  ['ENGKJV', 'And lo,'],
  ['ENGNAS', 'Now'],
  ['ENGWEB', 'Next'],
]);

const people = ['the gardener', 'a sample traveller', 'the beekeeper', 'an old ferryman', 'the baker’s daughter'];
const deeds = ['counted the pears', 'mended the blue gate', 'carried water uphill', 'sorted the seeds', 'sang a while'];
const places = ['beside the pond', 'under the walnut tree', 'at the edge of the field', 'behind the mill'];
const endings = [
  '.',
  ', and the evening was mild.',
  ', though nobody had asked for it.',
  '; and the neighbours came to look, and stayed for soup.',
];

/** The only verses in which "quince" stands. */
const withRareWord = ['PSA 23:2', 'PSA 65:9', 'PSA 119:105', 'JHN 3:16'];

const hash = (text: string) => text.split('').reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 999_983, 7);
const pick = (words: string[], seed: string) => words[(hash(`${seed} ${words[0]}`) % 97) % words.length]!;

const verseCount = (code: string, chapter: number) =>
  code === 'PSA' && chapter === 119 ? 176 : 20 + (hash(`${code} ${chapter}`) % 13);

export const versesOf = (fileset: string, { book_id, name }: Book, chapter: number) =>
  Array.from({ length: verseCount(book_id, chapter) }, (_, at) => {
    const place = `${book_id} ${chapter}:${at + 1}`;
    // The service marks the start of a speech with backquotes.
    const marks = at % 11 === 4 ? '``' : '';
    const deed = withRareWord.includes(place) ? 'planted a quince' : pick(deeds, place);
    const words = [versions.get(fileset), pick(people, place), deed, pick(places, place)].join(' ');
    return { book_id, book_name: name, chapter, verse_start: at + 1, verse_text: marks + words + pick(endings, place) };
  });

export const SECONDS_A_VERSE = 3;

/** When each verse begins in the recording of its chapter. */
export const verseTimes = ({ book_id }: Book, chapter: number) =>
  Array.from({ length: verseCount(book_id, chapter) }, (_, at) => at * SECONDS_A_VERSE);
