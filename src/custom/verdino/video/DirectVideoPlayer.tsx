import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { usePlaysAlone, Video, type VideoHandle } from '@/kit/views';
import { NotAvailable } from './NotAvailable';
import { PlayerControls, playerStyles, type PlayerControlsHandle, type PlayerLook } from './PlayerControls';
import { makeWatchedRule, shareOf, type TrackProgress } from './watched';

/** The watched rule has to see every whole percent, also of a short film. */
const progressIntervalFor = (duration: number) => Math.min(0.25, Math.max(0.04, duration / 300 || 0.25));

interface Props extends PlayerLook {
  video_url: string;
  /** Called before it goes on: after a long pause it may need another address. */
  renewLink?: () => void;
  poster?: string;
  isCovered?: boolean;
  trackProgress: TrackProgress;
}

export function DirectVideoPlayer({ video_url, renewLink, poster, isCovered = false, trackProgress, ...look }: Props) {
  const video = useRef<VideoHandle>(null);
  const controls = useRef<PlayerControlsHandle>(null);
  const hasEnded = useRef(false);
  /** In seconds. */
  const place = useRef(0);
  const isLoaded = useRef(false);
  const [isDue] = useState(makeWatchedRule);
  const [isPlaying, setPlaying] = useState(true);
  const [duration, setDuration] = useState(0);
  const [hasFailed, setFailed] = useState(!video_url);
  useEffect(() => void (isLoaded.current = false), [video_url, hasFailed]);
  usePlaysAlone(isPlaying && !isCovered && !hasFailed, () => setPlaying(false));

  const seek = (seconds: number) => {
    hasEnded.current = false;
    video.current?.seek(seconds);
    // A paused video tells no progress.
    const elapsed = Math.min(Math.max(0, seconds), duration);
    place.current = elapsed;
    controls.current?.show({ elapsed, share: shareOf(elapsed, duration) });
  };
  const handlePlay = (word: string) => {
    const plays = word !== 'pause' && word !== 'paused';
    if (plays) renewLink?.();
    if (plays && hasEnded.current) seek(0);
    // As after a moment without a network. The video is made anew, and goes on from where it was.
    if (plays && video_url) setFailed(false);
    setPlaying(plays);
  };

  return (
    <View style={playerStyles.screen}>
      {hasFailed ? (
        <NotAvailable />
      ) : (
        <Video
          key={video_url}
          ref={video}
          source={{ uri: video_url }}
          poster={poster}
          paused={!isPlaying || isCovered}
          resizeMode="cover"
          style={playerStyles.frame}
          progressInterval={progressIntervalFor(duration)}
          onLoad={({ duration: total }) => {
            setDuration(total);
            controls.current?.show({ total });
            if (place.current) video.current?.seek(place.current);
            isLoaded.current = true;
          }}
          onProgress={({ currentTime, duration: seekable }) => {
            // A video that is made anew may play from its start before it says that it has loaded.
            if (isLoaded.current) place.current = currentTime;
            const share = shareOf(currentTime, seekable);
            controls.current?.show({ elapsed: currentTime, share });
            if (share !== undefined && isDue(share)) trackProgress(share, false);
          }}
          onPausedChange={(isPaused) => setPlaying(!isPaused)}
          onEnd={() => {
            hasEnded.current = true;
            setPlaying(false);
            controls.current?.show({ elapsed: duration, share: 100 });
            trackProgress(100, true);
          }}
          onError={() => setFailed(true)}
        />
      )}
      <PlayerControls
        {...look}
        ref={controls}
        isPlaying={isPlaying && !hasFailed}
        handlePlay={handlePlay}
        seek={seek}
      />
    </View>
  );
}
