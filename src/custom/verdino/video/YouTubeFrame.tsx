/*
 * Runs YouTube's player inside a web view and turns it into a component with props, callbacks and
 * a small handle. Commands go in as injected JavaScript; states, readiness and times come back as
 * page messages, which `read` parses and `hear` passes to the callbacks. Nothing is asked to play
 * or pause before the page has said that it is ready.
 */
import { useEffect, useImperativeHandle, useRef, useState, type Ref } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { usePlaysAlone, WebView, youtubePage, type WebViewProps } from '@/kit/views';

export interface YouTubeHandle {
  /** The answer comes to `onTime`. */
  askTime(): void;
  seekTo(seconds: number): void;
}

interface Props {
  ref?: Ref<YouTubeHandle>;
  videoId: string;
  play: boolean;
  playerVars: Record<string, number>;
  style: StyleProp<ViewStyle>;
  webViewProps?: WebViewProps;
  onReady?: () => void;
  /** With "playing", "paused" or "ended". */
  onChangeState?: (state: string) => void;
  onTime?: (currentTime: number, duration: number) => void;
}

const head = '<style>html, body { height: 100%; margin: 0; overflow: hidden; background: #000; }</style>';

/**
 * Run inside the page. Its answer arrives later as an ordinary message, which is why `askTime`
 * returns nothing.
 */
const tellTime =
  'sendMessageToApp(JSON.stringify({ currentTime: player.getCurrentTime(), duration: player.getDuration() }))';

/** The page sends a bare state word, or JSON. */
function read(data: string): { state?: string; isReady?: boolean; currentTime?: number; duration?: number } {
  // JSON `null` becomes an empty message instead of breaking `hear`. Text that does not parse is
  // taken for a state, so "PLAYING" gives `{ state: 'playing' }`.
  try {
    return JSON.parse(data) ?? {};
  } catch {
    return { state: data.toLowerCase() };
  }
}

/** YouTube's player, which takes commands once it is ready. It plays the video that it began with. */
export function YouTubeFrame({ ref, videoId, play, playerVars, style, webViewProps, ...told }: Props) {
  const webView = useRef<WebView<{}>>(null);
  // Made once and kept in state, so a later render hands the web view the same source and does not
  // reload the page in mid-film.
  const [source] = useState(() => youtubePage({ videoId, playerVars, width: '100%', height: '100%' }, head));
  const [isReady, setReady] = useState(false);
  const [isPlaying, setPlaying] = useState(false);

  // The `try` swallows errors of a command that comes before `player` exists. The closing `true`
  // gives the script a plain result, as react-native-webview advises.
  const run = (command: string) => webView.current?.injectJavaScript(`try { ${command}; } catch (error) {} true;`);
  useImperativeHandle(ref, () => ({
    askTime: () => run(tellTime),
    seekTo: (seconds) => run(`player.seekTo(${seconds}, true)`),
  }));
  // A change of `play` before readiness sends nothing; once `isReady` turns true, the effect runs
  // again with the latest value.
  useEffect(() => {
    if (isReady) run(play ? 'player.playVideo()' : 'player.pauseVideo()');
  }, [isReady, play]);
  usePlaysAlone(isPlaying, () => run('player.pauseVideo()'));

  const hear = (data: string) => {
    const message = read(data);
    if (message.isReady) {
      setReady(true);
      told.onReady?.();
    }
    // States other than "playing", such as "ended", count as not playing here, but are still
    // passed on as they came.
    if (message.state) {
      setPlaying(message.state === 'playing');
      told.onChangeState?.(message.state);
    }
    // Compared with `undefined` because 0 is a real time, at the very start of the film.
    if (message.currentTime !== undefined) told.onTime?.(message.currentTime, message.duration ?? 0);
  };

  return (
    <View style={style}>
      <WebView
        ref={webView}
        source={source}
        originWhitelist={['*']}
        allowsInlineMediaPlayback
        allowsFullscreenVideo
        mediaPlaybackRequiresUserAction={false}
        scrollEnabled={false}
        onMessage={({ nativeEvent }) => hear(nativeEvent.data)}
        {...webViewProps}
        style={[styles.page, webViewProps?.style]}
      />
    </View>
  );
}

const styles = StyleSheet.create({ page: { backgroundColor: '#000' } });
