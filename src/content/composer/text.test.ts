import { connectEditor } from '../editor/connection';
import { filterInitialHtmlForRichText } from '../editor/html';
import type { Request } from '../editor/protocol';
import { convertToPlatformMedia, convertToPlatfromDocument, returnHrefUrl } from './attachments/stored';
import { findLink } from './preview/findLink';
import { addMention, formatTextForDisplay, formatTextToPost, isBlank } from './text';

// The last row ends in `>` but has no tag, so the position of its first `<` is -1 and the text
// isn't wrapped in a paragraph. In the row with `audio` that position is 0, so there is no leading
// text to wrap either.
test.each([
  ['Hello<div>world</div>', '<p>Hello</p><p>world</p>'],
  ['<div><br></div><p><br></p>', '<p></p><p></p>'],
  ['<a class="bp-suggestions-mention">@mara</a> <b>look</b>', '@mara look'],
  ['<audio src="a"></audio><div>Hi</div>', '<audio src="a"></audio><p>Hi</p>'],
  ['no tags', 'no tags'],
  ['this >', 'this >'],
])('%s is posted as %s', (html, posted) => expect(formatTextToPost(html)).toBe(posted));

test('a post that is opened for editing keeps its paragraphs and the lines of its code', () => {
  // The line feeds between the blocks vanish, while the one in `pre` stays, because code is split
  // off as a whole before line feeds are handled.
  const shown = formatTextForDisplay('<p>Hi</p>\n<p></p>\n<pre class="x">a\n  b</pre>\n');
  expect(shown).toBe('<div>Hi</div><div><br></div><pre class="x">a\n  b</pre>');
  expect(formatTextToPost(shown)).toBe('<p>Hi</p><p></p><pre class="x">a\n  b</pre>');
});

test('a post that was typed without tags keeps its lines', () => {
  expect(formatTextForDisplay('Bring: \r\ncake\n\nand tea')).toBe('Bring: <br>cake<br><br>and tea');
  // Links and bold text stand within a line, so the line feeds beside them count as lines.
  expect(formatTextForDisplay('See <a href="x">x</a>\n<b>bold</b>\n\n<a>@mara</a> \nbye')).toBe(
    'See <a href="x">x</a><br><b>bold</b><br><br><a>@mara</a> <br>bye',
  );
  // `<br />` isn't among the tags within a line, so the feed after it is dropped and doesn't make
  // a second break. The two feeds before the paragraph go for the same reason.
  expect(formatTextForDisplay('@mara\n\n<p>Hi<br />\nyou</p>\n')).toBe('@mara<div>Hi<br />you</div>');
});

test('what the editor passes through is left as it is on both ways', () => {
  // The `div`, the `p` and the line feed inside would all be changed if they stood outside the
  // table.
  const table = '<table class="x">\n<tr><td><div>a\nb</div><p></p></td></tr></table>';
  const figures = '<figure><figure><div class="y"></div></figure><blockquote><p>c</p></blockquote></figure>';
  const shown = formatTextForDisplay(`<p>Hi</p>\n${table}${figures}<p>you</p>`);
  expect(shown).toBe(`<div>Hi</div>${table}${figures}<div>you</div>`);
  expect(filterInitialHtmlForRichText(shown)).toBe(shown);
  expect(formatTextToPost(shown)).toBe(`<p>Hi</p>${table}${figures}<p>you</p>`);
  // A `div` with attributes keeps its name, and its closing tag must keep it too, or the pair
  // would no longer match.
  const film = '<div class="film"><iframe src="a"></iframe></div>';
  expect(formatTextToPost(`<div>Hi</div>${film}<div>you</div>`)).toBe(`<p>Hi</p>${film}<p>you</p>`);
});

test('empty lines of either kind of block are no content', () => {
  // White space goes first, so `<p> &nbsp;</p>` becomes an empty paragraph and is then removed
  // like the others.
  expect(['', '<div><br></div>', '<p> &nbsp;</p><p><br></p>'].map(isBlank)).toEqual([true, true, true]);
  expect(isBlank('<p>.</p>')).toBe(false);
});

test('a stored preview gives its first link, and stored attachments the composer’s records', () => {
  expect(returnHrefUrl('<a href="a">x</a><a href="b">', 'c')).toBe('a');
  // The second argument is the fallback for HTML without a link; with neither the result is
  // undefined.
  expect([returnHrefUrl('<p></p>', 'c'), returnHrefUrl(null)]).toEqual(['c', undefined]);
  const stored = [{ attachment_id: 4, attachment_data: { full: 'f', thumb: 't' } }, { attachment_id: 5 }];
  // The second record has no `attachment_data`. `toEqual` passes over undefined properties, so it
  // may come back with such keys.
  expect(convertToPlatformMedia(stored)).toEqual([{ upload_id: 4, upload: 'f', upload_thumb: 't' }, { upload_id: 5 }]);
  expect(convertToPlatfromDocument(stored)).toEqual([{ id: 4, name: 'f', uri: 't' }, { id: 5 }]);
});

test('a mention replaces what was typed and leaves the cursor behind a space', async () => {
  const connection = connectEditor('');
  const sent: Request[] = [];
  // Reports the cursor at 10 whatever is asked, which is all that `addMention` needs to know.
  const page = {
    takeFocus() {},
    send(request: Request) {
      sent.push(request);
      if (request.key) connection.receive({ type: 'answer', key: request.key, value: { index: 10, length: 0 } }, page);
    },
  };
  connection.receive({ type: 'ready' }, page);
  await addMention({ current: connection.handle }, 'mara', 3);
  // With the cursor at 10 and 3 typed characters the mention starts at 7. It takes up one place,
  // so the space goes to 8 and the cursor to 9. Earlier requests, such as the question for the
  // selection, are cut off by the slice.
  expect(sent.slice(-4).map(({ command, args }) => [command, ...args])).toEqual([
    ['deleteText', 7, 3],
    ['insertEmbed', 7, 'mention', { value: 'mara', denotationChar: '@' }],
    ['insertText', 8, ' '],
    ['setSelection', 9, 0],
  ]);
});

test.each([
  ['<p>See https://a.org/x?b=1&amp;c=2.</p>', 'https://a.org/x?b=1&c=2'],
  ['<p>https://a.org/x&nbsp;</p>', 'https://a.org/x'],
  ['<p>(at www.a.org)</p>', 'www.a.org'],
  ['<p>a.org/wiki/Pea_(plant_(green))!</p>', 'a.org/wiki/Pea_(plant_(green))'],
  ['<p><a href="http://a.org/x">here</a></p>', 'http://a.org/x'],
  ['<p>https://site.org/members/mara/ and https://a.org/members/x</p>', 'https://a.org/members/x'],
  ['<p>https://site.org/members/mara/</p>', undefined],
  ['<p>Note: a.org is nice, www.</p>', undefined],
])('the link of %s is %s', (html, link) => expect(findLink(html, 'https://site.org')).toBe(link));
