import type { Element } from '@native-html/render';
import { DomUtils } from 'htmlparser2';

const decode = (text: string) => {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
};

/** What a reader would call the page or file that an address leads to. */
function nameOfAddress(href: string) {
  if (!URL.canParse(href, 'https://site')) return '';
  const { hostname, pathname } = new URL(href, 'https://site');
  const last = decode(pathname.split('/').findLast(Boolean) ?? '');
  return last.replace(/\.\w{2,5}$/, '').replace(/[-_]+/g, ' ') || hostname;
}

/** A link around nothing but a picture is read by the picture's description, which authors leave out. */
export function nameLinkedPicture(link: Element): void {
  const { href, title } = link.attribs;
  if (link.name !== 'a' || !href || DomUtils.textContent(link).trim()) return;
  const pictures = DomUtils.getElementsByTagName('img', link);
  if (pictures.some(({ attribs }) => attribs.alt)) return;
  if (pictures[0]) pictures[0].attribs.alt = title || nameOfAddress(href);
}
