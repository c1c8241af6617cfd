/*
 * Draws a blockquote either as a TikTok embed in a web view or as a native quotation with a quote
 * mark. The embed is a small page built from some of the element's attributes, which the service's
 * script then fills. The native form takes its colour from the blockquote entry in renderersProps,
 * and wraps its content in a text only if no child is a block.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/ui/icons';
import { escapeHtml } from '@/lib/escape';
import { AutoHeightWebView } from '../../webView/AutoHeightWebView';
import { buildHtml } from '../../webView/pages';
import type { ElementRenderer } from '../types';
import { childrenOf } from './text';

const TIKTOK = 'https://www.tiktok.com';

/** Names the clip to the service's own script. What stands in the quotation could hold scripts too, and stays behind. */
function embedPage(attributes: Record<string, string>) {
  // Keeps "cite" and names such as "data-video-id". Others, like "style" or "onclick", don't reach
  // the page.
  const facts = Object.entries(attributes).filter(([name]) => /^(cite|data-[a-z-]+)$/.test(name));
  // Each value ends up between double quotes in the markup, hence the escaping.
  const quotation = facts.map(([name, value]) => ` ${name}="${escapeHtml(value)}"`).join('');
  const script = `<script async src="${TIKTOK}/embed.js"></script>`;
  return buildHtml(`<blockquote class="tiktok-embed"${quotation}><section></section></blockquote>${script}`);
}

const TikTokEmbed = ({ attributes }: { attributes: Record<string, string> }) => (
  <AutoHeightWebView
    source={{ html: embedPage(attributes), baseUrl: TIKTOK }}
    style={styles.embed}
    allowsInlineMediaPlayback
    allowsFullscreenVideo={false}
    domStorageEnabled
    javaScriptEnabled
    originWhitelist={['*']}
  />
);

export const blockquoteTagRenderer: ElementRenderer = (element) => {
  const { tnode, style, renderersProps } = element;
  const { html, color = '#000000' } = renderersProps.blockquote ?? {};
  // The class must be exactly this one, and the caller must have set html for blockquotes. That
  // html only switches the embed on: the page is built from the attributes alone.
  if (tnode.attributes.class === 'tiktok-embed' && html) return <TikTokEmbed attributes={tnode.attributes} />;

  const mark = <Icon fontIconName="quote-left" weight={400} tintColor={color} styles={styles.mark} />;
  // An id of "beforeChild" puts the mark before the text. With any other id, or none, it follows
  // the text.
  const isMarkFirst = tnode.id === 'beforeChild';
  // Paragraphs and lists keep their own lines, which they couldn't inside a text.
  const hasBlocks = tnode.children.some(({ type }) => type === 'block');
  return (
    <View style={[style, styles.quote]}>
      {isMarkFirst && mark}
      <View style={styles.text}>{hasBlocks ? childrenOf(element) : <Text> {childrenOf(element)} </Text>}</View>
      {!isMarkFirst && mark}
    </View>
  );
};

const styles = StyleSheet.create({
  embed: { backgroundColor: 'transparent', overflow: 'hidden' },
  // The theme gives quotes a line too: one is enough.
  quote: { borderLeftWidth: 0 },
  mark: { width: 30, height: 22, marginStart: -7 },
  text: { borderStartWidth: 3, borderColor: 'rgba(0,0,0,0.3)', paddingStart: 20 },
});
