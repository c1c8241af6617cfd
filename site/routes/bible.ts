/*
 * Imitates a Bible service: books, verse text, recordings, verse times and search. `withKey` wraps
 * the routes under its API apart from the recordings, checking key and version before the handler
 * runs. `findChapter` turns the codes of a request into a book and chapter number, which the data
 * functions then take. The recording and the timestamps both rest on `verseTimes`, which keeps
 * sound and verses in step.
 */
import { address } from '../data/address.ts';
import {
  bibleKeys,
  books,
  findBook,
  SECONDS_A_VERSE,
  versesOf,
  verseTimes,
  versions,
  type Book,
} from '../data/bible.ts';
import { Content, listOf, matches, type Call, type Routes } from '../server/route.ts';
import { makeSound } from './sounds.ts';

/** Answers only to its own key, and refuses in the service's words, which are not the site's. */
const withKey = (key: string, find: (call: Call) => unknown) => (call: Call) => {
  // Sets the status and returns a body instead of throwing a `Refusal`, which keeps the answer in
  // this service's own form.
  const refuse = (status: number, message: string) => {
    call.reply.status = status;
    return { error: { message, status_code: status } };
  };
  if (call.query.key !== key) return refuse(401, 'The key is not valid for this resource.');
  if (String(call.query.v) !== '4') return refuse(400, 'This version of the API is not served.');
  // Any falsy result becomes a 404, so handlers can chain their conditions with `&&` and need no
  // refusal of their own.
  return find(call) || refuse(404, 'Nothing was found.');
};

function findChapter(code: string, chapter: string) {
  // An unknown book and a chapter that the book lacks both give undefined.
  const book = findBook(code);
  return book?.chapters.includes(Number(chapter)) ? ([book, Number(chapter)] as const) : undefined;
}

/** NASB has no recording, and the others have only the second variant. */
const isRecorded = (fileset: string, { testament }: Book) =>
  [...versions.keys()].some((text) => text !== 'ENGNAS' && fileset === `${text}${testament[0]}2DA`);

/** Stands in for the Bible text and audio service. */
export const bible: Routes = {
  'GET /api/bibles/:fileset': withKey(
    bibleKeys.books,
    ({ params }) => versions.has(params.fileset) && { data: { abbr: params.fileset, books } },
  ),
  'GET /api/bibles/:fileset/book': withKey(bibleKeys.books, ({ params, query }) => {
    const book = findBook(query.book_id);
    return versions.has(params.fileset) && book && { data: [book] };
  }),
  'GET /api/bibles/filesets/:fileset/:book/:chapter': withKey(bibleKeys.text, ({ params }) => {
    const found = findChapter(params.book, params.chapter);
    return versions.has(params.fileset) && found && { data: versesOf(params.fileset, ...found) };
  }),
  'GET /api/bibles/filesets/:fileset': withKey(bibleKeys.audioAndSearch, ({ params, query }) => {
    const found = findChapter(query.book_id, query.chapter_id);
    // The path is built from the raw query, but is given out only once the chapter and its
    // recording are confirmed below.
    const path = `${address}/api/recordings/${query.book_id}/${query.chapter_id}/reading.wav`;
    return found && isRecorded(params.fileset, found[0]) && { data: [{ path }] };
  }),
  'GET /api/timestamps/:fileset/:book/:chapter': withKey(bibleKeys.audioAndSearch, ({ params }) => {
    const found = findChapter(params.book, params.chapter);
    if (!found || !isRecorded(params.fileset, found[0])) return undefined;
    // Positions start at 0 and verses at 1, so the first time belongs to verse 1.
    return { data: verseTimes(...found).map((timestamp, at) => ({ verse_start: at + 1, timestamp })) };
  }),
  'GET /api/search': withKey(bibleKeys.audioAndSearch, ({ query }) => {
    if (!versions.has(query.fileset_id) || !query.query) return undefined;
    // Unknown book codes drop out, as flatMap flattens an empty list to nothing.
    const data = listOf(query.books)
      .flatMap((code) => findBook(code) ?? [])
      .flatMap((book) => book.chapters.flatMap((chapter) => versesOf(query.fileset_id, book, chapter)))
      .filter(({ verse_text }) => matches(query.query, verse_text));
    // A missing, zero or unreadable limit means 15. A search without hits still succeeds, with an
    // empty list.
    return { verses: { data: data.slice(0, Number(query.limit) || 15) } };
  }),
  // One tone a verse.
  'GET /api/recordings/:book/:chapter/reading.wav': ({ params, reply }) => {
    // Needs no key, and the path given out by the fileset route carries none.
    const found = findChapter(params.book, params.chapter);
    if (!found) return void (reply.status = 404);
    // The length is the number of verses times `SECONDS_A_VERSE`. Dividing by the same constant
    // below turns a time back into a verse position, so both must change together.
    const seconds = verseTimes(...found).length * SECONDS_A_VERSE;
    return new Content(
      'audio/wav',
      makeSound(found[0].name, seconds, (second) => second / SECONDS_A_VERSE),
    );
  },
};
