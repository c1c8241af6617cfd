/*
 * Edits a post's parsed HTML in place. `contentVisitor` takes the looks once and returns a
 * callback to run on each element: iframes are fitted to the width, hidden elements keep their
 * style, and others get a new one where `inlineStyleOf` has a rule.
 */
import type { DomVisitorCallbacks } from '@native-html/render';
import { iframeDomTempering } from '@/lib/html';
import { heightOf16By9 } from '@/lib/videoSize';

type Element = Parameters<NonNullable<DomVisitorCallbacks['onElement']>>[0];
type Parent = Element['parent'] | undefined;

interface Looks {
  width: number;
  textColor: string;
  titleSize?: number;
  metaSize?: number;
}

const classOf = (node: Parent) => (node && 'attribs' in node ? node.attribs.class : undefined);

function inlineStyleOf({ name, attribs, parent }: Element, { textColor, titleSize, metaSize }: Looks) {
  const around = classOf(parent);
  const small = `color:${textColor}; font-size:${metaSize}px;`;
  if (name === 'img' && classOf(parent?.parent) === 'activity-link-preview-image') {
    return 'border-radius:0; margin-top:0; margin-bottom:0;';
  }
  if (name === 'a' && around === 'activity-discussion-title-wrap') {
    return `color:${textColor}; font-weight:bold; font-size:${titleSize}px;`;
  }
  if (name === 'p' && around === 'tq-content-inr-wrap') return small;
  // Reaches direct children alone; a paragraph without a class also gets a top margin of 16.
  if (around === 'tq-content-wrp') return name === 'p' && !attribs.class ? `${small} margin-top:16px;` : small;
  return undefined;
}

/** Fits a post's iframes to the column, and restyles the site's markup of previews, discussions and blog posts. */
export const contentVisitor = (looks: Looks) => (element: Element) => {
  if (element.name === 'iframe') iframeDomTempering(element, looks.width, heightOf16By9(looks.width));
  // The new style replaces the whole attribute, so a hidden element would lose its `display:none`
  // and appear.
  if (/display: ?none/.test(element.attribs.style ?? '')) return;
  const style = inlineStyleOf(element, looks);
  if (style) element.attribs.style = style;
};
