/*
 * Shows the time left and reports it twice a second until the limit has passed. A run holds its
 * start time, and spent time is taken from the clock rather than by counting ticks, so late ticks
 * add no drift. The parent starts and stops runs through the ref.
 */
import { useEffect, useEffectEvent, useImperativeHandle, useState, type Ref } from 'react';
import { Text, type TextProps } from 'react-native';
import { formatHhMmSs } from '@/lib/clockTimes';

export interface QuizCountdownHandle {
  /** Counts from zero again. */
  startTick: () => void;
  stopTick: () => void;
  getSpentMilliseconds: () => number;
}

interface Props {
  ref?: Ref<QuizCountdownHandle>;
  secondsLimit: number;
  autoStart?: boolean;
  onTimePassed?: (seconds: number) => unknown;
  onTimeOver?: () => unknown;
  textProps?: TextProps;
  /** Custom code passes it. It has no effect. */
  paused?: boolean;
}

const TICK = 500;
const startedNow = () => ({ start: Date.now(), isTicking: true });

export function QuizCountdown({ ref, secondsLimit, autoStart, onTimePassed, onTimeOver, textProps }: Props) {
  const [run, setRun] = useState(() => (autoStart ? startedNow() : undefined));
  const [spent, setSpent] = useState(0);

  useImperativeHandle(ref, () => ({
    startTick() {
      setRun(startedNow());
      setSpent(0);
    },
    stopTick: () => setRun((now) => now && { ...now, isTicking: false }),
    getSpentMilliseconds: () => (run ? Date.now() - run.start : 0),
  }));

  // As an effect event it sees the latest limit and callbacks without restarting the interval.
  // Exactly at the limit still counts as time passed; the first tick beyond it ends the run.
  const tick = useEffectEvent((start: number, stop: () => void) => {
    const milliseconds = Date.now() - start;
    setSpent(milliseconds);
    if (milliseconds <= 1000 * secondsLimit) return void onTimePassed?.(milliseconds / 1000);
    stop();
    onTimeOver?.();
  });
  useEffect(() => {
    if (!run?.isTicking) return undefined;
    const stop = () => clearInterval(ticker);
    const ticker = setInterval(() => tick(run.start, stop), TICK);
    return stop;
  }, [run]);

  // Rounded up: with a limit of 60, after 500 ms 59.5 still shows as 60 seconds.
  return (
    <Text role="timer" {...textProps}>
      {formatHhMmSs(Math.ceil(secondsLimit - spent / 1000))}
    </Text>
  );
}
