/*
 * Draws the button that completes a step, with an optional hint above it. Its wording and style
 * names come from a table keyed by the step's kind, so lessons and topics share one piece of
 * markup. Whether it can be pressed follows from two flags: the step being completed, and undo
 * being allowed. A press only calls the handler it was given; the caller decides what that press
 * means.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { inSentence } from '@/i18n';
import { inkOn } from '@/lib/colors';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { Icon } from '@/ui/icons';
import { useLook } from '@/ui/theme/look';
import type { Labels } from '../../labels';
import type { Step } from '../types';

/**
 * The looks are read by position as bar, button, check and spinner, so both kinds must keep that
 * order. The const assertion keeps the names as literals, which lets them index the global styles.
 */
const kinds = {
  lesson: {
    texts: { open: 'lesson:completeLesson', undo: 'lesson:incompleteLesson', done: 'lesson:completed' },
    looks: [
      'lessonActionButtonContainer',
      'completeLessonButton',
      'lessonActionCompleteIcon',
      'lessonButtonLoadingIcon',
    ],
  },
  topic: {
    texts: { open: 'lessonTopic:markAsComplete', undo: 'lessonTopic:incomplete', done: 'lessonTopic:completed' },
    looks: [
      'learnTopicActionButtonContainer',
      'completeTopicButton',
      'learnTopicActionCompleteIcon',
      'learnTopicButtonLoadingContainer',
    ],
  },
} as const;

interface Props extends Pick<Step, 'kind' | 'showComplete' | 'completing' | 'completeDisabled'> {
  /**
   * Undefined counts as not completed, so the button then offers completion.
   */
  completed: boolean | undefined;
  markIncomplete: boolean;
  labels: Labels;
  /** Why it can't be pressed yet. */
  hint?: string;
  onPress: () => void;
}

/** Marks a step as complete, or as incomplete again where the site allows that. */
export function ActionBar({ kind, completed, markIncomplete, completing, completeDisabled, ...props }: Props) {
  // The hook has to stay above the early return, or the number of hooks would change when
  // showComplete does.
  const { t, global, colors } = useLook();
  if (!props.showComplete) return null;
  const { texts, looks } = kinds[kind];
  const [bar, button, check, spinner] = looks;
  // A finished step without undo gives false: the button is disabled, blends into the page and
  // shows a check. An open step gives true whatever markIncomplete says.
  const isActionable = !completed || markIncomplete;
  const onPage = inkOn(colors.bodyFrontBg);
  // The finished look has the page's colour as its background, so its text needs an ink chosen for
  // the page, not the one for the primary button.
  const color = isActionable ? colors.primaryButtonColor : onPage;
  const label = t(completed ? (markIncomplete ? texts.undo : texts.done) : texts.open, {
    label: inSentence(props.labels[kind]),
  });
  // The busy flag adds the spinner and aria-busy but doesn't disable the button; the handler from
  // StepView returns early while a completion runs. Dimming needs an actionable button, so a
  // finished step stays at full opacity.
  return (
    <GuestAuthWrapper actionOnGuestLogin="hide">
      <View style={global[bar]}>
        {props.hint ? <Text style={[global.courseHeaderSubTitle, styles.hint]}>{props.hint}</Text> : null}
        <DebouncedTouchable
          disabled={!isActionable || completeDisabled}
          accessibilityLabel={label}
          aria-busy={completing}
          onPress={props.onPress}
          style={[
            global[button],
            { backgroundColor: isActionable ? colors.primaryButtonBg : colors.bodyFrontBg },
            isActionable && completeDisabled && styles.disabled,
          ]}
        >
          {isActionable && completing && (
            <ActivityIndicator size="small" color={color} style={[styles.spinner, global[spinner]]} />
          )}
          {!isActionable && (
            <Icon
              fontIconName="check"
              weight={200}
              tintColor={colors.successColor}
              styles={global[check]}
              rtlStyleFix="handled"
            />
          )}
          <Text style={[global.primaryButtonColorText, global.primaryButtonColor, { color }]}>{label}</Text>
        </DebouncedTouchable>
      </View>
    </GuestAuthWrapper>
  );
}

const styles = StyleSheet.create({
  hint: { marginBottom: 10, textAlign: 'center' },
  disabled: { opacity: 0.5 },
  spinner: { marginEnd: 8 },
});
