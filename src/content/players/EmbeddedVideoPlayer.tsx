/*
 * Shows a video from a link or an embed code and picks the way to play it: the downloaded copy, an
 * offline notice, or a web view with the page that `pageFor` builds. `usePlayback` holds the refs
 * and handlers for both the native player and the web view, so either one feeds the same playback
 * state. A Vimeo page stays idle until its load has ended and `loadVimeoCall` is injected; the
 * other pages start from their own source.
 */
import { NavigationContext } from '@react-navigation/native';
import { use, useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getVideoInfo, type VideoInfo } from '@/lib/videoInfo';
import { heightOf16By9 } from '@/lib/videoSize';
import { getNavigationService, handleVideoRequest } from '@/navigation';
import type { ShouldStartLoadRequest } from '@/platform/webView';
import { getReferer } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useLocalAsset } from '@/ui/images';
import { AppActivityIndicator } from '@/ui/loaders';
import { useWhen } from '@/ui/react/useWhen';
import { useTheme, type GlobalStyles } from '@/ui/theme';
import { AppWebView } from '../webView/AppWebView';
import { LocalVideoPlayer } from './LocalVideoPlayer';
import { OfflineVideo } from './OfflineVideo';
import { pageFor } from './pages';
import type { PlayerOptions } from './pages/page';
import { loadVimeoCall } from './pages/vimeo';
import { useFullscreen } from './useFullscreen';
import { usePlayback, type PlaybackProps } from './usePlayback';
import { vimeoLinkOf } from './videoLinks';
import { getVimeoEmbedData } from './vimeoEmbed';

export interface EmbeddedVideoPlayerProps extends PlayerOptions, PlaybackProps {
  /** A link or an embed code. */
  url: string;
  /** A Vimeo video fills its page, on the theme's background. */
  responsive?: boolean;
  /**
   * Replaces the theme's styles as a whole; the two are not merged.
   */
  global?: GlobalStyles;
  /**
   * Handed to the web view alone, so neither a downloaded copy nor the offline notice reports it.
   */
  onLoadStart?: () => void;
}

/** A Vimeo video's own size. */
function usePlayerDimensions({ provider, url }: VideoInfo) {
  const [size, setSize] = useState<{ width: number; height: number }>();
  useEffect(() => {
    if (provider !== 'vimeo') return;
    // A failed lookup is swallowed and a missing or zero side is ignored. The size then stays
    // undefined and `OfflineVideo` falls back to 16:9, so it never divides by a zero width.
    getVimeoEmbedData(vimeoLinkOf(url)).then(
      (data) => data?.width && data.height && setSize({ width: data.width, height: data.height }),
      () => {},
    );
  }, [provider, url]);
  return size;
}

/** Web views are slow to make, so the screen around them is drawn first. */
function useIsFirstFrame() {
  const [isFirst, setFirst] = useState(true);
  useEffect(() => {
    // Cancelled on unmount, so a player that is gone by the next frame sets no state.
    const frame = requestAnimationFrame(() => setFirst(false));
    return () => cancelAnimationFrame(frame);
  }, []);
  return isFirst;
}

/**
 * An empty layer while the page loads. It stands outside the component so that its identity
 * doesn't change between renders.
 */
const renderLoading = () => <View style={StyleSheet.absoluteFill} />;

