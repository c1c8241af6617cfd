import type { Element } from '@native-html/render';
import { DomUtils } from 'htmlparser2';
import { nameOfAddress } from '@/lib/urls';

/** A link around nothing but a picture is read by the picture's description, which authors leave out. */
export function nameLinkedPicture(link: Element): void {
  const { href, title } = link.attribs;
  if (link.name !== 'a' || !href || DomUtils.textContent(link).trim()) return;
  const pictures = DomUtils.getElementsByTagName('img', link);
  if (pictures.some(({ attribs }) => attribs.alt)) return;
  if (pictures[0]) pictures[0].attribs.alt = title || nameOfAddress(href);
}
