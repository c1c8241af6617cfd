import { useNavigation, type ParamListBase } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { shadeColor } from '@/lib/colors';
import { plainTitle } from '@/lib/text';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { MAX_SCALE_IN_BARS } from '@/ui/theme';
import { useLook, type Look } from '@/ui/theme/look';
import { onObjectClick, type StepClicks } from '../tree/stepClicks';
import type { StepTarget } from '../tree/studyOrder';

export interface PrevNextProps extends StepClicks, Look {
  prevObject: StepTarget;
  nextObject: StepTarget;
  /** Called when Next is pressed while the next step is locked. */
  nextLockedAlert?: () => unknown;
}

/** Stands in for the alert while nobody knows yet whether the next step is locked. "Next" waits as long. */
export const nothingToSay = () => {};

/** False while the screen slides in or out. */
function useIsIdle() {
  const navigation = useNavigation<StackNavigationProp<ParamListBase>>();
  const [isIdle, setIdle] = useState(true);
  useEffect(() => {
    const stops = [
      navigation.addListener('transitionStart', () => setIdle(false)),
      navigation.addListener('transitionEnd', () => setIdle(true)),
      // A screen that was covered in mid-slide never hears the end of it.
      navigation.addListener('blur', () => setIdle(true)),
    ];
    return () => stops.forEach((stop) => stop());
  }, [navigation]);
  return isIdle;
}

/** Walks through a course's lessons, topics and quizzes. */
export function PrevNextButtons({ prevObject, nextObject, nextLockedAlert, ...props }: PrevNextProps) {
  const { t, global, colors } = useLook(props);
  const isIdle = useIsIdle();

  const button = (label: string, step: StepTarget, onLocked?: () => unknown) => {
    const isOpen = Boolean(step) && step !== 'disabled';
    const title = plainTitle(step && step !== 'disabled' ? step.title : '');
    const open = () => onObjectClick(step, props.onQuizClick, props.onTopicClick, props.onLessonClick);
    const onPress = isOpen ? open : step ? onLocked : undefined;
    return (
      <DebouncedTouchable
        disabled={!isIdle || !onPress}
        onPress={onPress}
        hitSlop={{ top: 8, bottom: 8 }}
        // A quiz has a "Next" of its own, for its questions.
        aria-label={title ? `${label}, ${title}` : undefined}
        style={[global.wrappedTextButton, { backgroundColor: shadeColor(colors.headerIconColor, 0.08) }]}
      >
        <Text
          maxFontSizeMultiplier={MAX_SCALE_IN_BARS}
          style={[global.wrappedTextButtonLabel, { color: colors.headerIconColor }, !(isOpen && isIdle) && styles.dim]}
        >
          {label}
        </Text>
      </DebouncedTouchable>
    );
  };
  return (
    <View style={styles.row}>
      {button(t('lesson:prevButtonText'), prevObject)}
      {button(t('lesson:nextButtonText'), nextObject, nextLockedAlert === nothingToSay ? undefined : nextLockedAlert)}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', gap: 4 }, dim: { opacity: 0.4 } });
