import { isDomElement, isDomText, type Element } from '@native-html/render';
import { nameOfAddress } from '@/lib/urls';

/** The texts and pictures in an element, however deep. */
const contentOf = ({ children }: Element): (string | Element)[] =>
  children.flatMap((child) => {
    if (isDomText(child)) return [child.data.trim()];
    if (!isDomElement(child)) return [];
    return child.name === 'img' ? [child] : contentOf(child);
  });

/** A link around nothing but a picture is read by the picture's description, which authors leave out. */
export function nameLinkedPicture(link: Element): void {
  const { href, title } = link.attribs;
  if (link.name !== 'a' || !href) return;
  const content = contentOf(link);
  const picture = content.find((part) => typeof part === 'object');
  const isNamed = content.some((part) => (typeof part === 'string' ? part : part.attribs.alt));
  if (picture && !isNamed) picture.attribs.alt = title || nameOfAddress(href);
}
