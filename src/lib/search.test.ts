/*
 * Checks that a search ignores case, accents and the kind of apostrophe, whichever side has them.
 */
import { holdsText } from './search';

// "İ" becomes "i" with a combining dot, which goes with the other accents; "ı", "Ł" and "ß" don't
// come apart and need the table of plain letters.
test.each([
  ['Théo Martin', 'Theo'],
  ['Yılmaz', 'Yilmaz'],
  ['YILMAZ', 'yılmaz'],
  ['İzmir', 'izmir'],
  ['Łukasz', 'lu'],
  ['Strasse 4', 'straße'],
  ["The women's garden", 'women’s'],
  ['The women’s garden', "women's"],
  ['山田さん', '山'],
  ['Нойа', 'ной'],
])('%s is found by "%s"', (text, search) => expect(holdsText(text, search)).toBe(true));

test('what isn’t there isn’t found', () => {
  // A missing text counts as empty, and an empty search is found in any text.
  expect([holdsText('Anna', 'Annette'), holdsText(undefined, 'a'), holdsText('Anna', '')]).toEqual([
    false,
    false,
    true,
  ]);
});
