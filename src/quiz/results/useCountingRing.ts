import { useEffect, useState } from 'react';

const START_DELAY = 1000;
const STEP_TIME = 100;

/** The percent that the ring shows while it counts up to the score: by tens, and the rest by ones. */
export function useCountingRing(score: number) {
  const [progress, setProgress] = useState(0);
  useEffect(() => {
    if (!score) return undefined;
    let shown = 0;
    let stepTimer: ReturnType<typeof setInterval> | undefined;
    const step = () => {
      shown += shown + 10 > score ? 1 : 10;
      if (shown > score) clearInterval(stepTimer);
      setProgress(Math.min(shown, score));
    };
    const animate = () => (stepTimer = setInterval(step, STEP_TIME));
    const startDelay = setTimeout(animate, START_DELAY);
    return () => {
      clearTimeout(startDelay);
      clearInterval(stepTimer);
    };
  }, [score]);
  return progress;
}
