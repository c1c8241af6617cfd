/*
 * Checks what the address and number patterns accept, then feeds very long junk to text readers
 * from several parts of the app. The readers share one table, in which each takes a single text,
 * so that one test can time them all. It is the time that counts there: what a reader returns is
 * ignored, but one that throws fails.
 */
import { stripActivityTags } from '@/ui/actionSheet/actions';
import { formatTextForDisplay, formatTextToPost, isBlank } from '@/content/composer/text';
import { findLink } from '@/content/composer/preview/findLink';
import { sanitizeHtml, truncateHtml } from '@/content/html/sanitize';
import { findAddresses } from '@/navigation/links/lookAhead';
import { getErrorMessage } from '@/store/effects/errors';
import { gradientIn } from '@/ui/widgets/GradientView';
import { cleanHtmlWhitespace, filterContentCss } from './html';
import { isEmailValid, numberRegex, urlRegex } from './patterns';
import * as text from './text';
import { getVideoInfo } from './videoInfo';

// A plain name can't hold a dot, so each dot needs a name on both sides and "ada..l" fails. The
// domain needs a dot with two letters or more after it, or four numbers in brackets. The pattern
// spans the whole text, which rules out a list of two.
test.each([
  ['ada@site.example', true],
  ['Ada.Love-Lace@mail.Site.Example', true],
  ['"ada lovelace"@[10.0.0.1]', true],
  ['ada..l@site.example', false],
  ['ada@site', false],
  ['ada@site.example, bob@site.example', false],
])('%s is an e-mail address: %s', (address, valid) => expect(isEmailValid(address)).toBe(valid));

test.each([
  ['see https://ada@a.example:80/b-c?d=e&f=g#h!', 'https://ada@a.example'],
  ['see www.a.example/b.', 'www.a.example/b.'],
  ['see a.example', undefined],
])('the web address in %j', (sentence, address) => expect(urlRegex.exec(sentence)?.[0]).toBe(address));

test('numbers are digits only', () =>
  expect(['12', '1.2', '', '-1'].map((n) => numberRegex.test(n))).toEqual([true, false, false, false]));

/**
 * Readers that need a second argument or another shape of input are wrapped, the rest stand as
 * they are.
 */
const readers: Record<string, (written: string) => unknown> = {
  shortContent: text.shortContent,
  plainTitle: text.plainTitle,
  fullContent: text.fullContent,
  fixNBSP: text.fixNBSP,
  stripPTagFromBlockQuote: text.stripPTagFromBlockQuote,
  decodeHtmlEntities: text.decodeHtmlEntities,
  cleanHtmlWhitespace,
  filterContentCss,
  getVideoInfo,
  urlRegex: (written) => urlRegex.exec(written),
  sanitizeHtml,
  truncateHtml: (written) => truncateHtml(written, 300),
  formatTextForDisplay,
  // The junk follows an opened tag here, so the reader starts inside a tag that may never be
  // closed.
  formatTextToPost: (written) => formatTextToPost(`<a${written}`),
  isBlank,
  findLink: (written) => findLink(written, 'https://site.example'),
  findAddresses,
  stripActivityTags,
  getErrorMessage: (message) => getErrorMessage({ message }),
  gradientIn,
};
/**
 * Mostly beginnings of what the patterns look for, so that each repetition offers a new place to
 * start a match that then fails.
 */
const junk = [
  '<',
  '\n',
  ' ',
  '&',
  '"',
  ':',
  '<p',
  '<p>',
  '<a ',
  '<a href="http:',
  '<b>',
  '<a-',
  '<pre>',
  '<script>',
  '</script ',
  '<iframe ',
  '<blockquote ',
  'http',
  '(',
  'margin: ',
  'youtube.com/watch?',
  'linear-gradient(',
];

// A pattern that starts anew at each character would take minutes over this.
test.each(Object.entries(readers))('%s reads long junk in no time', (_name, read) => {
  for (const unit of junk) {
    // For a unit of one character, a scan to the end from each place would take 400,000² / 2, or
    // 80 billion steps. `repeat` rounds down: "<p>" comes 133,333 times.
    const start = performance.now();
    read(`${unit.repeat(400_000 / unit.length)}.`);
    // The unit stands on both sides so that a failure names the junk that was slow.
    expect([unit, performance.now() - start < 10_000]).toEqual([unit, true]);
  }
});
