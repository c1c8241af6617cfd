/*
 * Plays a video in the browser's own video element behind the same props and handle as on the
 * phone. The source is first turned into an address that the element can load, and until that is
 * there the element has no src and nothing plays. From then on effects carry pause, volume and
 * rate to the element, and its events go back through the callbacks in the props.
 */
import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';
import { playableUri, releaseUri } from './playable.web';
import type { VideoProps } from './types';

export function Video({ source, ref, style, poster, resizeMode = 'contain', ...props }: VideoProps) {
  const { paused = false, muted = false, volume = 1, rate = 1, loop = false, progressInterval } = props;
  const video = useRef<HTMLVideoElement>(null);
  const [src, setSrc] = useState<string>();

  const open = useEffectEvent(() => {
    let isWanted = true;
    const opened = playableUri(source);
    opened.then(
      (uri) => isWanted && setSrc(uri),
      (error: Error) => isWanted && props.onError?.(error.message),
    );
    // The address may arrive after the video has gone or changed, so it is released through the
    // promise, whenever that resolves. A failure was already told above and leaves nothing to
    // release.
    return () => {
      isWanted = false;
      opened.then((uri) => releaseUri(uri, source)).catch(() => {});
    };
  });
  // Only another uri opens the source again. New headers for the same uri don't, as that would
  // start the film anew.
  useEffect(() => open(), [source.uri]);

  useEffect(() => {
    if (!src || !video.current) return;
    Object.assign(video.current, { volume, playbackRate: rate });
    // With src among the dependencies, a new address starts playing without a change of paused.
    // play() rejects when the browser forbids it to start or a pause interrupts it, and neither is
    // told as an error.
    if (paused) video.current.pause();
    else video.current.play().catch(() => {});
  }, [src, paused, volume, rate]);

  const tellProgress = () => {
    const played = video.current;
    // A seek in a paused video also fires a time update, which is not told as progress.
    if (played && !played.paused) props.onProgress?.({ currentTime: played.currentTime, duration: played.duration });
  };
  // A browser tells the time when it likes, about four times a second.
  const tellOnTime = useEffectEvent(tellProgress);
  useEffect(() => {
    if (!progressInterval || paused) return undefined;
    // The interval is given in seconds, so 0.25 tells every 250 ms, in addition to the browser's
    // own updates. Without an interval only those remain.
    const timer = setInterval(() => tellOnTime(), progressInterval * 1000);
    return () => clearInterval(timer);
  }, [progressInterval, paused]);

  useImperativeHandle(ref, () => ({
    seek: (seconds) => {
      if (video.current) video.current.currentTime = seconds;
    },
    enterFullscreen: () => void video.current?.requestFullscreen().catch(() => {}),
    exitFullscreen: () => {
      // The document leaves full screen as a whole, so without this check a call would also close
      // another element that fills the screen.
      if (document.fullscreenElement === video.current) void document.exitFullscreen();
    },
  }));

  return (
    <View style={[{ pointerEvents: 'none' }, style]}>
      <video
        ref={video}
        src={src}
        poster={poster}
        muted={muted || volume === 0}
        loop={loop}
        playsInline
        style={{ position: 'absolute', width: '100%', height: '100%', objectFit: resizeMode }}
        onLoadedMetadata={({ currentTarget: { duration, videoWidth, videoHeight } }) =>
          props.onLoad?.({ duration, width: videoWidth, height: videoHeight })
        }
        onTimeUpdate={tellProgress}
        onPlay={() => props.onPausedChange?.(false)}
        onPause={() => props.onPausedChange?.(true)}
        onEnded={() => props.onEnd?.()}
        onError={({ currentTarget }) => props.onError?.(currentTarget.error?.message ?? '')}
      />
    </View>
  );
}
