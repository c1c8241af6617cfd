import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { AutoHeightWebView, type AutoHeightWebViewProps } from '@/content/webView/AutoHeightWebView';
import { buildHtml } from '@/content/webView/pages';
import { useDeeplinkClickHandler } from '@/navigation';
import type { ShouldStartLoadRequest } from '@/platform/webView';
import { generateAssetsFontCss, WHITE_COLOR, type ThemeColors } from '@/ui/theme';
import { INSET } from '../frame/layout';
import type { BlockRenderProps } from '../renderer/types';

/**
 * What an author made for a wide screen is fitted into the phone's, or scrolls sideways as a table does. Frames hold
 * pages in other colours, which count on a browser's white.
 */
const fitRules = `html { overflow-x: hidden; }
body { overflow-x: auto; }
figure { margin-inline: 0; }
img, video, iframe, embed, object { box-sizing: border-box; max-width: 100%; }
img[width], video[width] { height: auto; }
iframe { background: ${WHITE_COLOR}; }`;

/** A whole document around an author's HTML, in the site's colours and font. */
export const htmlStyleWrapper = (
  html: string,
  colors: Pick<ThemeColors, 'textColor' | 'linkColor'>,
  family = 'System',
) =>
  buildHtml(html, [
    `body{color:${colors.textColor}}`,
    `a{color:${colors.linkColor}}`,
    generateAssetsFontCss(family),
    fitRules,
  ]);

/** Its pages refuse to be shown within another. */
const CLOUD_DRIVE = 'drive.google.com';

const removeEmbedMeta = `(function () {
  var meta = document.getElementsByClassName('wp-embed-meta')[0];
  if (meta) meta.remove();
})();`;

/** Narrower than its author made it, a film would else keep its height. */
const keepFilmsInShape = `document.querySelectorAll('iframe[allowfullscreen]').forEach(function (film) {
  if (!(film.width > 0 && film.height > 0)) return;
  film.style.aspectRatio = film.width + '/' + film.height;
  film.style.height = 'auto';
});`;

const renderLoading = () => <ActivityIndicator style={styles.spinner} />;

/** A web page within the blocks, as high as its content. */
export function BlockPage({ of: props, source }: { of: BlockRenderProps; source: AutoHeightWebViewProps['source'] }) {
  const { onShouldStartLoadWithRequest } = useDeeplinkClickHandler(props.navigation);
  const mayLoad = (request: ShouldStartLoadRequest) => {
    // A button's script leads there too. What a frame loads by itself stays in it.
    const isPress = request.navigationType === 'click' || (request.isAfterPress && request.isTopFrame !== false);
    const isToDrive = isPress && request.url.includes(CLOUD_DRIVE);
    return onShouldStartLoadWithRequest({
      ...request,
      ...(isToDrive && { navigationType: 'click', loading: false }),
      // The page itself tells of pressed links, and goes on to the next part of a long post here.
      isAfterPress: false,
    });
  };

  return (
    <View style={styles.block}>
      <AutoHeightWebView
        source={source}
        initialHeight={300}
        containerStyle={{ width: props.viewWidth }}
        style={[styles.page, source && 'uri' in source && styles.onPaper]}
        injectedJavaScript={`${removeEmbedMeta}\n${keepFilmsInShape}`}
        onShouldStartLoadWithRequest={mayLoad}
        startInLoadingState
        renderLoading={renderLoading}
        originWhitelist={['*']}
        javaScriptEnabled
        domStorageEnabled
        allowsInlineMediaPlayback
        allowsFullscreenVideo
        nestedScrollEnabled={false}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  block: { paddingHorizontal: INSET, alignItems: 'center' },
  page: { overflow: 'hidden', backgroundColor: 'transparent' },
  // A page that isn't in the site's colours counts on a browser's white.
  onPaper: { backgroundColor: WHITE_COLOR },
  spinner: { ...StyleSheet.absoluteFill, padding: 24 },
});
