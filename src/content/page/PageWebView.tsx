import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { KeyboardAvoidingView, ScrollView, StyleSheet, View } from 'react-native';
import { getExternalCodeSetup } from '@/hooks';
import { useTranslation } from '@/i18n';
import { isSameSite } from '@/lib/urls';
import { isRefused, openLinkUrl, shouldOpenInExternalBrowser, useScreenProps, type Navigation } from '@/navigation';
import { isAndroid, select } from '@/platform/os';
import { RefreshControl } from '@/platform/refreshControl';
import type { ShouldStartLoadRequest } from '@/platform/webView';
import { useAppSelector } from '@/store/react/useAppSelector';
import { EmptyListView } from '@/ui/lists/EmptyListView';
import { AppActivityIndicator } from '@/ui/loaders';
import { useSpoken } from '@/ui/react/useSpoken';
import type { WebViewHandle } from '../webView/AppWebView';
import { AutoHeightWebView } from '../webView/AutoHeightWebView';
import { readJson } from '../webView/pageFeatures';
import type { PageLinks } from './pageLinks';
import { backgroundCss, innerScrollScript, titleScript, type pageSource } from './request';

interface Props {
  navigation: Navigation;
  url: string;
  index: number;
  source: ReturnType<typeof pageSource>;
  isCurrent: boolean;
  links: PageLinks;
  /** The room that a tab bar over the page needs. */
  bottomSpace: number;
  onTitle: (html: string) => void;
  onLoad: () => void;
  onError: () => void;
  onFileDownload: (url: string) => void;
}

export const PageSpinner = () => <AppActivityIndicator style={styles.spinner} />;

function PageError({ code, online }: { code: number; online: boolean }) {
  const { t } = useTranslation();
  const text = t('common:somethingWrong');
  useSpoken(online ? text : undefined);
  return (
    <View style={styles.error}>
      <EmptyListView online={online} emptyText={{ title: String(code), text }} />
    </View>
  );
}

/** Acts when the network is back. A page that never had a network gets a new web view, by this key. */
function useReconnection(online: boolean, act: () => void): string {
  const [hasBeenOnline, setHasBeenOnline] = useState(online);
  if (online && !hasBeenOnline) setHasBeenOnline(true);
  const wasCutOff = useRef(false);
  const follow = useEffectEvent(() => {
    if (online && wasCutOff.current) act();
    wasCutOff.current = !online && hasBeenOnline;
  });
  useEffect(() => follow(), [online]);
  return String(hasBeenOnline);
}

