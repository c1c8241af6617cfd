import { isIos } from '@/platform/os';
import {
  documentFilename,
  extensionsList,
  FILE_TYPE_WHITELIST_ANDROID,
  FILE_TYPE_WHITELIST_IOS,
  getFilePath,
  getUrlFileFormat,
  imageToFile,
  isInExtensionList,
  isSvgUrl,
} from './fileTypes';
import { elementDomTempering, filterContentCss, wrapHtmlWeb } from '@/lib/html';
import { isEmailValid, numberRegex, urlRegex } from '@/lib/patterns';
import * as text from '@/lib/text';
import { getUrlPathName, isSameSite } from '@/lib/urls';

test.each([
  [text.decodeHtmlEntities('&#128512; &#39;ok&#39; &amp; &#99999999;'), "😀 'ok' &amp; &#99999999;"],
  [text.decodeHtmlSpaceEntities('a&nbsp;b&nbsp;'), 'ab'],
  [text.fixNBSP('see https://a.example&nbsp;'), 'see https://a.example '],
  [text.fixNBSP('see you&nbsp;'), 'see you&nbsp;'],
  [text.fixNBSP('http://a.example is&nbsp;'), 'http://a.example is&nbsp;'],
  [text.stripHTMLTags('<a title="a > b" href=\'#\'>go</a> on'), 'go on'],
  [
    text.stripPTagFromBlockQuote('<blockquote class="x"> <p dir="rtl">so</p> </blockquote>'),
    '<blockquote dir="rtl">so</blockquote>',
  ],
  [text.stripPTagFromBlockQuote('<blockquote><pre>so</pre></blockquote>'), '<blockquote><pre>so</pre></blockquote>'],
  [text.displayUserName('ada'), '\u200e@ada'],
  [text.displayUserName(null), ''],
  [text.cleanSvg('<path fill="#fff" fill-rule="evenodd" d="M0 0"/>'), '<path fill-rule="evenodd" d="M0 0"/>'],
  [text.makePlural('Lesson'), 'Lessons'],
  [text.makePlural('Quizzes'), 'Quizzes'],
  [text.limitCharacterUpto('gardeners', 6, true), 'garden...'],
  [text.limitCharacterUpto('garden', 6, true), 'garden'],
  [text.stripTrailingSlash('https://a.example//'), 'https://a.example/'],
  [filterContentCss('margin: 0 auto;\nmargin:0;\ndisplay:null'), 'margin: 0\nmargin:0;\ndisplay: none'],
])('%j', (made, expected) => expect(made).toBe(expected));

test('embedded videos keep their shape in the width of the text', () => {
  const frame = { name: 'iframe', attribs: { width: '560', style: 'color:red; position: absolute; top:0' } };
  elementDomTempering(320)(frame);
  expect(frame.attribs).toEqual({ width: '320', height: '180', style: 'color:red; top:0' });
});

test('a site’s own styles come after those of the page', () => {
  expect(wrapHtmlWeb('p { color: red; }', '<p>Hi</p>')).toMatch(/width: 100%[^]*p { color: red; }.*<p>Hi<\/p>/);
});

test.each([
  ['https://site.example:8080/a', 'https://SITE.example/b', true],
  ['https://site.example/a', 'https://site.example.evil.example/a', false],
  ['https://site.example/a', 'https://site.example@evil.example/a', false],
  ['no address', 'no address', false],
])('%s and %s are on one site: %s', (one, other, same) => expect(isSameSite(one, other)).toBe(same));

test.each([
  ['https://site.example/files/Report.PDF?x=1.txt#top', '/files/Report.PDF'],
  ['https://site.example', ''],
  ['file:///data/a.png', '/data/a.png'],
])('the path of %s', (url, path) => {
  expect(getUrlPathName(url)).toBe(path);
  expect(getUrlPathName(url, true)).toBe(path.slice(1));
});

test('files are known by what their names end in', () => {
  expect(getUrlFileFormat('https://site.example/files/Report.PDF')).toEqual({
    filename: 'Report.PDF',
    extension: 'pdf',
  });
  expect(getUrlFileFormat('https://site.example')).toBeUndefined();
  expect(isInExtensionList('https://site.example/pdf')).toBe(false);
  expect(isSvgUrl('https://site.example/a.SVG?v=2')).toBe(true);
  expect(documentFilename('https://site.example/a.exe')).toBeUndefined();
  expect(imageToFile({ path: 'file:///p/a.jpg', size: 1, mime: 'image/jpeg' })).toMatchObject({ name: 'a.jpg' });
  expect(getFilePath('/old/place/a.jpg').startsWith('/old/place')).toBe(!isIos);
  expect(
    [extensionsList, FILE_TYPE_WHITELIST_IOS, FILE_TYPE_WHITELIST_ANDROID].map((list) => new Set(list).size),
  ).toEqual([64, 45, 34]);
});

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
