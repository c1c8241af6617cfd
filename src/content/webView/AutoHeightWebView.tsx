import { NavigationContext } from '@react-navigation/native';
import { use, useRef, useState, type RefObject } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { isSameSite } from '@/lib/urls';
import { getNavigationService, isLinkable, isRefused, openLinkUrl, useDeeplinkClickHandler } from '@/navigation';
import { isAndroid } from '@/platform/os';
import { WebView, type WebViewMessageEvent, type WebViewProps } from '@/platform/webView';
import { buildConfig } from '@/store/config';
import type { WebViewHandle } from './AppWebView';
import { addressOf, goToScript, pageFeaturesScript, readReport, type LinkPress } from './pageFeatures';
import { useTokenGuard } from './useTokenGuard';

export interface AutoHeightWebViewProps extends Omit<WebViewProps, 'containerStyle'> {
  webViewRef?: RefObject<WebViewHandle | null>;
  containerStyle?: StyleProp<ViewStyle>;
  /** Takes over the links that are pressed. */
  onLinkPress?: (url: string) => unknown;
  /** False: pressed links do nothing. */
  allowWebViewNavigation?: boolean;
  /** Until the page is measured; with `scrollEnabled` the least height. */
  initialHeight?: number;
  /** The CSS height of the page's body. */
  heightValue?: string;
  /** CSS for the page. */
  injectStyle?: string;
}

const HARDWARE_TEXTURE_HEIGHT = 2000;
// Android crashes over a wholly opaque web view in a screen that slides.
const almostOpaque = { opacity: 0.99 };

/** A web view as high as its page, whose links the app opens. */
export function AutoHeightWebView({
  webViewRef,
  containerStyle,
  style,
  onLinkPress,
  allowWebViewNavigation = true,
  scrollEnabled = false,
  initialHeight = 200,
  heightValue = 'auto',
  injectStyle = '',
  injectedJavaScript = '',
  onMessage,
  ...webView
}: AutoHeightWebViewProps) {
  const ownRef = useRef<WebViewHandle>(null);
  const ref = webViewRef ?? ownRef;
  // Sheets lie outside the screens.
  const { attemptDeepLink } = useDeeplinkClickHandler(use(NavigationContext) ?? getNavigationService());
  const guard = useTokenGuard(webView);
  const [measured, setMeasured] = useState(0);
  const height = (!scrollEnabled && measured) || initialHeight;

  const openLink = (url: string) => {
    if (isRefused(url)) return;
    if (onLinkPress) return void onLinkPress(url);
    if (!allowWebViewNavigation) return;
    if (isLinkable(url)) openLinkUrl(url);
    else void attemptDeepLink(false)(undefined, url);
  };

  const pressLink = (press: LinkPress, isReal?: boolean) => {
    const { target, className, defaultPrevented } = press;
    const url = addressOf(press);
    // A script can press a link too.
    if (!isReal || isRefused(url)) return;
    // The system would hand such a link straight back to the app.
    const comesBack = buildConfig.compatibility.universal_link && isSameSite(url, buildConfig.server_url);
    if (target === '_blank' && !comesBack) openLinkUrl(url);
    else if (className === 'post-page-numbers' && ref.current) ref.current.injectJavaScript(goToScript(url));
    else if (!defaultPrevented) openLink(url);
  };

  const hear = (event: WebViewMessageEvent) => {
    const report = readReport(event.nativeEvent.data);
    if (!report) onMessage?.(event);
    else if (report.pageFeature === 'link') pressLink(report, event.nativeEvent.isAfterPress);
    else if (!scrollEnabled) setMeasured(Math.max(0, report.height));
  };

  if (!guard) return <View style={containerStyle} />;
  return (
    <View style={[containerStyle, scrollEnabled ? { minHeight: height } : { height }]}>
      <WebView
        {...webView}
        {...guard}
        ref={ref}
        scrollEnabled={scrollEnabled}
        injectedJavaScript={`${pageFeaturesScript(heightValue, injectStyle)}\n${injectedJavaScript}\n;true;`}
        onMessage={hear}
        onOpenWindow={({ nativeEvent }) => openLink(nativeEvent.targetUrl)}
        renderToHardwareTextureAndroid={isAndroid && height > HARDWARE_TEXTURE_HEIGHT}
        style={[style, almostOpaque]}
      />
    </View>
  );
}
