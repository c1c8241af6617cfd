import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, useWindowDimensions, View } from 'react-native';
import type { DimensionValue, StyleProp, ViewStyle } from 'react-native';
import type { Id } from '@/lib/id';
import { makeLruCache } from '@/lib/lruCache';
import { getNavigationService } from '@/navigation';
import type { ShouldStartLoadRequest, WebViewMessageEvent } from '@/platform/webView';
import { defaultLayoutAnimation } from '@/ui/device/layoutAnimation';
import { AppWebView, type AppWebViewProps, type WebViewHandle } from './AppWebView';
import { heightScript } from './heightScript';
import { addressOf, goToScript, linkScript, readJson, readReport, type LinkPress } from './pageFeatures';

export interface ResizingWebViewProps extends Omit<AppWebViewProps, 'style'> {
  autoHeight?: boolean;
  /** At first; without `autoHeight` for good. */
  defaultHeight?: number;
  minHeight?: number;
  width?: DimensionValue;
  /** Content with an id comes back at its last height. */
  contentId?: Id;
  style?: StyleProp<ViewStyle>;
  webViewStyle?: StyleProp<ViewStyle>;
}

/** A page reports several heights while it loads: only the last is shown. */
const SETTLE_TIME = 250;

const heights = makeLruCache<string, number>(500);

const renderSpinner = () => <ActivityIndicator size="small" style={StyleSheet.absoluteFill} />;

function Page({
  autoHeight = true,
  defaultHeight = 1,
  minHeight = 0,
  width,
  contentId,
  style,
  webViewStyle,
  scrollEnabled = false,
  injectedJavaScript = '',
  onMessage,
  ...webView
}: ResizingWebViewProps) {
  const window = useWindowDimensions();
  const [known] = useState(() => (contentId === undefined ? undefined : heights.get(String(contentId))));
  const [webViewHeight, setHeight] = useState(Math.max(known ?? defaultHeight, 1));
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const isGone = useRef(false);
  useEffect(() => {
    isGone.current = false;
    return () => {
      isGone.current = true;
      clearTimeout(timer.current);
    };
  }, []);

  const resize = (height: number) => {
    if (contentId !== undefined) heights.set(String(contentId), height);
    // Also when the page is back at the held height: what is pending is then out of date.
    clearTimeout(timer.current);
    if (height === webViewHeight) return;
    timer.current = setTimeout(() => {
      defaultLayoutAnimation();
      setHeight(height);
    }, SETTLE_TIME);
  };

  // Android doesn't tell the filter of loads which of them are pressed links, so the page does.
  const page = useRef<WebViewHandle>(null);
  const { onShouldStartLoadWithRequest: mayLoad } = webView;
  const pressLink = (report: LinkPress, event: WebViewMessageEvent['nativeEvent']) => {
    const url = addressOf(report);
    if (report.defaultPrevented || !event.isAfterPress) return;
    const request = { ...event, url, navigationType: 'click' as const, loading: false, isTopFrame: true };
    if (mayLoad?.(request)) page.current?.injectJavaScript(goToScript(url));
  };

  const mayGoOn = (request: ShouldStartLoadRequest) => {
    const byItself: ShouldStartLoadRequest = { ...request, isAfterPress: false };
    return mayLoad?.(byItself) ?? true;
  };

  const hear = (event: WebViewMessageEvent) => {
    const { data } = event.nativeEvent;
    const report = mayLoad && readReport(data);
    if (report?.pageFeature === 'link') return pressLink(report, event.nativeEvent);
    // Else the event would be emptied before the next frame.
    event.persist?.();
    requestAnimationFrame(() => {
      if (isGone.current) return;
      const { resizingWebViewHeight: told, resizingWebViewError } = readJson(data);
      const height = typeof told === 'string' || typeof told === 'number' ? parseInt(String(told), 10) : NaN;
      if (height > 0) resize(height);
      else if (!told && !resizingWebViewError) onMessage?.(event);
    });
  };

  const size = {
    width: width ?? window.width,
    height: Math.max(autoHeight ? webViewHeight : defaultHeight, minHeight),
  };
  return (
    <View style={[styles.container, size, style]}>
      <AppWebView
        originWhitelist={['*']}
        setBuiltInZoomControls={false}
        scrollEnabled={scrollEnabled}
        javaScriptEnabled
        automaticallyAdjustContentInsets={false}
        startInLoadingState={known === undefined}
        renderLoading={renderSpinner}
        {...webView}
        onShouldStartLoadWithRequest={mayLoad && mayGoOn}
        ref={page}
        injectedJavaScript={`${autoHeight ? heightScript : ''} ${mayLoad ? linkScript : ''} ${injectedJavaScript}`}
        onMessage={hear}
        style={[styles.page, webViewStyle]}
      />
    </View>
  );
}

/** A web view that takes the heights its page reports, and remembers the last. */
export const ResizingWebView = (props: ResizingWebViewProps) =>
  // Lists hand a row's components on to the next row, whose content has a height of its own.
  getNavigationService().isFocused() ? <Page key={props.contentId} {...props} /> : null;

const styles = StyleSheet.create({
  container: { overflow: 'hidden' },
  page: { minHeight: 1 },
});
