/*
 * Draws the HTML of a link preview as a bordered card through HtmlRenderer. The width handed in
 * sets both the room for the content and the height of embedded frames, less an inset in
 * discussions and on tablets. Frames are adjusted while the HTML is parsed, and the renderers then
 * draw the resulting elements. Paragraphs are cut to one line and pictures get a fixed share of
 * the device's width as their height.
 */
import { StyleSheet, View, type GestureResponderEvent } from 'react-native';
import { iframeDomTempering } from '@/lib/html';
import { heightOf16By9 } from '@/lib/videoSize';
import { isTabletOrIPad } from '@/ui/device';
import { DEVICE_WIDTH, FontWeights } from '@/ui/theme';
import { HtmlRenderer } from './HtmlRenderer';
import {
  aTagRenderer,
  blockquoteTagRenderer,
  iframeRender,
  imgRenderer,
  italicRenderer,
  paragraphRenderer,
  preTagRenderer,
} from './renderers';

const INSET = 32;

/** The card of a link that a post previews. */
export function renderPreviewData(
  html: string,
  isDiscussion: boolean,
  width: number,
  referer: string,
  attemptDeepLink: ((noExternal: boolean) => (event: GestureResponderEvent, url: string) => unknown) | undefined,
  colors: { textColor: string },
) {
  const isTablet = isTabletOrIPad();
  // The inset comes off once, even for a discussion on a tablet. With a width of 390, a
  // discussion's frame gets the 16:9 height for 358, and a phone's usual card the one for 390.
  const frameHeight = heightOf16By9(isDiscussion || isTablet ? width - INSET : width);
  return (
    <View style={styles.card}>
      <HtmlRenderer
        source={{ html }}
        contentWidth={width - (isDiscussion ? INSET : 0) - (isTablet ? INSET : 0)}
        allowedAllTags
        tagsStyles={{ a: { fontWeight: FontWeights.bold, fontSize: 18, textDecorationLine: 'none' } }}
        renderersProps={{ a: { onPress: (event, url) => attemptDeepLink?.(false)(event, url) } }}
        domVisitors={{
          // Runs while the DOM is built, so changes to a frame's element are in place before
          // iframeRender reads its attributes.
          onElement: (element) => {
            if (element.name === 'iframe') iframeDomTempering(element, width, frameHeight);
          },
        }}
        renderers={{
          a: aTagRenderer(),
          i: italicRenderer,
          p: paragraphRenderer({ numberOfLines: 1, style: { marginTop: 8, color: colors.textColor } }),
          iframe: iframeRender(referer, false, false, true),
          img: imgRenderer({ height: 0.55 * DEVICE_WIDTH, width: '100%' }, 'cover', true),
          blockquote: blockquoteTagRenderer,
          pre: preTagRenderer,
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    width: '100%',
    marginBottom: 8,
    borderRadius: 10,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: '#e2e2e3',
    overflow: 'hidden',
  },
});
