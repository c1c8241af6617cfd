import { encodeEnt, fullContent, shortContent, titleTrim } from './text';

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

test('an escaped reference is decoded once', () => {
  expect(encodeEnt('&amp;lt;b&amp;gt;')).toBe('&lt;b&gt;');
});

test('an excerpt ends with a whole word', () => {
  const html = '<p>Everyone who <b>loves</b> gardens</p>\n';
  expect(shortContent(html)).toBe('Everyone who loves gardens');
  expect(shortContent(html, 10)).toBe('Everyone who...');
  expect(shortContent(html, 12)).toBe('Everyone who...');
  expect(shortContent(html, 26)).toBe('Everyone who loves gardens');
  expect(shortContent(undefined, 10)).toBe('');
});

test('content loses its scripts and its videos take the full width', () => {
  const html =
    ' <p>“Hi”</p><SCRIPT src="a.js">x</SCRIPT ><iframe src="v" width="560" height="315"></iframe><script>left open';
  expect(fullContent(html)).toMatch(/^<p>"Hi"<\/p><iframe src="v" width="100%" height="[\d.]+px"><\/iframe>$/);
});
