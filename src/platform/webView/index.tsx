import buildConfig from 'build-config';
import { randomUUID } from 'expo-crypto';
import { useMemo, useRef, useState, type Ref } from 'react';
import { PixelRatio, type GestureResponderEvent, type NativeSyntheticEvent } from 'react-native';
import { WebView as LibraryWebView, type WebViewProps as LibraryProps } from 'react-native-webview';
import type { ShouldStartLoadRequest as LoadRequest, WebViewMessage } from 'react-native-webview/lib/WebViewTypes';
import { openUrl } from '../links';
import { isIos } from '../os';
import { pageScript, pageScriptElement, putFirst, readPageMessage } from './pageScript';
import { watchPresses } from './presses';
import { useFileGuard } from './useFileGuard';
import { useLife } from './useLife';

export type { WebViewNavigation } from 'react-native-webview';

/** Whether somebody has just pressed something in the page. */
interface Cause {
  isAfterPress?: boolean;
}
export type ShouldStartLoadRequest = LoadRequest & Cause;
export type WebViewMessageEvent = NativeSyntheticEvent<WebViewMessage & Cause>;

export interface WebViewProps extends LibraryProps {
  /**
   * Somebody pressed something to see this page, which may also turn out to be a file. Until it is there it may lead on
   * to another app, as redirects do.
   */
  isOpenedByPress?: boolean;
  /** Lets the page that the phone has ended open again, once what it needs is there. */
  reopen?: (open: () => void) => unknown;
}

export type WebView<P = undefined> = LibraryWebView<P>;

const isOfWeb = (url: string) => /^(https?|about|blob|data):/i.test(url);
const isFile = (url = '') => /^file:/i.test(url);

type Source = LibraryProps['source'];

/** A page that comes with the app is a number, which the library's type leaves out. */
const isAsset = (source: unknown) => typeof source === 'number';

/** Whether the page lies on the phone, as those of custom code may. */
const isLocal = (source: Source) =>
  isAsset(source) || (source !== undefined && isFile('html' in source ? source.baseUrl : source.uri));

