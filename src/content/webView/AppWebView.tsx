import { useEffect, useState, type Ref } from 'react';
import { getWebViewUserAgent, isTablet } from '@/platform/device';
import { isAndroid, select } from '@/platform/os';
import { WebView as PlexarnNativeWebView, type WebViewProps } from '@/platform/webView';
import { parseUserAgent } from '@/platform/webView/userAgent';
import { useTokenGuard } from './useTokenGuard';

/** What a ref to a web view gives: `injectJavaScript`, `reload` and the like. */
export type WebViewHandle = PlexarnNativeWebView<{}>;
export type AppWebViewProps = WebViewProps & { ref?: Ref<WebViewHandle> };

/** The name of a phone's ordinary browser: some sites and players turn away web views and tablets. */
export function composeUserAgent(own: string): string | undefined {
  const parsed = parseUserAgent(own);
  if (!parsed) return undefined;
  const { engineVersion, osVersion, model } = parsed;
  const osVersionCamel = osVersion.replaceAll('.', '_');
  const mobile = /mobile\/[a-z\d]+$/i.exec(own)?.[0] ?? model;
  return select({
    ios: `Mozilla/5.0 (iPhone; CPU iPhone OS ${osVersionCamel} like Mac OS X) AppleWebKit/${engineVersion} (KHTML, like Gecko) Version/${osVersion} ${mobile} Safari/${engineVersion}`,
    android: `Mozilla/5.0 (Linux; Android ${osVersionCamel}; ${mobile}) (KHTML, like Gecko) Version/${osVersion} Chrome/${engineVersion} Mobile Safari/${engineVersion}`,
  });
}

function WebViewWithUserAgent(props: AppWebViewProps) {
  const [known, setKnown] = useState<{ userAgent?: string }>();
  useEffect(() => {
    getWebViewUserAgent().then(
      (own) => setKnown({ userAgent: composeUserAgent(own) }),
      // The engine's own name is better than no page.
      () => setKnown({}),
    );
  }, []);
  return known ? <PlexarnNativeWebView {...props} {...known} /> : null;
}

/** The app's web view. On Android and iPads it is there a moment after its first render. */
export function AppWebView(given: AppWebViewProps) {
  const guard = useTokenGuard(given);
  if (!guard) return null;
  const props = { ...given, ...guard };
  return isAndroid || isTablet ? <WebViewWithUserAgent {...props} /> : <PlexarnNativeWebView {...props} />;
}