/** The page itself, which a pull reloads. */
export function PageWebView({ navigation, url, index, source, links, ...props }: Props) {
  const { pageScreenHooksApi: hooks } = getExternalCodeSetup();
  const screenProps = useScreenProps();
  const online = useAppSelector(({ network }) => network.online);
  const siteUrl = useAppSelector(({ config }) => config.server_url);
  const background = useAppSelector(({ settings }) => settings.settings.theme_options?.body_background);
  const injectedJavaScript = useMemo(() => titleScript() + (isAndroid ? innerScrollScript : ''), []);
  const webView = useRef<WebViewHandle>(null);
  const isLoading = useRef(false);
  // Android would take every move down the page for a pull.
  const [isAtTop, setAtTop] = useState(true);
  // Android sees only how far the page itself has scrolled: scrolling up in a form within it would reload the page.
  const [scrollsInside, setScrollsInside] = useState(false);

  // A reload repeats the first request, so with a newer token the page is asked for afresh.
  const [asked, setAsked] = useState({ source, times: 1 });
  const reload = () =>
    source === asked.source ? webView.current?.reload() : setAsked({ source, times: asked.times + 1 });
  // What was typed into a page is worth more than a newer copy.
  const hasLoaded = useRef(false);
  const loadWhatFailed = () => props.isCurrent && !hasLoaded.current && reload();
  const key = `${useReconnection(online, loadWhatFailed)} ${asked.times}`;

  const isAllowedByCustomCode = (req: ShouldStartLoadRequest, event: unknown): boolean => {
    if (!hooks.shouldStartLoadWithRequest) return true;
    const answer = hooks.shouldStartLoadWithRequest({
      index,
      req,
      event,
      isLoading: isLoading.current,
      isFocused: navigation.isFocused(),
      isExternalDeeplink: !req.url.startsWith('http'),
      onNext: links.push,
      openExternal: links.openExternal,
      shouldOpenInExternalBrowser,
      attemptDeepLink: links.attempt,
      currentUrl: url,
      nextUrl: req.url,
      isSameSite,
    });
    return Boolean(answer);
  };

  const mayLoad = (req: ShouldStartLoadRequest, event?: unknown): boolean => {
    const isFrame = req.isTopFrame === false;
    if ((!isFrame && isRefused(req.url)) || !isAllowedByCustomCode(req, event)) return false;
    if (isFrame || /^(https?|about):/i.test(req.url)) return true;
    // A page that leads on to another app stays where it is.
    openLinkUrl(req.url);
    return false;
  };

  const ofCustomCode = {
    useWebKit: hooks.useWebKit,
    ...hooks.webViewProps({ url, index, online, screenProps, source, injectedJavaScript }),
  };
  return (
    <ScrollView
      // With two scroll views that answer it, a tap on an iPhone's clock scrolls neither. The page should.
      scrollsToTop={false}
      style={styles.fill}
      contentContainerStyle={[styles.fill, { paddingBottom: props.bottomSpace }]}
      refreshControl={
        <RefreshControl
          refreshing={false}
          enabled={isAtTop && !scrollsInside}
          tintColor="#ffffff00"
          onRefresh={reload}
        />
      }
    >
      <KeyboardAvoidingView
        enabled={isAndroid}
        behavior={select({ ios: 'padding', android: 'height' })}
        keyboardVerticalOffset={90}
        style={styles.fill}
      >
        <AutoHeightWebView
          key={key}
          webViewRef={webView}
          source={source}
          containerStyle={styles.fill}
          scrollEnabled
          // On iOS a page that bounces keeps the pull to itself.
          bounces={false}
          heightValue="100%"
          onLinkPress={links.press}
          javaScriptEnabled
          domStorageEnabled
          allowsFullscreenVideo
          allowsInlineMediaPlayback
          mediaPlaybackRequiresUserAction={false}
          // Android's web view takes only a number here.
          decelerationRate={select({ ios: 0.998, android: 0.985 })}
          automaticallyAdjustContentInsets={false}
          startInLoadingState
          renderLoading={() => <PageSpinner />}
          renderError={(_domain, code) => <PageError code={code} online={online} />}
          injectedJavaScript={injectedJavaScript}
          // Else the library hands all but web addresses to the system without asking, even those of frames.
          originWhitelist={['*']}
          isOpenedByPress
          onShouldStartLoadWithRequest={mayLoad}
          onNavigationStateChange={hooks.onNavigationStateChange}
          onFileDownload={({ nativeEvent }) => props.onFileDownload(nativeEvent.downloadUrl)}
          onLoadStart={() => void (isLoading.current = true)}
          onLoadEnd={() => void (isLoading.current = false)}
          onLoad={() => {
            hasLoaded.current = true;
            props.onLoad();
          }}
          onError={() => {
            hasLoaded.current = false;
            setScrollsInside(false);
            props.onError();
          }}
          {...ofCustomCode}
          injectStyle={isSameSite(url, siteUrl) ? backgroundCss(background) : ''}
          onScroll={({ nativeEvent }: { nativeEvent: { contentOffset: { y: number } } }) =>
            isAndroid && setAtTop(nativeEvent.contentOffset.y <= 0)
          }
          onMessage={({ nativeEvent }) => {
            const { scrollsInside: isInside } = readJson(nativeEvent.data);
            if (typeof isInside === 'boolean') setScrollsInside(isInside);
            else props.onTitle(nativeEvent.data);
          }}
        />
      </KeyboardAvoidingView>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  spinner: { position: 'absolute', top: 15, alignSelf: 'center', width: 60, height: 60 },
  error: { ...StyleSheet.absoluteFill, backgroundColor: '#ffffff' },
});
