import { stripHTMLTags } from '@/lib/text';

export const READ_MORE_SIZE = 300;

const SIDE = 16;
/** Deeper replies are not indented any further, or their text would have no room. */
const NARROWEST = 120;

export function threadLayout(depth: number, windowWidth: number) {
  const isNested = depth > 1;
  const besideIndent = windowWidth - (isNested ? 40 : 50) - SIDE;
  const indent = isNested ? Math.min(40 * depth - 14, besideIndent - NARROWEST) : SIDE;
  return { isNested, indent, contentWidth: besideIndent - indent };
}

/** Attachments need more room below "Read More", and directly below the author's name. */
export const attachmentMarginOf = (html: string) => (!html || stripHTMLTags(html).length > READ_MORE_SIZE ? 16 : 8);
