/*
 * Draws the HTML of a post or comment in one of two ways: content with a script goes into a web
 * view, all else becomes native views. The native way shortens the text, puts loose text into a
 * paragraph and then renders it with its own handling of links, images, frames and preformatted
 * text. Both ways take the same props but use different ones: `onPress` and the style props have
 * an effect only on the native way.
 */
import { useMemo } from 'react';
import { StyleSheet, View, type StyleProp, type TextStyle } from 'react-native';
import { HtmlRenderer } from '@/content/html/HtmlRenderer';
import { aTagRenderer, iframeRender, preTagRenderer } from '@/content/html/renderers';
import { TruncatedHtml } from '@/content/html/TruncatedHtml';
import type { ElementRenderer, HtmlRendererProps } from '@/content/html/types';
import { pageApart } from '@/content/webView/pages';
import { ResizingWebView } from '@/content/webView/ResizingWebView';
import { stripHTMLTags } from '@/lib/text';
import { getReferer } from '@/store/config';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { useTheme } from '@/ui/theme';
import { AutoSizeImage } from '@/ui/widgets/AutoSizeImage';
import { contentVisitor } from '../contentVisitor';
import type { LinkHandlers } from '../links';

interface Props extends LinkHandlers, Pick<HtmlRendererProps, 'classesStyles'> {
  itemContent: string;
  computedWidth: number;
  onPress?: () => unknown;
  /**
   * Asks the native way for the full text, and lifts the height limit of 3000 in the web view.
   */
  showReadMoreFullContent?: boolean;
  readMoreStyle?: StyleProp<TextStyle>;
  /** Styles by tag, over the theme's. */
  activityContentStyle?: HtmlRendererProps['tagsStyles'];
}

const EXCERPT_LENGTH = 200;
const ignoredStyles: HtmlRendererProps['ignoredStyles'] = ['fontFamily'];

/**
 * The vertical margins go to the wrapper instead of the image, and `overflow` is dropped. A style
 * with a `marginTop` of 8 and a `width` of 40 gives the wrapper the 8 and the image the 40.
 */
const imageRenderer: ElementRenderer = ({ tnode: { attributes }, style }) => {
  const { marginTop, marginBottom, overflow: _, ...own } = StyleSheet.flatten<TextStyle>(style) ?? {};
  const justifyContent = attributes.class?.includes('gamipress') ? 'center' : 'flex-start';
  const wrapperStyle = { marginTop, marginBottom, justifyContent } as const;
  return <AutoSizeImage url={attributes.src} alt={attributes.alt} style={own} wrapperStyle={wrapperStyle} />;
};

/**
 * The word boundary keeps `p` from matching the start of a longer tag name such as `param`.
 */
const BLOCK = /<(?:blockquote|div|figure|h\d|iframe|ol|p|pre|table|ul)\b/i;

/** Text that was stored without tags gets the lines and margins of a paragraph too. */
function withParagraph(html: string) {
  // `search` gives -1 when there is no block tag, and then the whole text is wrapped. For `Hello`
  // followed by a list, `end` is 5: `Hello` gets the paragraph and the list follows it unchanged.
  const end = html.search(BLOCK);
  const text = end < 0 ? html : html.slice(0, end);
  // Tags and blanks don't count as text, so content that starts with a block gets no empty
  // paragraph in front.
  return stripHTMLTags(text).trim() ? `<p>${text}</p>${html.slice(text.length)}` : html;
}

/** A script only runs in a web view. */
const ScriptedContent = (props: Props) => {
  const { itemContent, computedWidth: width, onShouldStartLoadWithRequest, showReadMoreFullContent: isWhole } = props;
  // Keeps the source object the same between renders until the content changes.
  const source = useMemo(() => pageApart(itemContent, getReferer()), [itemContent]);
  return (
    <View style={[styles.clipped, { width }, !isWhole && styles.inList]}>
      <ResizingWebView
        source={source}
        autoHeight
        defaultHeight={20}
        width={width}
        contentId={itemContent}
        onShouldStartLoadWithRequest={onShouldStartLoadWithRequest}
      />
    </View>
  );
};

const NativeContent = (props: Props) => {
  const { computedWidth: width, attemptDeepLink, onPress } = props;
  const { colors, global, tagsStyles, baseFontStyle } = useTheme();
  const onElement = contentVisitor({
    width,
    textColor: colors.textColor,
    titleSize: global.regularText.fontSize,
    metaSize: global.itemMeta.fontSize,
  });
  const body = (
    <TruncatedHtml
      content={props.itemContent}
      size={EXCERPT_LENGTH}
      renderFullContent={props.showReadMoreFullContent}
      // A row that grew after its first frame would move the rows below it.
      skipLoading
      style={[styles.readMore, props.readMoreStyle]}
    >
      {(html) => (
        <HtmlRenderer
          source={{ html: withParagraph(html) }}
          contentWidth={width}
          allowedAllTags
          ignoredStyles={ignoredStyles}
          baseStyle={baseFontStyle(16)}
          tagsStyles={{ ...tagsStyles, ...props.activityContentStyle }}
          classesStyles={props.classesStyles}
          domVisitors={{ onElement }}
          renderersProps={{ a: { onPress: attemptDeepLink(false) } }}
          renderers={{ a: aTagRenderer(), pre: preTagRenderer, iframe: iframeRender(getReferer()), img: imageRenderer }}
        />
      )}
    </TruncatedHtml>
  );
  // Without `onPress` the text has no touchable around it.
  return onPress ? <DebouncedTouchable onPress={onPress}>{body}</DebouncedTouchable> : body;
};

/** The text of a post or a comment. */
export const ActivityContent = (props: Props) => {
  // Ignores case and needs no closing tag. The full content is tested rather than the excerpt, so
  // a script far down also leads to the web view.
  const hasScript = useMemo(() => /<script/i.test(props.itemContent), [props.itemContent]);
  return hasScript ? <ScriptedContent {...props} /> : <NativeContent {...props} />;
};

const styles = StyleSheet.create({
  clipped: { overflow: 'hidden', marginBottom: 10 },
  // The page says itself how high it is.
  inList: { maxHeight: 3000 },
  readMore: { marginBottom: 10 },
});
