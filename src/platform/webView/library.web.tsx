/*
 * Shows web pages in a sandboxed iframe behind the props and methods of react-native-webview.
 * `WebView` turns its source into a first visit, `useVisits` supplies the page for it, and `Frame`
 * draws that page. A page held as HTML reports its loading, links and scrolling by messages, which
 * `hear` turns into the library's events; for one shown by its address, the iframe's own load
 * event calls `finish`. Orders from the app go the other way, through `post`, except those that
 * lead to another page, which become visits.
 */
import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { ActivityIndicator, type NativeSyntheticEvent, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import type { WebViewProps } from 'react-native-webview';
import { openUrl } from '../links';
import { openTab } from '../standIns/tabs';
import type { FrameMessage, FrameOrder } from './frameScript';
import type { Page } from './loadPage';
import { useVisits, type Visit } from './useVisits';

type WebViewRef = {
  injectJavaScript(script: string): void;
  postMessage(message: string): void;
  reload(): void;
  goBack(): void;
  goForward(): void;
  requestFocus(): void;
};

type Props = WebViewProps & { ref?: Ref<WebViewRef> };

const toEvent = <T,>(nativeEvent: T) => ({ nativeEvent }) as NativeSyntheticEvent<T>;

/** A frame that was taken away meanwhile has no parent. */
const isWithin = ({ parent }: Window, page: Window): boolean =>
  parent === page || (Boolean(parent) && parent.parent !== parent && isWithin(parent, page));

/**
 * The message doesn't tell how long the page is, so its height is taken as what is in view plus
 * what lies above: 200 scrolled in a frame 600 high gives 800.
 */
const toScrollEvent = ({ x, y }: { x: number; y: number }, { clientWidth: width, clientHeight: height }: Element) =>
  toEvent({
    contentOffset: { x, y },
    contentInset: { top: 0, left: 0, bottom: 0, right: 0 },
    contentSize: { width, height: height + y },
    layoutMeasurement: { width, height },
    zoomScale: 1,
  });

/** Where a script sends its page. A frame that went there by itself would leave the bridge behind. */
const destinationOf = (script: string): string | undefined => {
  // Matches only a script that begins with this assignment of a double-quoted text without quotes
  // inside. The text is parsed as JSON to undo its escapes; any other script gives undefined and
  // is run in the page.
  const literal = /^window\.location\.href = ("[^"]*");/.exec(script)?.[1];
  return literal && JSON.parse(literal);
};

const readSource = (source: WebViewProps['source'] = { html: '' }): Visit =>
  'html' in source
    ? { url: source.baseUrl ?? '', html: source.html }
    : { url: source.uri, headers: source.headers as Record<string, string> | undefined };

/** A page of another site keeps its own origin. Any other has none, or it would reach what the app stores. */
function rightsOf({ url, html }: Page) {
  // A relative address is resolved against the app's own and so isn't foreign, nor is a page that
  // comes as HTML, whatever its address.
  const rights = 'allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox allow-modals';
  const isForeign = html === undefined && new URL(url, location.href).origin !== location.origin;
  return isForeign ? `${rights} allow-same-origin` : rights;
}

function Frame({ ref, start, ...props }: Props & { start: Visit }) {
  const frame = useRef<HTMLIFrameElement>(null);
  const [isLoaded, setLoaded] = useState(false);

  const { mediaPlaybackRequiresUserAction: mediaNeedsTap = true, scrollEnabled = true } = props;

  // Reads `visits`, which is declared below, so handlers and effects may call it, but nothing may
  // while `useVisits` itself is still running in the first render.
  const describe = (loading: boolean, title = '') => ({
    url: visits.url || 'about:blank',
    title,
    loading,
    canGoBack: visits.canGoBack,
    canGoForward: visits.canGoForward,
    lockIdentifier: 0,
  });

  const visits = useVisits(start, {
    scripts: () => ({
      before: props.injectedJavaScriptBeforeContentLoaded ?? '',
      after: props.injectedJavaScript ?? '',
      mediaNeedsTap,
    }),
    onDownload: (downloadUrl) => props.onFileDownload?.(toEvent({ downloadUrl })),
    onStart() {
      setLoaded(false);
      props.onLoadStart?.(toEvent({ ...describe(true), navigationType: 'other' }));
      props.onNavigationStateChange?.({ ...describe(true), navigationType: 'other' });
    },
    onFailure(description) {
      const event = toEvent({ ...describe(false), code: -1, description });
      props.onError?.(event);
      props.onLoadEnd?.(event);
    },
  });
  const { page, failure } = visits;

  // An answer of 400 or more still counts as loaded: `onHttpError` comes first, then `onLoad` and
  // `onLoadEnd` as usual. A page without a status is taken for 200.
  function finish(title?: string) {
    setLoaded(true);
    const navigation = { ...describe(false, title), navigationType: 'other' as const };
    const statusCode = page?.status ?? 200;
    if (statusCode >= 400) props.onHttpError?.(toEvent({ ...describe(false), statusCode, description: '' }));
    props.onLoad?.(toEvent(navigation));
    props.onLoadEnd?.(toEvent(navigation));
    props.onNavigationStateChange?.(navigation);
  }

  // A link for a new window goes to `onOpenWindow` or a tab, and `onShouldStartLoadWithRequest`
  // isn't asked. For the others only an explicit `false` refuses, so having no handler lets them
  // pass. What isn't http or https is left to `openUrl`.
  function visit(url: string, inNewWindow: boolean) {
    if (inNewWindow) {
      if (props.onOpenWindow) props.onOpenWindow(toEvent({ targetUrl: url }));
      else openTab(url);
      return;
    }
    const request = { ...describe(false), url, navigationType: 'click' as const, isTopFrame: true };
    if (props.onShouldStartLoadWithRequest?.(request) === false) return;
    if (/^https?:/.test(url)) visits.open(url);
    else openUrl(url).catch(() => {});
  }

  const hear = useRef<(message: FrameMessage) => void>(undefined);
  // Runs after every render, so that the listener below, which is added only once, still calls the
  // latest props and visits.
  useEffect(() => {
    hear.current = (message) => {
      if (message.kind === 'message') props.onMessage?.(toEvent({ ...describe(false), data: message.data }));
      if (message.kind === 'loaded') finish(message.title);
      if (message.kind === 'visit') visit(message.url, message.inNewWindow);
      if (message.kind === 'scroll') props.onScroll?.(toScrollEvent(message, frame.current!));
      if (message.kind === 'pull' && scrollEnabled) {
        // The event is repeated on the iframe and bubbles, so that what lies around it can follow
        // the pull. Its `clientY` is the finger's height on the screen, so the difference between
        // two events counts, not the place.
        frame.current?.dispatchEvent(new MouseEvent(message.type, { bubbles: true, clientY: message.y }));
      }
    };
  });
  useEffect(() => {
    const listen = ({ source, data }: MessageEvent<FrameMessage>) => {
      const page = frame.current?.contentWindow;
      if (!page || !source) return;
      // On a phone the frames within a page can send messages too.
      if (source === page || (data.kind === 'message' && isWithin(source as Window, page))) hear.current?.(data);
    };
    addEventListener('message', listen);
    return () => removeEventListener('message', listen);
  }, []);

  // The bridge runs what has a `run`; a plain string is left to the page's own listeners. The
  // target is `*` because a sandboxed page without an origin can't be named by one.
  const post = (message: FrameOrder | string) => frame.current?.contentWindow?.postMessage(message, '*');
  useImperativeHandle(ref, () => ({
    injectJavaScript(run) {
      const url = destinationOf(run);
      // Takes the same way as a pressed link, so `onShouldStartLoadWithRequest` can refuse it.
      if (url) visit(url, false);
      else post({ run });
    },
    postMessage: post,
    reload: visits.reload,
    goBack: () => visits.go(-1),
    goForward: () => visits.go(1),
    requestFocus: () => frame.current?.focus(),
  }));

  const { startInLoadingState, renderLoading, renderError, style, containerStyle } = props;
  const isBridged = page?.html !== undefined;
  return (
    <View testID={props.testID} style={boxOf(StyleSheet.flatten([styles.container, containerStyle, style]) ?? {})}>
      {page && (
        <iframe
          key={visits.id}
          ref={frame}
          title={props['aria-label'] ?? 'Page'}
          src={isBridged ? undefined : page.url}
          srcDoc={page.html}
          sandbox={rightsOf(page)}
          allow={`${mediaNeedsTap ? '' : 'autoplay; '}fullscreen; encrypted-media; picture-in-picture`}
          scrolling={scrollEnabled ? undefined : 'no'}
          onLoad={isBridged ? undefined : () => finish()}
          style={frameStyle}
        />
      )}
      {startInLoadingState && !isLoaded && !failure && (
        <View style={styles.cover}>{renderLoading?.() ?? <ActivityIndicator />}</View>
      )}
      {failure && (
        <View style={styles.cover}>
          {renderError?.(undefined, -1, failure) ?? <Text>The page could not be loaded.</Text>}
        </View>
      )}
    </View>
  );
}

/** In a browser `flex` would set a given height aside. */
const boxOf = ({ flex, ...box }: ViewStyle): ViewStyle =>
  box.height === undefined ? { flex, ...box } : { flexGrow: flex, ...box };

const frameStyle = { border: 0, width: '100%', height: '100%' };

const styles = StyleSheet.create({
  container: { flex: 1, backgroundColor: '#fff', overflow: 'hidden' },
  cover: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center', backgroundColor: '#fff' },
});

/**
 * The part of react-native-webview that the app and its libraries use, in a frame. Metro puts it in the library's
 * place.
 */
export function WebView(props: Props) {
  // The key is made from the content of the source, so an equal source in a new object keeps the
  // page. Another address, HTML or header mounts a new `Frame`, with its state and visits starting
  // afresh.
  const start = readSource(props.source);
  return <Frame key={JSON.stringify(start)} start={start} {...props} />;
}

WebView.isFileUploadSupported = async () => true;

export default WebView;
