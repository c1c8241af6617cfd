/*
 * Puts one or two buttons of equal width in a row and reports their presses through the callbacks
 * it is given. It holds no state: marking the question and opening the summary are up to the
 * caller.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { AppButton } from '@/ui/buttons';
import { useTheme } from '@/ui/theme';

interface Props {
  style?: StyleProp<ViewStyle>;
  reviewQuestionLabel: string;
  summaryQuestionLabel: string;
  /**
   * The gap goes together with the button, so the review button then fills the whole row.
   */
  disableSummaryButton?: boolean;
  onReviewPress: () => void;
  onSummaryPress: () => void;
}

/** The buttons below the strip: one marks the question for review, the other opens the summary. */
export function QuestionOverviewFooter({ style, disableSummaryButton, ...props }: Props) {
  const { global, colors } = useTheme();
  // This is called as a plain function while rendering, not mounted as a component, so no hook may
  // be used in it.
  const button = (label: string, onPress: () => void) => (
    <AppButton
      {...{ label, onPress }}
      debounce={500}
      style={[styles.button, { borderColor: colors.borderColor }]}
      labelStyle={[global.quizQuestionStatus, styles.label]}
    />
  );
  return (
    <View style={[styles.row, style]}>
      {button(props.reviewQuestionLabel, props.onReviewPress)}
      {!disableSummaryButton && (
        <>
          <View style={styles.gap} />
          {button(props.summaryQuestionLabel, props.onSummaryPress)}
        </>
      )}
    </View>
  );
}

/**
 * Widths are shared out by flex: in a row 240 wide, each button gets 100 and the gap 40.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  button: {
    flex: 1,
    minHeight: 44,
    paddingHorizontal: 8,
    borderRadius: 22,
    borderWidth: 1,
    backgroundColor: '#ffffff',
  },
  // The button is white in every theme.
  label: { color: '#1e2132' },
  gap: { flex: 0.4 },
});