/** iOS takes an address without a host for a file, and ends the app when it isn't one, as `about:blank` or `tel:1`. */
const endsIos = (url = '') => isIos && /^[a-z][a-z\d+.-]*:(?!\/\/[^/?#])/i.test(url) && !isFile(url);

/** Both phones refuse pictures, sounds and films that aren't encrypted, unless the build allows them. */
const allowsPlainHttp = buildConfig.security.cleartext_traffic_enabled || buildConfig.app_type === 'dev';
const securedMedia = allowsPlainHttp
  ? ''
  : '<meta http-equiv="Content-Security-Policy" content="upgrade-insecure-requests">';

/**
 * On Android, injected scripts run after the first ones of the page. So a page of the app's own has the script in it, and
 * what such a page may lead to, which could take what it sends, is heard by another secret, which proves no press.
 */
function useGuarded(given: Source) {
  const [secret] = useState(randomUUID);
  const [laterSecret] = useState(randomUUID);
  const source = useMemo(() => {
    if (!given || isAsset(given)) return given;
    if ('html' in given) return { ...given, html: putFirst(pageScriptElement(secret) + securedMedia, given.html) };
    return endsIos(given.uri) ? { html: '' } : given;
  }, [given, secret]);
  return { source, secret, laterSecret, isLate: !isIos && source !== given };
}

/**
 * Android enlarges the texts of pages by itself, as far as the phone's settings say. iOS needs to be told, which turns off
 * its own way to make pages for wide screens readable.
 */
function textSizeScript() {
  const scale = PixelRatio.getFontScale();
  return isIos && scale !== 1
    ? `document.documentElement.style.webkitTextSizeAdjust = '${Math.round(scale * 100)}%';`
    : '';
}

/**
 * A web view that hears its own page, not the frames in it, that leaves for another app or downloads a file only after a
 * press, and that opens its page again when the phone has ended it. The library's one hears them all, takes what a
 * script does for a press, and stays blank.
 */
export function WebView({ ref, isOpenedByPress, reopen, ...props }: WebViewProps & { ref?: Ref<LibraryWebView<{}>> }) {
  const { source, originWhitelist, onShouldStartLoadWithRequest: mayLoad, onOpenWindow } = props;
  const { secret, laterSecret, isLate, ...guarded } = useGuarded(source);
  const files = useFileGuard(Boolean(isOpenedByPress), props.onFileDownload);
  const [presses] = useState(() => watchPresses(files.notePress));
  const hasBegun = useRef(false);
  const { life, end } = useLife(reopen);
  const script = pageScript(isLate ? laterSecret : secret);

  const hear = (event: WebViewMessageEvent) => {
    const proven = readPageMessage(secret, event.nativeEvent.data);
    const said = proven ?? readPageMessage(laterSecret, event.nativeEvent.data);
    if (!said) return;
    if ('isPress' in said) return proven && presses.note();
    const nativeEvent = { ...event.nativeEvent, data: said.message, isAfterPress: presses.isFresh() };
    // React's events don't let theirs be replaced.
    props.onMessage?.(Object.create(event, { nativeEvent: { value: nativeEvent, enumerable: true } }));
  };

  /** Only iOS tells the page's own requests from those of its frames. On Android no frame is there before the page. */
  const isStillOpening = ({ isTopFrame, loading }: LoadRequest) =>
    isOpenedByPress && (isIos ? isTopFrame && loading : !hasBegun.current);

  const decide = (asked: LoadRequest): boolean => {
    const request: ShouldStartLoadRequest = { ...asked, isAfterPress: presses.isFresh() };
    // To iOS a script's click is one too.
    if (request.navigationType === 'click' && !request.isAfterPress) request.navigationType = 'other';
    if (isOfWeb(request.url) || (isFile(request.url) && isLocal(source))) {
      files.noteRequest(request);
      return mayLoad ? mayLoad(request) : true;
    }
    // Without a list of its own, the library hands such an address to the system.
    const leave = () => {
      if (originWhitelist) mayLoad?.(asked);
      else openUrl(request.url).catch(() => {});
    };
    if (isStillOpening(request)) leave();
    else presses.follow(leave);
    return false;
  };

  const withTouch = (name: 'onTouchStart' | 'onTouchEnd' | 'onTouchCancel') => (event: GestureResponderEvent) => {
    presses[name](event);
    props[name]?.(event);
  };
  return (
    <LibraryWebView
      key={life}
      {...props}
      ref={ref}
      source={guarded.source}
      originWhitelist={originWhitelist ?? ['*']}
      injectedJavaScriptBeforeContentLoaded={[
        isLate ? '' : script,
        props.injectedJavaScriptBeforeContentLoaded,
        textSizeScript(),
      ].join('\n')}
      injectedJavaScript={`${script}\n${props.injectedJavaScript ?? ''}`}
      // A frame would learn the secret.
      injectedJavaScriptBeforeContentLoadedForMainFrameOnly
      injectedJavaScriptForMainFrameOnly
      onMessage={hear}
      onShouldStartLoadWithRequest={decide}
      onOpenWindow={onOpenWindow && ((event) => presses.follow(() => onOpenWindow(event)))}
      onLoadStart={(event) => {
        hasBegun.current = true;
        files.noteStart();
        props.onLoadStart?.(event);
      }}
      onContentProcessDidTerminate={(event) => {
        end();
        props.onContentProcessDidTerminate?.(event);
      }}
      onRenderProcessGone={(event) => {
        end();
        props.onRenderProcessGone?.(event);
      }}
      onTouchStart={withTouch('onTouchStart')}
      onTouchEnd={withTouch('onTouchEnd')}
      onTouchCancel={withTouch('onTouchCancel')}
      {...files.guarded}
    />
  );
}

/** The library's types leave this method out. */
type WithUploads = typeof LibraryWebView & { isFileUploadSupported: () => Promise<boolean> };

/** Whether pages can offer files of the phone for upload. */
export const isFileUploadSupported = (): Promise<boolean> => (LibraryWebView as WithUploads).isFileUploadSupported();
