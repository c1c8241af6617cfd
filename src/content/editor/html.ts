import { stripPTagFromBlockQuote } from '@/lib/text';

/** A tag that is cut off at the end counts as one too. */
export const withoutTags = (html: string): string => html.replace(/<\/?[^>]+(>|$)/g, '');

/** Despite its name, which custom code relies on: true when there IS text outside the tags. */
export const isEmptyHtml = (html = ''): boolean => withoutTags(html).length > 0;

export const filterInitialHtmlForRichText = (html = ''): string => stripPTagFromBlockQuote(html);
