/*
 * Tells which groups a book belongs to in a given order, each with its colour, for the chips under
 * its name. The memberships are written as strings of book codes per order, and a lookup goes from
 * the book's name to its code and then through the groups of that order.
 */
import type { BookOrder } from './orders';
import { books, codes } from './table';

/**
 * One colour per name, whatever the order: "History" looks the same in both orders that use it,
 * though its members differ.
 */
const groupColors = {
  Pentateuch: '#93CCEF',
  History: '#4B469D',
  'Major Prophets': '#C61024',
  'Minor Prophets': '#EF7B43',
  Wisdom: '#9E0127',
  Gospels: '#ABDDA4',
  Epistles: '#66C2A5',
  Apocalypse: '#339979',
  Torah: '#93CCEF',
  Prophets: '#C61024',
  Writings: '#FDAE61',
  '1 Beginning': '#93CCEF',
  '2 Fathers': '#3288BD',
  '3 Nation': '#4B469D',
  '4 Kingdom': '#9E0127',
  '5 Division': '#C61024',
  '6 Exile': '#EF7B43',
  '7 Remnant': '#FDAE61',
  '8 Messiah': '#ABDDA4',
  '9 Church': '#66C2A5',
  '10 Last Things': '#339979',
};
type GroupName = keyof typeof groupColors;

/**
 * Shared by all three orders; in Chronological it follows ACT within one group.
 */
const epistles = 'JAS 1PE 2PE 1JN 2JN 3JN JUD ROM 1CO 2CO GAL EPH PHP COL 1TH 2TH 1TI 2TI TIT PHM HEB';

/**
 * Groups may overlap, and the chips follow the order written here. In Chronological, JER is in
 * both "5 Division" and "6 Exile", and 2CH is in three groups.
 */
const groupSets: Record<BookOrder, [name: GroupName, books: string][]> = {
  Traditional: [
    ['Pentateuch', 'GEN EXO LEV NUM DEU'],
    ['History', 'JOS JDG 1SA 2SA 1KI 2KI RUT EST EZR NEH 1CH 2CH ACT'],
    ['Major Prophets', 'ISA JER EZK HOS LAM DAN'],
    ['Minor Prophets', 'JOL AMO OBA JON MIC NAM HAB ZEP HAG ZEC MAL'],
    ['Wisdom', 'PSA JOB PRO SNG ECC'],
    ['Gospels', 'MAT MRK LUK JHN'],
    ['Epistles', epistles],
    ['Apocalypse', 'REV'],
  ],
  Historical: [
    ['Torah', 'GEN EXO LEV NUM DEU'],
    ['Prophets', 'JOS JDG 1SA 2SA 1KI 2KI ISA JER EZK HOS JOL AMO OBA JON MIC NAM HAB ZEP HAG ZEC MAL'],
    ['Writings', 'PSA JOB PRO RUT SNG ECC LAM EST DAN EZR NEH 1CH 2CH'],
    ['Gospels', 'MAT MRK LUK JHN'],
    ['History', 'ACT'],
    ['Epistles', epistles],
    ['Apocalypse', 'REV'],
  ],
  Chronological: [
    ['1 Beginning', 'GEN'],
    ['2 Fathers', 'GEN JOB'],
    ['3 Nation', 'EXO LEV NUM DEU JOS JDG 1SA 2SA RUT'],
    ['4 Kingdom', '1KI 1CH 2CH PSA PRO SNG ECC'],
    ['5 Division', '1KI 2KI ISA JER HOS JOL AMO OBA JON MIC NAM HAB ZEP 2CH'],
    ['6 Exile', 'JER EZK LAM DAN 2CH'],
    ['7 Remnant', 'HAG ZEC MAL EST EZR NEH'],
    ['8 Messiah', 'MAT MRK LUK JHN'],
    ['9 Church', `ACT ${epistles}`],
    ['10 Last Things', 'REV'],
  ],
};

/** Groups know a book by its name: one that the service names differently is in none. */
export function groupsOf(bookName: string, order: BookOrder) {
  const book = books.find(({ name }) => name === bookName);
  // Whole codes are compared, so JHN doesn't match 1JN. Without a book each group is filtered out
  // and the result is empty.
  return groupSets[order]
    .filter(([, members]) => book && codes(members).includes(book.book_id))
    .map(([name]) => ({ name, color: groupColors[name] }));
}
