/*
 * Checks how a site's HTML and styles are fitted to the phone.
 */
import { elementDomTempering, filterContentCss, wrapHtmlWeb } from './html';

test('embedded videos keep their shape in the width of the text', () => {
  const frame = { name: 'iframe', attribs: { width: '560', style: 'color:red; position: absolute; top:0' } };
  elementDomTempering(320)(frame);
  expect(frame.attribs).toEqual({ width: '320', height: '180', style: 'color:red; top:0' });
});

// Of rules with equal weight the later one wins, so the site's has to follow.
test('a site’s own styles come after those of the page', () => {
  expect(wrapHtmlWeb('p { color: red; }', '<p>Hi</p>')).toMatch(/width: 100%[^]*p { color: red; }.*<p>Hi<\/p>/);
});

// A value is cut only if a blank stands before its last semicolon. In an attribute the cut ends at
// the quote, taking the colour along but not the text.
test.each([
  ['margin: 0 auto;\nmargin:0;\ndisplay:null', 'margin: 0\nmargin:0;\ndisplay: none'],
  ['<p style="margin: 0 auto; color: red;">Sow now; reap later</p>', '<p style="margin: 0">Sow now; reap later</p>'],
])('%j is cut down to what the renderer takes', (css, plain) => expect(filterContentCss(css)).toBe(plain));
