import { stripPTagFromBlockQuote } from '@/lib/text';

/** A tag that is cut off at the end counts as one too. */
export const withoutTags = (html: string): string => html.replace(/<\/?[^>]+(>|$)/g, '');

/** Despite its name, which custom code relies on: true when there IS text outside the tags. */
export const isEmptyHtml = (html = ''): boolean => withoutTags(html).length > 0;

const UNEDITABLE = /(<\/?(?:table|figure|iframe|video|audio|object|dl|details)\b[^<>]*>)/i;

/** Changes a text around its tables, films and the like, which the editor passes through as they are. */
export function changeAround(html: string, change: (text: string) => string): string {
  let depth = 0;
  const parts = html.split(UNEDITABLE).map((part, at) => {
    if (at % 2) depth = Math.max(0, depth + (part.startsWith('</') ? -1 : 1));
    return at % 2 || depth ? part : change(part);
  });
  return parts.join('');
}

export const filterInitialHtmlForRichText = (html = ''): string => changeAround(html, stripPTagFromBlockQuote);
