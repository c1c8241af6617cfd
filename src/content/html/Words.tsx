import { Text, type TextStyle } from 'react-native';
import { encodeEnt, shortContent } from '@/lib/text';
import { openLinkUrl } from '@/navigation/links/outside';
import type { HtmlRendererProps } from './types';

const linkTag = /<a\s[^<>]*>|<\/a>/gi;
const webAddress = /\shref=["'](https?:[^"']*)["']/i;
/** No text holds this character, so it can mark where a link begins and ends while the tags are taken out. */
const EDGE = '\uffff';

function markLinks(html: string) {
  const addresses: string[] = [];
  let isInLink = false;
  const marked = html.replace(linkTag, (tag) => {
    const address = isInLink ? undefined : webAddress.exec(tag)?.[1];
    const isEnd = isInLink && tag.startsWith('</');
    if (!address && !isEnd) return '';
    if (address) addresses.push(encodeEnt(address));
    isInLink = !isInLink;
    return EDGE;
  });
  return { marked, addresses };
}

/** Stands in for HTML that isn't drawn yet, or can't be: the bare words, with links that can be pressed. */
export function Words({ source, baseStyle, tagsStyles, renderersProps }: HtmlRendererProps) {
  const html = String(source.html ?? '');
  const { marked, addresses } = markLinks(html);
  const open = renderersProps?.a?.onPress ?? ((_, address) => openLinkUrl(address));
  const pieces = shortContent(marked)
    .split(EDGE)
    .map((words, at) => {
      const address = at % 2 ? addresses[(at - 1) / 2] : undefined;
      if (!address) return words;
      return (
        <Text key={at} style={tagsStyles?.a} onPress={(event) => open(event, address)}>
          {words}
        </Text>
      );
    });
  // With a paragraph's spacing, so that the rows of a list don't jump when the renderer takes over.
  return <Text style={[baseStyle as TextStyle, /^\s*<p[\s>]/i.test(html) && tagsStyles?.p]}>{pieces}</Text>;
}
