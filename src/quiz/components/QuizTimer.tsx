/*
 * Connects the attempt's clock to a visible countdown. The clock supplies the seconds left and
 * whether it is ticking; the countdown reports passing time and its end back to the clock. The
 * default face starts by its autoStart prop, and the handle in timerRef gives a second way to
 * start and stop.
 */
import { useEffect, useRef, useState, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { Icon } from '@/ui/icons';
import { useTheme } from '@/ui/theme';
import type { Clock } from '../attempt/useClock';
import { QuizCountdown, type QuizCountdownHandle } from '../questions/QuizCountdown';
import type { QuizViewModel } from '../viewModel';

interface FaceProps {
  timerRef: Ref<QuizCountdownHandle>;
  secondsLimit: number;
  autoStart: boolean;
  onTimePassed: () => void;
  onTimeOver: () => void;
}

function ClockFace({ timerRef, secondsLimit, autoStart, onTimePassed, onTimeOver }: FaceProps) {
  const { global, colors } = useTheme();
  return (
    <View role="timer" style={styles.timer}>
      <Icon fontIconName="stopwatch" weight={400} size={20} tintColor={colors.textIconColor} />
      <QuizCountdown
        ref={timerRef}
        {...{ secondsLimit, autoStart, onTimePassed, onTimeOver }}
        textProps={{ style: [global.timer, { color: colors.textColor }] }}
      />
    </View>
  );
}

/** Shows the attempt's clock. A countdown counts from its own start, so mount a new one when the clock starts or stops. */
export function QuizTimer({ quiz, clock }: { quiz: QuizViewModel; clock: Clock }) {
  const { global, colors } = useTheme();
  const timerRef = useRef<QuizCountdownHandle>(null);
  // React calls getSecondsLeft once, at mount, and keeps the result. If 90 seconds are left then,
  // secondsLimit stays 90 while the countdown runs, and clock.passed receives that 90 along with
  // the reported seconds. Reading the clock again takes a new mount.
  const [secondsLimit] = useState(clock.getSecondsLeft);
  const { isTicking } = clock;

  // A custom countdown may wait to be told.
  useEffect(() => {
    // This runs after the mount and at each change of isTicking. A countdown that exposes no
    // handle is simply left alone.
    if (isTicking) timerRef.current?.startTick();
    else timerRef.current?.stopTick();
  }, [isTicking]);

  // The look and the styles are passed for custom countdowns; the default face doesn't take them
  // and reads the theme itself.
  return (
    <HookComponent
      Default={ClockFace}
      Custom={getExternalCodeSetup().quizApi.QuizTimer}
      {...{ timerRef, secondsLimit, global, colors, styles }}
      showTimer
      item={quiz}
      autoStart={isTicking}
      onTimePassed={(seconds?: unknown) => clock.passed(seconds, secondsLimit)}
      onTimeOver={clock.runOut}
    />
  );
}

const styles = StyleSheet.create({
  timer: { flexDirection: 'row', alignItems: 'center', gap: 6, marginStart: 12, marginTop: 5 },
});
