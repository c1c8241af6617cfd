/**
 * A Bible book as the screens and the service's list share it, and the built-in table of all 66.
 * Each entry is derived from a short row of code, name and chapter count; sequence and testament
 * follow from the row's place alone. The other modules refer to books by code and resolve them
 * here.
 */
export interface Book {
  book_id: string;
  /** Its place in the traditional order: "A01" to "A39", then "B01" to "B27". */
  book_seq: string;
  /**
   * The chapter numbers themselves, counted from 1, and not just how many there are.
   */
  chapters: number[];
  name: string;
  name_short: string;
  testament: 'OT' | 'NT';
}

/**
 * The first 39 rows are the Old Testament, so a row that is added or moved across this border
 * changes testaments.
 */
const OLD_TESTAMENT_BOOKS = 39;

/**
 * The order of these rows is the traditional order, and sequence numbers are counted from it.
 */
const rows: [code: string, name: string, chapterCount: number][] = [
  ['GEN', 'Genesis', 50],
  ['EXO', 'Exodus', 40],
  ['LEV', 'Leviticus', 27],
  ['NUM', 'Numbers', 36],
  ['DEU', 'Deuteronomy', 34],
  ['JOS', 'Joshua', 24],
  ['JDG', 'Judges', 21],
  ['RUT', 'Ruth', 4],
  ['1SA', '1 Samuel', 31],
  ['2SA', '2 Samuel', 24],
  ['1KI', '1 Kings', 22],
  ['2KI', '2 Kings', 25],
  ['1CH', '1 Chronicles', 29],
  ['2CH', '2 Chronicles', 36],
  ['EZR', 'Ezra', 10],
  ['NEH', 'Nehemiah', 13],
  ['EST', 'Esther', 10],
  ['JOB', 'Job', 42],
  ['PSA', 'Psalms', 150],
  ['PRO', 'Proverbs', 31],
  ['ECC', 'Ecclesiastes', 12],
  ['SNG', 'The Song of Solomon', 8],
  ['ISA', 'Isaiah', 66],
  ['JER', 'Jeremiah', 52],
  ['LAM', 'Lamentations', 5],
  ['EZK', 'Ezekiel', 48],
  ['DAN', 'Daniel', 12],
  ['HOS', 'Hosea', 14],
  ['JOL', 'Joel', 3],
  ['AMO', 'Amos', 9],
  ['OBA', 'Obadiah', 1],
  ['JON', 'Jonah', 4],
  ['MIC', 'Micah', 7],
  ['NAM', 'Nahum', 3],
  ['HAB', 'Habakkuk', 3],
  ['ZEP', 'Zephaniah', 3],
  ['HAG', 'Haggai', 2],
  ['ZEC', 'Zechariah', 14],
  ['MAL', 'Malachi', 4],
  ['MAT', 'Matthew', 28],
  ['MRK', 'Mark', 16],
  ['LUK', 'Luke', 24],
  ['JHN', 'John', 21],
  ['ACT', 'Acts', 28],
  ['ROM', 'Romans', 16],
  ['1CO', '1 Corinthians', 16],
  ['2CO', '2 Corinthians', 13],
  ['GAL', 'Galatians', 6],
  ['EPH', 'Ephesians', 6],
  ['PHP', 'Philippians', 4],
  ['COL', 'Colossians', 4],
  ['1TH', '1 Thessalonians', 5],
  ['2TH', '2 Thessalonians', 3],
  ['1TI', '1 Timothy', 6],
  ['2TI', '2 Timothy', 4],
  ['TIT', 'Titus', 3],
  ['PHM', 'Philemon', 1],
  ['HEB', 'Hebrews', 13],
  ['JAS', 'James', 5],
  ['1PE', '1 Peter', 5],
  ['2PE', '2 Peter', 3],
  ['1JN', '1 John', 5],
  ['2JN', '2 John', 1],
  ['3JN', '3 John', 1],
  ['JUD', 'Jude', 1],
  ['REV', 'Revelation', 22],
];

/** All books, in the traditional order. */
export const books = rows.map(([book_id, name, length], at): Book => {
  const isOld = at < OLD_TESTAMENT_BOOKS;
  // Counting starts again at the second testament: Malachi at index 38 becomes A39, and Matthew at
  // index 39 becomes 40 - 39, so B01.
  const place = isOld ? at + 1 : at + 1 - OLD_TESTAMENT_BOOKS;
  return {
    book_id,
    book_seq: `${isOld ? 'A' : 'B'}${String(place).padStart(2, '0')}`,
    chapters: Array.from({ length }, (_, chapter) => chapter + 1),
    name,
    name_short: name,
    testament: isOld ? 'OT' : 'NT',
  };
});

/**
 * Undefined for an unknown code; upper and lower case have to match.
 */
export const findBook = (code: string) => books.find(({ book_id }) => book_id === code);

/** Book codes, written with blanks or line breaks between them. */
export const codes = (text: string) => text.trim().split(/\s+/);
