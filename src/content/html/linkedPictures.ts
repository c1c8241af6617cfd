import { isDomElement, isDomText, type Element } from '@native-html/render';
import { nameOfAddress } from '@/lib/urls';

const isPicture = ({ name }: Element) => name === 'img';

/** Whether an element has words, or a picture with a description. */
const isNamed = ({ children }: Element): boolean =>
  children.some((child) =>
    isDomText(child)
      ? child.data.trim()
      : isDomElement(child) && (isPicture(child) ? child.attribs.alt : isNamed(child)),
  );

function pictureIn({ children }: Element): Element | undefined {
  for (const child of children) {
    const found = isDomElement(child) && (isPicture(child) ? child : pictureIn(child));
    if (found) return found;
  }
  return undefined;
}

/** A link around nothing but a picture is read by the picture's description, which authors leave out. */
export function nameLinkedPicture(link: Element): void {
  const { href, title } = link.attribs;
  if (link.name !== 'a' || !href || isNamed(link)) return;
  const picture = pictureIn(link);
  if (picture) picture.attribs.alt = title || nameOfAddress(href);
}
