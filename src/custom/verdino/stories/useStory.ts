import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Easing, useSharedValue, withTiming } from 'react-native-reanimated';

const VIDEO_GRACE_MS = 500;
const LATER_SLIDE_MS = 5000;

/** The current slide's bar, which calls `onFinish` once it has filled by itself. */
function useSlideTimer(onFinish: () => void) {
  const progress = useSharedValue(0);
  const [run, setRun] = useState<{ endsAt: number }>();
  const finish = useEffectEvent(onFinish);
  useEffect(() => {
    if (!run) return undefined;
    const timer = setTimeout(() => finish(), run.endsAt - Date.now());
    return () => clearTimeout(timer);
  }, [run]);

  const set = (value: number) => {
    setRun(undefined);
    progress.set(value);
  };
  return {
    progress,
    set,
    start: (duration: number) => {
      setRun({ endsAt: Date.now() + duration });
      progress.set(withTiming(1, { duration, easing: Easing.linear }));
    },
    /** Stops where it is, and gives the time that was left. */
    hold: () => {
      set(progress.get());
      return run && run.endsAt - Date.now();
    },
  };
}

/** Steps through a story's slides. Only a video starts the timer: other slides stay until they are tapped. */
export function useStory(count: number, onClose: () => void) {
  const [current, setCurrent] = useState(0);
  const [isPlaying, setPlaying] = useState(false);
  const [showControls, setShowControls] = useState(false);
  const [playStatus, updatePlayStatus] = useState<string>();
  const length = useRef(0);
  const timeLeft = useRef<number>(undefined);
  const timer = useSlideTimer(() => move(1));

  function move(step: 1 | -1) {
    const position = current + step;
    timer.set(step > 0 ? 1 : 0);
    if (position < 0 || position >= count) return onClose();
    setPlaying(false);
    updatePlayStatus(undefined);
    setCurrent(position);
  }

  const onStartLoader = () => {
    setPlaying(true);
    setShowControls(true);
    timer.start(length.current + VIDEO_GRACE_MS);
  };

  const video = {
    isPlaying,
    showControls,
    playStatus,
    updatePlayStatus,
    onStartLoader,
    setEnd: (milliseconds: number) => void (length.current = milliseconds),
    setLoad: () => (current === 0 ? onStartLoader() : timer.start(LATER_SLIDE_MS)),
    setProgress: () => timer.set(0),
    handlePlayStatus: (word: string) => {
      setPlaying(word === 'play');
      // The story must not move on under a paused video.
      if (word !== 'play') timeLeft.current = timer.hold();
      else if (timeLeft.current !== undefined) timer.start(timeLeft.current);
    },
    onEnd: () => {
      setPlaying(false);
      if (count === 1) onClose();
    },
  };
  return { current, progress: timer.progress, move, video };
}

export type StoryVideoControls = ReturnType<typeof useStory>['video'];
