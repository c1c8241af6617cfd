/*
 * Holds the three orders of the books and turns a list of books into rows with testament headings.
 */
import { books, codes, findBook, type Book } from './table';

/**
 * A code that is not in the table is dropped without an error.
 */
const inOrder = (order: string) => ({ books: codes(order).flatMap((code) => findBook(code) ?? []) });

const traditional = { books };
const ancient = inOrder(`
  GEN EXO LEV NUM DEU JOS JDG 1SA 2SA 1KI 2KI ISA JER EZK HOS JOL AMO OBA JON MIC NAM HAB ZEP HAG ZEC
  MAL PSA JOB PRO RUT SNG ECC LAM EST DAN EZR NEH 1CH 2CH MAT MRK LUK JHN ACT JAS 1PE 2PE 1JN 2JN 3JN
  JUD ROM 1CO 2CO GAL EPH PHP COL 1TH 2TH 1TI 2TI TIT PHM HEB REV`);
const chronological = inOrder(`
  GEN JOB EXO LEV NUM DEU JOS JDG RUT 1SA 2SA 1CH PSA PRO ECC SNG 1KI 2KI JON AMO HOS MIC ISA NAM ZEP
  JER HAB OBA LAM DAN EZK 2CH EZR HAG ZEC EST NEH JOL MAL MAT MRK LUK JHN ACT JAS GAL 1TH 2TH 1CO 2CO
  ROM EPH PHP COL PHM 1TI TIT 1PE 2PE 2TI HEB JUD 1JN 2JN 3JN REV`);

export const bookOrders = { Traditional: traditional, Historical: ancient, Chronological: chronological };
export type BookOrder = keyof typeof bookOrders;

export type BookRow = Book | { name: string };
/**
 * Headings have only a name, so the code tells the two kinds apart.
 */
export const isBook = (row: BookRow): row is Book => 'book_id' in row;

const headings = [
  ['OT', 'Old Testament'],
  ['NT', 'New Testament'],
] as const;

/** Each name once, with a heading before the first book of each testament. */
export function withHeadings(list: Book[]): BookRow[] {
  const rows: BookRow[] = [...list];
  for (const [testament, name] of headings) {
    const first = rows.findIndex((row) => isBook(row) && row.testament === testament);
    // Without a book of that testament the heading goes to the end, so both headings are there
    // even for an empty list.
    rows.splice(first < 0 ? rows.length : first, 0, { name });
  }
  // Keeps the first row of each name. Headings are compared too, so a book named like an earlier
  // heading would be dropped.
  return rows.filter((row, at) => rows.findIndex(({ name }) => name === row.name) === at);
}
