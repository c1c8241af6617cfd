/*
 * Checks that `WordTracker` finds the edited word from successive texts alone, and puts another
 * word in its place.
 */
import { WordTracker } from './WordTracker';

/**
 * Each text goes through the same tracker, because a change is judged against the text before it.
 * Only the last result counts.
 */
const lastChange = (texts: string[]) => {
  const tracker = new WordTracker();
  return texts.map((text) => tracker.onTextChange(text).change).at(-1);
};

test.each([
  ['the first character', ['<p>@</p>'], '@'],
  ['a word after a space', ['<p>Hi </p>', '<p>Hi @</p>', '<p>Hi @m</p>'], '@m'],
  ['the space after a word', ['<p>@ma</p>', '<p>@ma&nbsp;</p>'], ' '],
  ['a word between two others', ['<p>a b</p>', '<p>a  b</p>', '<p>a @ b</p>'], '@'],
  ['a word in an earlier paragraph', ['<p>a</p><p>b</p>', '<p>@a</p><p>b</p>'], '@a'],
  ['a word in bold, with its tags', ['<p><strong>@m</strong></p>'], '<strong>@m</strong>'],
])('the edited word can be %s', (_name, texts, word) => expect(lastChange(texts)).toBe(word));

// `NaN` starts at the last token, here "b". `replaceWord` leaves the tracker's text alone, so "@
// b" is compared with "a b" and moves the position to 0.
test('only the last word is followed by a space when it is replaced', () => {
  const tracker = new WordTracker({ text: 'a b', currentWord: NaN, plainText: true });
  expect(tracker.replaceWord('@mara')).toBe('a @mara ');
  tracker.onTextChange('@ b');
  expect(tracker.replaceWord('@mara')).toBe('@mara b');
  expect(new WordTracker({ text: '@m' }).replaceWord('@mara')).toBe('@mara&nbsp;');
});
