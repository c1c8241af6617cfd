/*
 * Checks the helpers that turn the site's HTML and titles into text for the screen. Titles,
 * excerpts and whole contents have tests of their own; the smaller helpers share one table of
 * results and expectations.
 */
import {
  cleanSvg,
  decodeHtmlEntities,
  decodeHtmlSpaceEntities,
  displayUserName,
  encodeEnt,
  fixNBSP,
  fullContent,
  limitCharacterUpto,
  makePlural,
  shortContent,
  stripHTMLTags,
  stripPTagFromBlockQuote,
  stripTrailingSlash,
  titleTrim,
  truncate,
} from './text';

// References that are unknown or stand for no valid character stay as written. A run of blanks and
// line breaks becomes one space, and `null` gives an empty title.
test.each([
  ['Fish &amp; Chips', 'Fish & Chips'],
  ['It&#8217;s &#x201C;new&#x201D;', 'It’s “new”'],
  ['Se&ntilde;or &Eacute;lan &Omega;&sigma; &frac12; &hellip;', 'Señor Élan Ωσ ½ …'],
  ['R&D; &unknown; &#0; &#9999999999;', 'R&D; &unknown; &#0; &#9999999999;'],
  ['Two\r\nlines \n and   more', 'Two lines and more'],
  ['مجموعة &quot;القراء&quot;', 'مجموعة "القراء"'],
  [2026, '2026'],
  [null, ''],
])('%p as a title', (text, title) => {
  expect(titleTrim(text)).toBe(title);
});

// A second pass would turn "&lt;b&gt;", which the writer meant to be read, into a tag.
test('an escaped reference is decoded once', () => {
  expect(encodeEnt('&amp;lt;b&amp;gt;')).toBe('&lt;b&gt;');
});

test('an excerpt ends with a whole word', () => {
  const html = '<p>Everyone who <b>loves</b> gardens</p>\n';
  expect(shortContent(html)).toBe('Everyone who loves gardens');
  // Ten characters end at "Everyone w", and the rest of the word is added. Twelve end just after
  // "who", so nothing is added, and 26 is the whole length, so there are no dots.
  expect(shortContent(html, 10)).toBe('Everyone who...');
  expect(shortContent(html, 12)).toBe('Everyone who...');
  expect(shortContent(html, 26)).toBe('Everyone who loves gardens');
  expect(shortContent(undefined, 10)).toBe('');
});

test('content loses its scripts and its videos take the full width', () => {
  const html =
    ' <p>“Hi”</p><SCRIPT src="a.js">x</SCRIPT ><iframe src="v" width="560" height="315"></iframe><script>left open';
  // The script that is never closed goes up to the end of the text. The height follows from the
  // window's width, so only its form is checked.
  expect(fullContent(html)).toMatch(/^<p>"Hi"<\/p><iframe src="v" width="100%" height="[\d.]+px"><\/iframe>$/);
});

// The calls run while the table is built, so one that throws fails the whole file. `fixNBSP` acts
// only if the last word holds "http". The farmer takes 7 code units after the 4 of "Ann ", so a
// limit of 7 drops the emoji whole and 11 just holds it. `truncate` to 10 keeps 7 beside the dots:
// 4 in front, which is one flag, and 3 behind, "png".
test.each([
  [decodeHtmlEntities('&#128512; &#39;ok&#39; &amp; &#99999999;'), "😀 'ok' &amp; &#99999999;"],
  [decodeHtmlSpaceEntities('a&nbsp;b&nbsp;'), 'ab'],
  [fixNBSP('see https://a.example&nbsp;'), 'see https://a.example '],
  [fixNBSP('see you&nbsp;'), 'see you&nbsp;'],
  [fixNBSP('http://a.example is&nbsp;'), 'http://a.example is&nbsp;'],
  [stripHTMLTags('<a title="a > b" href=\'#\'>go</a> on'), 'go on'],
  [
    stripPTagFromBlockQuote('<blockquote class="x"> <p dir="rtl">so</p> </blockquote>'),
    '<blockquote dir="rtl">so</blockquote>',
  ],
  [stripPTagFromBlockQuote('<blockquote><pre>so</pre></blockquote>'), '<blockquote><pre>so</pre></blockquote>'],
  [displayUserName('ada'), '\u200e@ada'],
  [displayUserName(null), ''],
  [cleanSvg('<path fill="#fff" fill-rule="evenodd" d="M0 0"/>'), '<path fill-rule="evenodd" d="M0 0"/>'],
  [makePlural('Lesson'), 'Lessons'],
  [makePlural('Quizzes'), 'Quizzes'],
  [limitCharacterUpto('gardeners', 6, true), 'garden...'],
  [limitCharacterUpto('garden', 6, true), 'garden'],
  [limitCharacterUpto('Ann 👩🏽‍🌾 grows', 7, true), 'Ann ...'],
  [limitCharacterUpto('Ann 👩🏽‍🌾 grows', 11), 'Ann 👩🏽‍🌾'],
  [truncate('🇵🇱🇵🇱🇵🇱.png', 10), '🇵🇱...png'],
  [stripTrailingSlash('https://a.example//'), 'https://a.example/'],
])('%j', (made, expected) => expect(made).toBe(expected));
