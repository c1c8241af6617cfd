/*
 * Draws an audio block in one of two ways. When useLocalAsset gives an address for the sound,
 * LocalAudioPlayer plays it; otherwise a web view loads a page that holds the browser's own audio
 * element. App and page talk in two directions: commands go in as injected script, and the page's
 * state comes back as messages. The state kept here decides whether a touch area lies over the
 * page's play button, and a raised key replaces the page as a whole.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PLAYER_STATE } from '@/content/players/pages/page';
import { useActivePlayer } from '@/content/players/useActivePlayer';
import { useInView } from '@/content/players/useInView';
import { AppWebView, type WebViewHandle } from '@/content/webView/AppWebView';
import { leftToRight } from '@/platform/layoutDirection';
import { isIos, select } from '@/platform/os';
import { DebouncedTouchableWithoutFeedback } from '@/ui/buttons';
import { useLocalAsset } from '@/ui/images';
import { updateMediaState } from '../actions';
import { Caption } from '../frame/BlockHtml';
import { INSET } from '../frame/layout';
import type { BlockRenderProps } from '../renderer/types';
import { audioPage } from './audioPage';
import { LocalAudioPlayer } from './LocalAudioPlayer';

const COMMAND_DELAY = 100;
const stayPaused = () => {};

function StreamedAudio({ block, id, t, dispatch, width }: BlockRenderProps & { width: number }) {
  const page = useRef<WebViewHandle>(null);
  const [state, setState] = useState('');
  // Part of the web view's React key. Going from 1 to 2 unmounts the page and mounts a fresh one,
  // which silences the sound without any help from the page's script.
  const [key, setKey] = useState(1);
  // A page that was rebuilt to stop it must not start again.
  const autoplay = Boolean(block.data?.autoplay) && key === 1;

  // Leaving the playing state here brings the touch area back over the rebuilt page.
  const { key: playerId, activate } = useActivePlayer(id, () => {
    setState(PLAYER_STATE.ended);
    setKey(key + 1);
  });
  // The script runs inside the page, where `player` is the global that audioPage's script sets.
  // The web view may be gone once the 100 ms have passed, hence the optional call.
  const command = (name: 'play' | 'pause') =>
    setTimeout(() => page.current?.injectJavaScript(`player.${name}(); true;`), COMMAND_DELAY);
  // The first callback does nothing, so a sound paused here isn't resumed by the app. The guard
  // spares a page that isn't playing the command.
  useInView(stayPaused, () => state === PLAYER_STATE.playing && command('pause'), { isSound: true });

  // Both start and hear pass through here, so the player becomes the active one whether playback
  // began in the app or in the page.
  const enter = (next: string) => {
    setState(next);
    if (next === PLAYER_STATE.playing) activate();
  };
  const start = () => {
    command('play');
    enter(PLAYER_STATE.playing);
  };
  // A report equal to the current state stops here, so it neither activates the player again nor
  // dispatches.
  const hear = (reported: string) => {
    if (reported === state) return;
    enter(reported);
    dispatch(updateMediaState(reported, playerId));
  };

  return (
    <View style={[styles.row, { width }]}>
      <AppWebView
        key={`${playerId}${key}`}
        ref={page}
        source={{ html: audioPage({ ...block.data, autoplay }) }}
        style={styles.page}
        originWhitelist={['*']}
        javaScriptEnabled
        scrollEnabled={false}
        mediaPlaybackRequiresUserAction={isIos && !autoplay}
        onMessage={({ nativeEvent }) => hear(nativeEvent.data)}
      />
      {state !== PLAYER_STATE.playing && (
        <DebouncedTouchableWithoutFeedback
          accessibilityRole="button"
          accessibilityLabel={t('player:play')}
          onPress={start}
        >
          <View style={styles.start} />
        </DebouncedTouchableWithoutFeedback>
      )}
    </View>
  );
}

export function AudioBlock(props: BlockRenderProps) {
  const { block, id, viewWidth, wrapStyle } = props;
  const isFull = block.style?.align === 'full';
  // A full-width block takes back the inset on both sides: were INSET 15, a viewWidth of 345 would
  // give 375.
  const width = viewWidth + (isFull ? 2 * INSET : 0);
  const localAsset = useLocalAsset(block.data?.src);

  if (localAsset) {
    return (
      <View style={[styles.local, wrapStyle]}>
        <LocalAudioPlayer id={id} uri={localAsset} width={width} />
      </View>
    );
  }
  return (
    <View style={[wrapStyle, { paddingHorizontal: isFull ? 0 : INSET }]}>
      <StreamedAudio {...props} width={width} />
      <Caption of={props} html={block.data?.caption} />
    </View>
  );
}

const styles = StyleSheet.create({
  local: { height: select({ android: 70, ios: 50 }), justifyContent: 'center', paddingHorizontal: INSET },
  // The page's controls run from left to right in every language.
  row: { height: select({ android: 60, ios: 40 }), ...leftToRight },
  // Android crashes over a wholly opaque web view in a screen that slides.
  page: { backgroundColor: 'transparent', opacity: 0.99 },
  // Over the page's play button.
  start: { position: 'absolute', width: 70, height: 70 },
});
