import { useEffect, useId, useRef, useState } from 'react';
import type { Id } from '@/lib/id';
import { keepAwake, letSleep } from '@/platform/screen';
import type { WebViewMessageEvent } from '@/platform/webView';
import type { SeekableVideoHandle } from '@/ui/playback/SeekableVideo';
import type { WebViewHandle } from '../webView/AppWebView';
import { commandFor, leaveFullscreenCall, readPageMessage } from './pages';
import { PLAYER_STATE } from './pages/page';
import { useActivePlayer } from './useActivePlayer';
import { useInView } from './useInView';

export interface PlaybackProps {
  /** Names the player in the rule that only one plays. Without it the player makes up its own. */
  id?: Id;
  /** Once for each change of state that the page reports; the event's data is the state. A downloaded copy reports its end. */
  videoCallback?: (event: { nativeEvent: { data: string } }) => void;
  onPlay?: () => void;
  /** The video itself has loaded. Only Vimeo tells. */
  onLoadEnd?: () => void;
}

const COMMAND_DELAY = 100;

/** Follows what a player does, and pauses it for other players, other screens and other apps. */
export function usePlayback({ id, videoCallback, onPlay, onLoadEnd }: PlaybackProps, provider: string | undefined) {
  const page = useRef<WebViewHandle>(null);
  const localPlayer = useRef<SeekableVideoHandle>(null);
  const playerState = useRef('');
  const [isFullscreen, setFullscreen] = useState(false);
  const [hasStarted, setStarted] = useState(false);
  const awakeReason = useId();
  useEffect(() => () => letSleep(awakeReason), [awakeReason]);

  const command = (name: 'play' | 'pause') =>
    setTimeout(() => {
      page.current?.injectJavaScript(commandFor(provider, name));
      localPlayer.current?.[name]();
    }, COMMAND_DELAY);
  const playMedia = () => command('play');
  const pauseMedia = () => command('pause');

  const { isActive, activate } = useActivePlayer(id, () => {
    pauseMedia();
    playerState.current = PLAYER_STATE.stopped;
  });

  const isPagePlaying = () => isActive && playerState.current === PLAYER_STATE.playing && !!page.current;
  const enableVideo = () => {
    if (isPagePlaying()) playMedia();
    if (isPagePlaying() || localPlayer.current) keepAwake(awakeReason);
  };
  const disableVideo = () => {
    if (isPagePlaying()) pauseMedia();
    localPlayer.current?.pause();
    letSleep(awakeReason);
  };
  useInView(enableVideo, disableVideo);

  const handlePlay = () => {
    activate();
    onPlay?.();
  };

  const handleMessage = (event: WebViewMessageEvent) => {
    const { state, isFullscreen: wantsFullscreen } = readPageMessage(event.nativeEvent.data);
    if (wantsFullscreen !== undefined) setFullscreen(wantsFullscreen);
    // Android's pages say everything twice.
    if (!state || state === playerState.current) return;
    playerState.current = state;
    setStarted(true);
    videoCallback?.(event);
    if (state === PLAYER_STATE.playing) handlePlay();
    else letSleep(awakeReason);
    if (state === PLAYER_STATE.loaded) onLoadEnd?.();
  };

  /** A lesson may wait for its video, however that was played. */
  const handleLocalEnd = () => videoCallback?.({ nativeEvent: { data: PLAYER_STATE.ended } });

  const leaveFullscreen = () => {
    page.current?.injectJavaScript(leaveFullscreenCall);
    // A page that the phone has ended says nothing more.
    setFullscreen(false);
  };
  const rest = () => {
    disableVideo();
    if (isFullscreen) leaveFullscreen();
  };

  return {
    page,
    localPlayer,
    /** The page has a place in its video to come back to. */
    hasStarted,
    isFullscreen,
    leaveFullscreen,
    rest,
    handleMessage,
    handlePlay,
    handleLocalEnd,
  };
}
