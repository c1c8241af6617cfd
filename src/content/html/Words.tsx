import { Text, type TextStyle } from 'react-native';
import { encodeEnt, shortContent } from '@/lib/text';
import { openLinkUrl } from '@/navigation/links/outside';
import type { HtmlRendererProps } from './types';

const webLink = /<a\s(?:[^>]*\s)?href=["'](https?:[^"']*)["'][^>]*>(.*?)<\/a>/gis;
/** No text holds this character, so it can mark where a link begins and ends while the tags are taken out. */
const EDGE = '\uffff';

/** Stands in for HTML until its renderer has loaded: the bare words, with links that can be pressed already. */
export function Words({ source, baseStyle, tagsStyles, renderersProps }: HtmlRendererProps) {
  const addresses: string[] = [];
  const html = String(source.html ?? '');
  const marked = html.replace(webLink, (_, address: string, label: string) => {
    addresses.push(encodeEnt(address));
    return EDGE + label + EDGE;
  });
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
