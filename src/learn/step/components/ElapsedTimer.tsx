import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState, type Ref } from 'react';
import { Text, type TextProps } from 'react-native';
import { formatHhMmSs } from '@/lib/clockTimes';
import { getAppState, onAppStateChange } from '@/platform/appState';
import { isIos } from '@/platform/os';

export interface TimerHandle {
  reset: (seconds: number) => void;
}

interface Props {
  ref?: Ref<TimerHandle>;
  initialSeconds: number;
  paused?: boolean;
  onTimePassed?: (seconds: number) => unknown;
  textProps?: TextProps;
}

/** Counts the seconds of study, which stand still while the app is not in use. A tick redraws this text only. */
export function ElapsedTimer({ ref, initialSeconds, paused, onTimePassed, textProps }: Props) {
  const passed = useRef(initialSeconds);
  const [shown, setShown] = useState(initialSeconds);
  const set = (seconds: number) => setShown((passed.current = seconds));
  useImperativeHandle(ref, () => ({ reset: set }));

  // iOS may not know the state yet when the app has just started.
  const [isAppActive, setAppActive] = useState(() => isIos || getAppState() === 'active');
  useEffect(() => onAppStateChange((state) => setAppActive(state === 'active')), []);

  const tick = useEffectEvent(() => {
    set(passed.current + 1);
    onTimePassed?.(passed.current);
  });
  const isRunning = isAppActive && !paused;
  useEffect(() => {
    const timer = isRunning ? setInterval(() => tick(), 1000) : undefined;
    return () => clearInterval(timer);
  }, [isRunning]);

  return (
    <Text role="timer" {...textProps}>
      {formatHhMmSs(shown)}
    </Text>
  );
}
