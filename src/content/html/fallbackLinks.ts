import type { HtmlRendererProps } from './types';

/** For `ignoreDomNode`: a link inside a player is meant for browsers that can't play it. */
export const isFallbackLink: HtmlRendererProps['ignoreDomNode'] = (node, parent) =>
  'name' in node && node.name === 'a' && 'name' in parent && (parent.name === 'video' || parent.name === 'audio');

/** For `renderersProps`: pressed links do nothing. */
export const deadLinks = { a: { onPress: () => {} } };