function Player(props: EmbeddedVideoPlayerProps) {
  const { url, width, responsive = false, onLoadStart } = props;
  const { colors, global: themeStyles } = useTheme();
  const { global = themeStyles } = props;
  // Read straight from the context, which is undefined outside a navigator, where `useNavigation`
  // would throw. `mayLoad` then falls back to the navigation service.
  const navigation = use(NavigationContext);
  const videoInfo = getVideoInfo(url);
  const { provider } = videoInfo;
  // Without a provider, as with a plain file, this stays false even when the phone is offline.
  const lacksNetwork = useAppSelector(({ network }) => !!provider && !network.online);
  const siteUrl = useAppSelector(({ config }) => config.server_url);
  const localAsset = useLocalAsset(url);
  const playerDimensions = usePlayerDimensions(videoInfo);
  const loading = useIsFirstFrame();
  const playback = usePlayback(props, provider);
  const { page, localPlayer, handleMessage, handlePlay, handleLocalEnd } = playback;
  const wholeScreen = useFullscreen(playback.isFullscreen, playback.leaveFullscreen);
  useWhen(lacksNetwork, playback.rest);

  // Another page would start the video anew, so later options are not heeded, nor another width: the page fills its view.
  const [first] = useState(props);
  const options = useMemo(() => ({ ...first, videoInfo, referer: getReferer() }), [first, videoInfo]);
  const source = useMemo(() => pageFor(options, colors.bodyFrontBg, siteUrl), [options, colors.bodyFrontBg, siteUrl]);
  // Full screen gives its own measures; otherwise the height follows the width, so 320 gives 180.
  const playerWidth = wholeScreen?.width ?? width;
  const playerHeight = wholeScreen?.height ?? heightOf16By9(width);
  const size = { width: playerWidth, height: playerHeight };

  // `pageFor` has no page for a service that the app doesn't play. The early returns stand below
  // the hooks, whose order must be the same in each render.
  if (!source) return null;
  if (loading) {
    return (
      <View style={size}>
        <AppActivityIndicator style={styles.spinner} />
      </View>
    );
  }
  // Comes before the network check, so a downloaded copy plays offline too.
  if (localAsset) {
    return (
      <LocalVideoPlayer
        ref={localPlayer}
        url={localAsset}
        link={url}
        width={width}
        sourceProps={options}
        color={colors}
        onPlay={handlePlay}
        onEnd={handleLocalEnd}
        containerStyle={global.localVideoContainer}
        style={global.localVideoPlayer}
      />
    );
  }
  // Only a video that hasn't started is replaced. Later the web view must stay mounted, or the
  // page and its position would be lost, so the notice is laid over it instead.
  if (lacksNetwork && !playback.hasStarted) {
    return <OfflineVideo width={width} playerDimensions={playerDimensions} global={global} />;
  }

  // The injected call needs the function that the page's script defines, hence the wait for the
  // end of the load. A second load end in the same page is harmless, as the function returns once
  // a player exists.
  const handleLoadEnd = () => {
    if (provider !== 'vimeo') return;
    page.current?.injectJavaScript(loadVimeoCall(options, responsive, responsive ? colors.bodyFrontBg : '#000'));
  };
  // A frame in an embed code may go to such an address by itself.
  const mayLoad = (request: ShouldStartLoadRequest) =>
    !request.isAfterPress || handleVideoRequest(request, navigation ?? getNavigationService());
  // Without `autoPlay` the web view waits for a press before media may start, except for Wistia.
  // With `fullscreen` set, inline playback is off.
  return (
    <View style={size}>
      <AppWebView
        ref={page}
        source={source}
        style={[styles.page, size, global.webVideoPlayer]}
        startInLoadingState
        renderLoading={renderLoading}
        javaScriptEnabled
        originWhitelist={['*']}
        allowsInlineMediaPlayback={!options.fullscreen}
        mediaPlaybackRequiresUserAction={provider !== 'wistia' && !options.autoPlay}
        allowsFullscreenVideo
        scrollEnabled={false}
        onLoadStart={onLoadStart}
        onLoadEnd={handleLoadEnd}
        onMessage={handleMessage}
        onShouldStartLoadWithRequest={mayLoad}
      />
      {/* Below it the video keeps its place. */}
      {lacksNetwork && (
        <View style={StyleSheet.absoluteFill}>
          <OfflineVideo width={width} global={global} />
        </View>
      )}
    </View>
  );
}

/** The one player of the site's videos. A list that reuses a row for another video gets a new player. */
export const EmbeddedVideoPlayer = (props: EmbeddedVideoPlayerProps) => <Player key={props.url} {...props} />;

const styles = StyleSheet.create({
  spinner: { marginTop: 50 },
  page: { backgroundColor: '#000' },
});
