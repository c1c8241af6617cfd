import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { getExternalCodeSetup } from '@/hooks';

const TICK = 500;

/** Counts by the time of day, so that it also counts while the app is in the background. */
function makeStopwatch(spentBefore: number) {
  let spent = spentBefore;
  let since: number | undefined;
  let isCorrected = false;
  const read = () => spent + (since === undefined ? 0 : (Date.now() - since) / 1000);
  return {
    read,
    start: () => {
      if (!isCorrected) since ??= Date.now();
    },
    stop: () => {
      spent = read();
      since = undefined;
    },
    isCorrected: () => isCorrected,
    /** From then on only further corrections move it. */
    correct: (seconds: number) => {
      isCorrected = true;
      spent = seconds;
      since = undefined;
    },
  };
}

/**
 * The one clock of an attempt. It goes on whatever is drawn, and a tick redraws nothing. `spentTime` is that of earlier
 * visits.
 */
export function useClock(timeLimit: number | undefined, spentTime: number, isRunning: boolean) {
  const stopwatch = useMemo(() => makeStopwatch(spentTime), [spentTime]);
  const [isTimeOver, setTimeOver] = useState(false);
  const isOwn = Boolean(getExternalCodeSetup().quizApi.QuizTimer);
  // A customer's own countdown may pause and extend the time: one that counts also says when the time is over. One that
  // only shows something, or isn't shown at all, doesn't keep the time from ending.
  const tick = () => {
    if (!stopwatch.isCorrected() && timeLimit !== undefined && stopwatch.read() > timeLimit) setTimeOver(true);
  };

  const onTick = useEffectEvent(tick);
  const isTicking = isRunning && timeLimit !== undefined && !isTimeOver;
  useEffect(() => {
    if (!isTicking) return;
    stopwatch.start();
    const ticker = setInterval(() => onTick(), TICK);
    return () => {
      clearInterval(ticker);
      stopwatch.stop();
    };
  }, [isTicking, stopwatch]);

  return {
    isTicking,
    isTimeOver,
    tick,
    /** What a custom countdown has counted since it was shown with so many seconds left. */
    passed: (seconds: unknown, secondsLimit: number) => {
      if (isOwn && typeof seconds === 'number') stopwatch.correct((timeLimit ?? 0) - secondsLimit + seconds);
      else tick();
    },
    /** A custom countdown may end the time early. */
    runOut: () => isTicking && setTimeOver(true),
    /** Only a quiz with a time limit measures time. */
    getSpentSeconds: () => (timeLimit === undefined ? undefined : stopwatch.read() || undefined),
    getSecondsLeft: () => Math.max(0, (timeLimit ?? 0) - stopwatch.read()),
  };
}

export type Clock = ReturnType<typeof useClock>;
