/*
 * Checks the book tables by themselves and then the screen in the running app, with a fake service
 * that fails, answers or holds back its list. What the screen stores is read from the fake
 * storage, and what it requests from the fake site's log.
 */
import { screen } from '@testing-library/react-native';
import { legacyEntries } from '@/platform/storage/index.fake';
import { expectChapters, press, setUpBible, TEXT } from '../testing';
import { groupsOf } from './groups';
import { bookOrders, withHeadings } from './orders';
import { books } from './table';

const LIST = 'GET /api/bibles/:fileset';
const { app, open } = setUpBible();

test.each(['Traditional', 'Historical', 'Chronological'] as const)(
  'the %s order has every book, and each in a group',
  (order) => {
    // 66 books and two headings make 68 rows. In each order the 39 older books come first, so the
    // second heading lands at index 40. The chapter total would show a code that was left out or
    // misspelt, because such codes are dropped silently.
    const rows = withHeadings(bookOrders[order].books);
    expect(bookOrders[order].books.flatMap(({ chapters }) => chapters)).toHaveLength(1189);
    expect([rows.length, rows[0]!.name, rows[40]!.name]).toEqual([68, 'Old Testament', 'New Testament']);
    expect(books.filter(({ name }) => !groupsOf(name, order).length)).toEqual([]);
  },
);

test('without the service the books still show, and a chapter opens in the chosen version', async () => {
  // The page fails to parse as a list, so the screen has to work from its built-in table.
  app.site.fail(LIST, 'HTML page');
  await open('customScreen', undefined);
  await press('ESV');
  await press(/^NASB/, 'radio');
  await press('John');
  await press('John 3');
  await expectChapters(3);
  // Numbers come back as strings. The 44 is John's row, counted from 0 with both headings.
  expect(Object.fromEntries(legacyEntries)).toMatchObject({
    customBibleVersion: 'NASB',
    chapter: '3',
    book: 'John',
    BookId: 'JHN',
    bookVersion: 'NASB',
    chapterIndex: '44',
  });
  const [{ path, headers }] = app.site.sent(TEXT) as [(typeof app.site.requests)[number]];
  expect(path).toBe('/api/bibles/filesets/ENGNAS/JHN/3');
  expect(Object.keys(headers).toSorted()).toEqual(['connection', 'host']);
});

test('a list that the service sends late does not replace the order that was picked', async () => {
  // The changed name tells the two sources apart: "First Moses" can only come from the service,
  // "Genesis" only from the table.
  app.site.fail(LIST, { body: { data: { books: [{ ...books[0], name: 'First Moses' }, null] } } });
  const held = app.site.hold(LIST);
  await open('customScreen', undefined);
  await press('Traditional');
  await press('Historical', 'radio');
  // The order is switched while the answer is held, so the list arrives under Historical and must
  // show only after the return to Traditional.
  await held.arrived;
  await held.release();
  expect(await screen.findByText('Genesis')).toBeTruthy();
  await press('Historical');
  await press('Traditional', 'radio');
  expect(await screen.findByText('First Moses')).toBeTruthy();
});
