import { useEventListener } from 'expo';
import { Image } from 'expo-image';
import { useVideoPlayer, type VideoPlayer, VideoView } from 'expo-video';
import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { tellUseBehind } from '../appState';
import { audioEvents, isSounding, restingFilms } from '../audioQueue/events';
import { isIos } from '../os';
import { useWithoutRedirects } from './redirects';
import { PROGRESS_SECONDS, type VideoProps } from './types';

export type { VideoHandle, VideoProps } from './types';

/**
 * On iOS all players of an app share one way of mixing with other apps, and what mixes isn't on the lock screen: while
 * the app's audio plays, a silent loop must not ask for it.
 */
const useKeepsLockScreen = () => useSyncExternalStore(audioEvents.add, () => isIos && isSounding());

type Loaded = Pick<VideoPlayer, 'duration' | 'availableVideoTracks'>;

function Player({ source, ref, style, poster, resizeMode = 'contain', ...props }: VideoProps) {
  const {
    paused = false,
    muted = false,
    volume = 1,
    rate = 1,
    loop = false,
    isSound = false,
    progressInterval = PROGRESS_SECONDS,
  } = props;
  const view = useRef<VideoView>(null);
  const isReady = useRef(false);
  const pausing = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [hasPlayed, setHasPlayed] = useState(false);
  const [isFullscreen, setIsFullscreen] = useState(false);
  const player = useVideoPlayer(source);
  const keepsLockScreen = useKeepsLockScreen();

  useEffect(() => {
    const isSilent = muted || volume === 0;
    Object.assign(player, {
      muted,
      volume,
      loop,
      timeUpdateEventInterval: progressInterval,
      // A silent loop in a feed neither stops the person's music nor keeps the screen on.
      audioMixingMode: !isSilent ? 'auto' : keepsLockScreen ? 'doNotMix' : 'mixWithOthers',
      keepScreenOnWhilePlaying: !isSilent,
    });
  }, [player, muted, volume, loop, progressInterval, keepsLockScreen]);

  useEffect(() => {
    // On iOS setting a rate starts the video, so the pause comes after it.
    if (player.playbackRate !== rate) Object.assign(player, { playbackRate: rate });
    if (paused) player.pause();
    else player.play();
  }, [player, paused, rate, source.uri]);

  // Each of these has the library decide anew how the app mixes, and so has a film that goes.
  useEffect(() => {
    if (paused) restingFilms.tell();
    return () => restingFilms.tell();
  }, [player, paused, muted, volume, keepsLockScreen]);

  useImperativeHandle(ref, () => ({
    seek: (currentTime) => void Object.assign(player, { currentTime }),
    enterFullscreen() {
      // A phone that is turned asks for it again.
      if (!isFullscreen) view.current?.enterFullscreen().catch(() => {});
    },
    exitFullscreen: () => void view.current?.exitFullscreen().catch(() => {}),
  }));

  const tellLoaded = ({ duration, availableVideoTracks: [track] }: Loaded) =>
    props.onLoad?.({ duration: duration || 0, width: track?.size?.width ?? 0, height: track?.size?.height ?? 0 });
  useEventListener(player, 'sourceLoad', tellLoaded);
  useEventListener(player, 'statusChange', ({ status, error }) => {
    isReady.current = status === 'readyToPlay';
    if (error) props.onError?.(error.message);
  });
  useEventListener(player, 'playingChange', ({ isPlaying }) => {
    if (isPlaying) setHasPlayed(true);
    // Also when the phone is locked over a film.
    else restingFilms.tell();
    clearTimeout(pausing.current);
    const tell = () => {
      if (isPlaying || isReady.current) props.onPausedChange?.(!isPlaying);
    };
    // On iOS a film that goes on, also after it was moved, first says for less than a frame that it doesn't play.
    if (isIos && !isPlaying && isReady.current) pausing.current = setTimeout(tell, 100);
    else tell();
  });
  useEffect(() => () => clearTimeout(pausing.current), [player]);
  useEventListener(player, 'timeUpdate', ({ currentTime }) => {
    if (!player.playing) return;
    if (isFullscreen) tellUseBehind();
    props.onProgress?.({ currentTime, duration: player.duration });
  });
  useEventListener(player, 'playToEnd', () => !loop && props.onEnd?.());

  // A file on the phone may have loaded or failed before anybody listened.
  const catchUp = useEffectEvent(() => {
    isReady.current = player.status === 'readyToPlay';
    if (isReady.current) tellLoaded(player);
    if (player.status === 'error') props.onError?.('The video had failed before it was shown');
  });
  useEffect(() => catchUp(), [player]);

  return (
    <View style={style} pointerEvents="none">
      {!isSound && (
        <VideoView
          ref={view}
          player={player}
          style={StyleSheet.absoluteFill}
          contentFit={resizeMode}
          // On iOS the whole screen has only the controls that the view has, and its close button is one of them.
          nativeControls={isFullscreen}
          onFullscreenEnter={() => setIsFullscreen(true)}
          onFullscreenExit={() => setIsFullscreen(false)}
          allowsVideoFrameAnalysis={false}
          // Android's other surface ignores rounded corners and shows through what overlaps it.
          surfaceType="textureView"
        />
      )}
      {!!poster && !hasPlayed && <Image source={poster} contentFit={resizeMode} style={StyleSheet.absoluteFill} />}
    </View>
  );
}

/** The picture and sound of a video, without controls. */
export function Video(props: VideoProps) {
  const { style, poster, resizeMode = 'contain' } = props;
  const source = useWithoutRedirects(props.source);
  if (source) return <Player {...props} source={source} />;
  return (
    <View style={style} pointerEvents="none">
      {!!poster && <Image source={poster} contentFit={resizeMode} style={StyleSheet.absoluteFill} />}
    </View>
  );
}
