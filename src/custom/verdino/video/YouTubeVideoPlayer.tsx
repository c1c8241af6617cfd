/*
 * Joins YouTube's player to this app's own controls. `isPlaying` is the wish that both share:
 * buttons and page states change it, and the frame turns it into commands. Times go round that
 * state, from a regular poll through `onTime` straight to the controls' handle, so they do not
 * render this component.
 */
import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { PlayerControls, playerStyles, type PlayerControlsHandle, type PlayerLook } from './PlayerControls';
import { shareOf } from './watched';
import { YouTubeFrame, type YouTubeHandle } from './YouTubeFrame';

/**
 * The page is asked for the time rather than reporting it unasked, so the shown time can lag by
 * about this much.
 */
const POLL_MS = 900;

/** YouTube starts by itself only in what it takes for a desktop's browser. */
const userAgent =
  'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_14_6) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/77.0.3865.90 Safari/537.36';

/**
 * Lower case, as the frame passes states on. Other states leave `isPlaying` alone, so a pause for
 * buffering does not flip the button.
 */
const stoppedStates = ['pause', 'paused', 'ended'];

/** `videoLink` is the video's id. What is watched here is not reported to the site. */
export function YouTubeVideoPlayer({
  videoLink,
  isCovered = false,
  ...look
}: PlayerLook & { videoLink: string; isCovered?: boolean }) {
  const player = useRef<YouTubeHandle>(null);
  const controls = useRef<PlayerControlsHandle>(null);
  // False until `onReady` sets it, which is what starts the film without a touch.
  const [isPlaying, setPlaying] = useState(false);
  // The handle is looked up at each tick, so a tick without a mounted frame does nothing. Clearing
  // the interval ends the poll with the component.
  useEffect(() => {
    const poll = setInterval(() => player.current?.askTime(), POLL_MS);
    return () => clearInterval(poll);
  }, []);

  return (
    <View style={playerStyles.screen}>
      <YouTubeFrame
        ref={player}
        videoId={videoLink}
        play={isPlaying && !isCovered}
        playerVars={{ controls: 0, playsinline: 1 }}
        style={playerStyles.frame}
        webViewProps={{ userAgent }}
        onReady={() => {
          player.current?.askTime();
          setPlaying(true);
        }}
        onChangeState={(state) => stoppedStates.includes(state) && setPlaying(false)}
        onTime={(elapsed, total) => controls.current?.show({ elapsed, total, share: shareOf(elapsed, total) })}
      />
      <PlayerControls
        {...look}
        ref={controls}
        isPlaying={isPlaying}
        handlePlay={() => setPlaying(!isPlaying)}
        seek={(seconds) => player.current?.seekTo(seconds)}
      />
    </View>
  );
}
