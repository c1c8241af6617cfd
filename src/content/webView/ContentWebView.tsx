import { StyleSheet, View } from 'react-native';
import { openLinkUrl } from '@/navigation';
import type { ShouldStartLoadRequest } from '@/platform/webView';
import { ContentPlaceholder } from '@/ui/loaders';
import { GUTTER } from '@/ui/theme';
import { useLook, type Look } from '@/ui/theme/look';
import { AutoHeightWebView, type AutoHeightWebViewProps } from './AutoHeightWebView';

export interface ContentWebViewProps extends AutoHeightWebViewProps, Look {
  disableLoadingPadding?: boolean;
  /** Hook slots are given these two as well; they stop here. */
  online?: boolean;
  fromQuiz?: boolean;
}

/** The page itself may lead on to another app. A frame in it, which may be anybody's, needs a tap for that. */
function mayLoad({ url, isTopFrame, navigationType }: ShouldStartLoadRequest): boolean {
  if (/^(https?|about):/i.test(url)) return true;
  if (isTopFrame === false && navigationType !== 'click') return /^(blob|data):/i.test(url);
  openLinkUrl(url);
  return false;
}

/** The content of a course, step or post as the site's own page. A caller's scripts and message handler are dropped. */
export function ContentWebView({
  global,
  colors,
  disableLoadingPadding,
  injectedJavaScript: _script,
  onMessage: _onMessage,
  online: _online,
  t: _t,
  fromQuiz: _fromQuiz,
  ...webView
}: ContentWebViewProps) {
  const look = useLook({ global, colors });
  const renderLoading = () => (
    <View style={[styles.cover, !disableLoadingPadding && styles.padded, { backgroundColor: look.colors.bodyFrontBg }]}>
      <ContentPlaceholder base="#000000" global={look.global} />
    </View>
  );
  return (
    <AutoHeightWebView
      allowsFullscreenVideo
      allowsInlineMediaPlayback
      containerStyle={styles.page}
      startInLoadingState
      renderLoading={renderLoading}
      // Else the library hands all but web addresses to the system without asking.
      originWhitelist={['*']}
      isOpenedByPress
      onShouldStartLoadWithRequest={mayLoad}
      {...webView}
    />
  );
}

const styles = StyleSheet.create({
  page: { width: '100%' },
  cover: { ...StyleSheet.absoluteFill, paddingTop: 25, overflow: 'hidden' },
  padded: { paddingHorizontal: GUTTER },
});
