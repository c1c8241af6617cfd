import { heightOf16By9 } from './videoSize';

/** For `margin:` and the rest of its line, or of the attribute that it stands in. */
const plainSpacing = (property: string) => (line: string) => {
  const end = line.lastIndexOf(';');
  return end > 0 && line.lastIndexOf(' ', end) > 0 ? `${property}: 0${line.slice(end + 1)}` : line;
};

/** What the phone's renderer can't do of a site's own styles is made plain. */
export const filterContentCss = (css: string): string =>
  css
    .replace(/margin:[^"<>\r\n]*/g, plainSpacing('margin'))
    .replace(/padding:[^"<>\r\n]*/g, plainSpacing('padding'))
    .replace(/display:\s*null/g, 'display: none')
    .replace(/display:\s*block/g, 'display: flex');

interface HtmlElement {
  name: string;
  attribs: Record<string, string>;
}

/** Gives an embedded frame its place in the text, and a size. */
export const iframeDomTempering = ({ attribs }: HtmlElement, width: number, height: number): void => {
  attribs.width = String(width);
  attribs.height = String(height);
  if (attribs.style) attribs.style = attribs.style.replace(/position:\s*absolute\s*;?\s*/g, '');
};

/** For the HTML renderer: embedded videos as wide as the text. */
export const elementDomTempering = (width: number) => (element: HtmlElement) => {
  if (element.name === 'iframe') {
    iframeDomTempering(element, width, heightOf16By9(width));
  }
};

export const wrapSimpleHtml = (html: string, css: string): string =>
  `<style type="text/css">${css}</style><div class="content">${html}</div>`;

const contentRules = `
.content { width: 100%; overflow: hidden; }
.content > :last-child { margin-bottom: 0; }
`;

export const wrapHtmlWeb = (css: string, html: string): string => wrapSimpleHtml(html, contentRules + css);

const blockTags = 'p|div|ul|ol|li|dl|dt|dd|h[1-6]|table|thead|tbody|tfoot|tr|td|th|blockquote|figure|figcaption|br|hr';
const aroundBlockTag = new RegExp(` ?(</?(?:${blockTags})(?=[ />])[^<>]*>) ?`, 'gi');
const preformatted = /(<pre\b[^]*?(?:<\/pre>|$)|<textarea\b[^]*?(?:<\/textarea>|$)|<script\b[^]*?(?:<\/script>|$))/i;

/** The HTML without the white space that a browser wouldn't show. A space between two words or inline tags stays. */
export const cleanHtmlWhitespace = (html: string): string =>
  html
    .split(preformatted)
    .map((piece, at) => (at % 2 ? piece : piece.replace(/[ \t\r\n]+/g, ' ').replace(aroundBlockTag, '$1')))
    .join('')
    .trim();
