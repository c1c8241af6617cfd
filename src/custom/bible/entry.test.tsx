/*
 * Tests how the Bible part joins the app: reference links, the requests and fileset names of its
 * service, the tab filter and the start. The link and service functions are called directly
 * against fakes, while the last test starts the whole app and looks at its tabs.
 */
import { screen } from '@testing-library/react-native';
import { getExternalCodeSetup } from '@/hooks';
import { TrackPlayer } from '@/kit';
import { legacyEntries } from '@/platform/storage/index.fake';
import { shownAlert } from '@/platform/testing';
import { referenceLinkFilter } from './referenceLinks';
import { fetchChapter, fetchChapterCount, filesetOf } from './service';
import { bibleTabRoutesFilter } from './tabs/bibleTabRoutesFilter';
import { INFORMATION, press, setUpBible, TEXT } from './testing';

const { app, start } = setUpBible();

describe('a reference link', () => {
  // Returns what the filter gave back together with the params of the first navigation, which are
  // undefined if it never navigated.
  const follow = (query: string, action = 'inapp') => {
    const navigate = jest.fn();
    const result = referenceLinkFilter(false, { action, url: `https://site.example/bible/${query}` }, { navigate });
    return { result, params: navigate.mock.calls[0]?.[1] };
  };
  const john = { book: 'John', chapter: '3', BookId: 'JHN', verse_number: 16 };
  // Expected for a single verse: empty range ends and a highlight of 60 seconds. The link's
  // version is not among these params, unlike those of a range.
  const oneVerse = {
    ...john,
    highlightVerseFrom: '',
    highlightVerseTo: '',
    verseInRange: false,
    verseHighlightDuration: 60_000,
  };
  const range = { ...john, highlightVerseFrom: 16, highlightVerseTo: 18, verseInRange: true, version: 'KJV' };

  // The cases vary one thing each: an `f` of 5 gives 5000 ms, an added `g` gives 1000, "%20" is
  // decoded, and the malformed "100%" is kept as written.
  test.each([
    ['?a=3&b=John&c=JHN&d=16&e=KJV&f=', oneVerse],
    ['?a=3&b=John&c=JHN&d=16-18&e=KJV&f=5', { ...range, verseHighlightDuration: 5000 }],
    ['?a=3&b=John&c=JHN&d=16&e=KJV&f=&g=9', { ...oneVerse, verseHighlightDuration: 1000 }],
    ['?a=3&b=1%20John&c=JHN&d=16&e=KJV', { ...oneVerse, book: '1 John' }],
    ['?a=3&b=100%&c=JHN&d=16&e=KJV', { ...oneVerse, book: '100%' }],
  ])('%s opens the reader', (query, params) => {
    // Starts from another version to show that following a link sets the stored one to ESV, even
    // where the link names KJV.
    legacyEntries.set('customBibleVersion', 'WEB');
    expect(follow(query)).toEqual({ result: true, params });
    expect(legacyEntries.get('customBibleVersion')).toBe('ESV');
  });

  test.each([
    ['', 'inapp', undefined, undefined],
    ['?a=1&b=2', 'inapp', undefined, 'Invalid Reference Link'],
    ['?a=1&b=2&c=3&d=4', 'inapp', undefined, undefined],
    ['?year=2026&month=5&view=list&tag=seeds&lang=en', 'inapp', undefined, undefined],
    ['?a=1', 'open_page', false, undefined],
  ])('"%s" of the action %s is left to others', (query, action, result, message) => {
    // `toEqual` ignores undefined properties, so this passes only if there were no params, which
    // means no navigation. Of these queries only the one with just `a` and `b` raises an alert.
    expect(follow(query, action)).toEqual({ result });
    expect(shownAlert()?.message).toBe(message);
  });

  test('cannot steer a request to another address of the service', async () => {
    await fetchChapter('KJV/../x', '..', 3);
    await fetchChapterCount('ESV', 'JHN&key=1');
    // Slashes in the version are encoded and stay within one path segment. Encoding leaves dots as
    // they are, so a book of ".." is replaced by "-".
    expect(app.site.sent(TEXT).map(({ path }) => path)).toEqual(['/api/bibles/filesets/ENGKJV%2F..%2Fx/-/3']);
    // The ampersand remains part of the value and doesn't start a second parameter.
    expect(app.site.sent(INFORMATION)[0]!.query.book_id).toBe('JHN&key=1');
  });
});

test('filesets are named after their version, and an unknown version is heard as ESV', () => {
  const named = ['NASB', 'NLT', 'XYZ'].flatMap((version) => [filesetOf(version), filesetOf(version, 'N2DA')]);
  // NASB loses its last letter in both forms. XYZ keeps its own name for the text, and falls back
  // to ESV only with the suffix.
  expect(named).toEqual(['ENGNAS', 'ENGNASN2DA', 'ENGNLT', 'ENGNLTN2DA', 'ENGXYZ', 'ENGESVN2DA']);
});

test('tabs that are no app pages are left alone', () => {
  const tabs = { HomeTabRoute0: { screen: {} }, ForumsScreenTabRoute1: { screen: {} } };
  expect(bibleTabRoutesFilter(tabs)).toEqual(tabs);
});

test('the second tab shows the books under the own bar, although the player could not be set up', async () => {
  // Rejected once, so the start has to go on without a player and still register its screens.
  jest.spyOn(TrackPlayer, 'setupPlayer').mockRejectedValueOnce(new Error('No audio session'));
  await start();
  const { newNavigationRoutes } = getExternalCodeSetup().navigationApi;
  expect(newNavigationRoutes.map(({ id }) => id)).toEqual([
    'customScreen',
    'infinitescroll',
    'verses',
    'searchResults',
  ]);

  // The site's active tint is the colour of the bar itself.
  const homeIcon = () => screen.getByRole('tab', { name: 'Readings' }).queryAll(({ type }) => type === 'Text')[0];
  // The icon is looked up again for each check, because the press renders the tabs anew. It is
  // white while its own tab is active and black once the Bible tab is.
  expect(homeIcon()).toHaveStyle({ color: '#ffffff' });
  await press('Bible', 'tab');
  await screen.findByText('Old Testament');
  expect(screen.getByRole('tab', { name: 'Bible' })).toBeSelected();
  expect(homeIcon()).toHaveStyle({ color: '#000000' });
});
