/*
 * Checks that the table of groups covers the books, then runs the search screen against a fake
 * site. The pause between groups is cut to nothing, so the five follow each other without a wait.
 * One test holds back two groups to see the others come first, and one drops a request to see the
 * failure and the retry.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { legacyEntries } from '@/platform/storage/index.fake';
import { books, codes } from '../books/table';
import { setUpBible } from '../testing';
import { bookGroups } from './bookGroups';

const SEARCH = 'GET /api/search';
const { app, open } = setUpBible();

/** Lets the pauses between the groups pass at once. */
beforeEach(() => {
  // Kept from before the spy, as the mock would otherwise call itself.
  const wait = setTimeout;
  jest.spyOn(globalThis, 'setTimeout').mockImplementation((work, delay) => wait(work, delay === 2000 ? 0 : delay));
});
afterEach(() => jest.mocked(setTimeout).mockRestore());

test('the groups ask for just the books that they show, and together for all', () => {
  // Order counts here, while the next check compares sorted copies, as asked has an order of its
  // own.
  expect(bookGroups.flatMap(({ shown }) => codes(shown))).toEqual(books.map(({ book_id }) => book_id));
  for (const { shown, asked } of bookGroups) expect(codes(asked).toSorted()).toEqual(codes(shown).toSorted());
});

test('each group shows as it answers, with two verses a book and a way to all of them', async () => {
  // JHN is in the fourth group and REV in the last, so the first three can answer.
  const held = app.site.hold(({ query }) => /JHN|REV/.test(query.books));
  await open('searchResults', { Word: 'quince' });
  await screen.findByText('Psalms');
  expect(screen.getAllByText(/^\d+:\d+$/).map(({ children }) => children[0])).toEqual(['23:2', '65:9']);
  expect(screen.queryByText(/^The search is complete/)).toBeNull();
  await held.release();
  await screen.findByText('3:16');
  await screen.findByText('The search is complete. All results are shown above.');
  expect(screen.getAllByRole('heading', { name: /^(Psalms|John)$/ })).toHaveLength(
    screen.getAllByText('See More').length,
  );
});

test('a search that has failed in part says so, and a text that is found nowhere after another try', async () => {
  legacyEntries.set('customBibleVersion', 'NASB');
  app.site.fail(SEARCH, 'dropped connection', 1);
  await open('searchResults', { Word: 'salt & vinegar' });
  await screen.findByText('Parts of the Bible could not be searched.');
  // The five requests counted below are then those of the retry alone.
  app.site.requests.length = 0;
  await fireEvent.press(screen.getByRole('button', { name: 'Retry' }));
  await screen.findByText('Data Not Found in selected bible version NASB');
  await waitFor(() => expect(app.site.sent(SEARCH)).toHaveLength(5));
  // The ampersand has to arrive as part of the text, not as the start of another parameter.
  expect(app.site.sent(SEARCH)[0]!.query).toMatchObject({ fileset_id: 'ENGNAS', query: 'salt & vinegar' });
});
