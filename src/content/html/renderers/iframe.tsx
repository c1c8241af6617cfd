/*
 * Turns an iframe element into a native video player or a web view. The src is first made a whole
 * address and then a loadable one, and an element without a usable src draws nothing. YouTube and
 * Vimeo addresses go to the player, the rest to a memoized web view that decides which requests
 * may proceed. Sizes come from the attributes, then from the style, then from defaults.
 */
import { memo, useRef } from 'react';
import { StyleSheet, View, type DimensionValue, type ViewStyle } from 'react-native';
import { getVideoInfo } from '@/lib/videoInfo';
import { isRefused } from '@/navigation/links/outside';
import type { ShouldStartLoadRequest } from '@/platform/webView';
import { loadableAddress } from '@/store/config';
import { EmbeddedVideoPlayer } from '../../players/EmbeddedVideoPlayer';
import { AppWebView } from '../../webView/AppWebView';
import { frameApart } from '../../webView/pages';
import type { ElementRenderer } from '../types';
import { addressOf } from './address';

/** What a browser gives a frame that names no height. */
const USUAL_HEIGHT = 150;

interface FrameProps {
  uri: string;
  referer?: string;
  /** The page around a frame that asks to be kept apart. */
  html?: string;
  width: DimensionValue;
  height: DimensionValue;
  noFlex?: boolean;
  disableWrapper?: boolean;
  inlinePlayback?: boolean;
}

/** Stays on its own address once that is loaded: a link in an embed never takes over the frame. */
const IframeWebView = memo(({ uri, referer, html, width, height, ...look }: FrameProps) => {
  const { noFlex, disableWrapper, inlinePlayback } = look;
  const hasLoaded = useRef(false);
  const settle = () => void (hasLoaded.current = true);
  const own = html ? new URL(referer || 'about:blank').href : uri;
  // Frames inside the page may load what they like. The top one never gets a refused address.
  // Until the first load has ended it may go anywhere else, so redirects work, and afterwards only
  // to its own address.
  const mayLoad = ({ url, isTopFrame }: ShouldStartLoadRequest) =>
    isTopFrame === false || (!isRefused(url) && (!hasLoaded.current || url === own));

  const frame = (
    <AppWebView
      source={html ? { html, baseUrl: referer } : { uri, headers: referer ? { Referer: referer } : undefined }}
      scrollEnabled={false}
      allowsFullscreenVideo
      allowsInlineMediaPlayback={inlinePlayback}
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={mayLoad}
      // The frame itself must not lead the page around it away.
      onLoadStart={html ? settle : undefined}
      onLoadEnd={settle}
      containerStyle={styles.noFlex}
      style={[styles.frame, { width, height }, noFlex && styles.noFlex]}
    />
  );
  return disableWrapper ? frame : <View style={styles.wrapper}>{frame}</View>;
});

/** What YouTube's embeds of a playlist or of a channel's live stream have for an id. Their query says which. */
const seriesIds = ['videoseries', 'live_stream'];

/**
 * Reads "640px" as 640. A missing attribute, "auto" and "0" all give undefined, so that the next
 * source of the size is asked.
 */
const leadingNumber = (attribute = '') => parseInt(attribute, 10) || undefined;

export const iframeRender =
  (
    referer?: string,
    noFlex?: boolean,
    disableWrapper?: boolean,
    inlinePlayback?: boolean,
    playerWidth?: number,
  ): ElementRenderer =>
  (element) => {
    const src = addressOf(element);
    if (!src) return null;
    const uri = loadableAddress(src, element.baseUrl);
    const { attributes } = element.tnode;
    const style = element.style as ViewStyle;
    const widest = element.sharedProps.computeEmbeddedMaxWidth(element.contentWidth, 'iframe');
    const height = leadingNumber(attributes.height) ?? style.height ?? USUAL_HEIGHT;
    const width = leadingNumber(attributes.width) ?? style.width ?? widest;

    const { provider, id, url } = getVideoInfo(uri);
    if (provider === 'vimeo' || provider === 'youtube') {
      // A single video is rebuilt from its id as a watch address. A series keeps its url, as its
      // id alone wouldn't tell which one it is.
      const isSingle = provider === 'youtube' && !seriesIds.includes(id!);
      return (
        <EmbeddedVideoPlayer
          key={uri}
          url={isSingle ? `https://www.youtube.com/watch?v=${id}` : url}
          width={playerWidth ?? (typeof width === 'number' ? Math.min(width, widest) : widest)}
          controls
          autoPlay={false}
        />
      );
    }
    // The attribute counts even when it is empty, as in a bare "sandbox".
    const html = 'sandbox' in attributes ? frameApart(uri, attributes) : undefined;
    const look = { referer, html, width, height, noFlex, disableWrapper, inlinePlayback };
    // A new address gets a new component through the key. Otherwise hasLoaded would stay true from
    // the old address, and redirects of the new one would be refused.
    return <IframeWebView key={`IframeWebView-${uri}`} uri={uri} {...look} />;
  };

const styles = StyleSheet.create({
  wrapper: { overflow: 'hidden' },
  frame: { maxWidth: '100%', backgroundColor: 'transparent' },
  noFlex: { flex: 0 },
});
