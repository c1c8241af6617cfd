/*
 * Shows three counts and a button in a popup that is as high as its content. The content is laid
 * out first, its measured height plus that of the button is put into state, and the dialog is
 * drawn again with that height and a margin that centres it. The parent opens and closes it
 * through popUpRef.
 */
import { useState, type Ref } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { HtmlRenderer } from '@/content/html/HtmlRenderer';
import { useCompleteLabels } from '@/learn/labels';
import { inSentence } from '@/i18n';
import { AppButton } from '@/ui/buttons';
import { PopupDialog, type PopupDialogHandle } from '@/ui/modals/PopupDialog';
import { useWindowHeight } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';

/**
 * Used for the button's style and in the sum for the dialog's height; if the two differed, the
 * button would be cut off or leave a gap.
 */
const BUTTON_HEIGHT = 59;
/**
 * Without this, paragraphs in the translated HTML could add their own margins to the gap between
 * the lines.
 */
const tagsStyles = { p: { marginTop: 0, marginBottom: 0 } };

interface Props {
  popUpRef: Ref<PopupDialogHandle>;
  /** The phone's way back closes it, too. */
  isDismissible?: boolean;
  /** The dialog doesn't close itself. */
  onButtonPress: () => void;
  buttonText?: string;
  answeredCount: number;
  needsReviewCount: number;
  totalQuestionCount: number;
  style?: StyleProp<ViewStyle>;
}

/** How many questions are answered, how many are marked for review, and how many there are. */
export function QuizOverviewSummaryDialog(props: Props) {
  const { popUpRef, isDismissible, onButtonPress, buttonText, style, ...counts } = props;
  const { t, global, colors } = useLook();
  const { quiz, question, questions } = useCompleteLabels();
  const height = useWindowHeight();
  // A height for the first drawing only, until the content has been measured.
  const [popHeight, setPopHeight] = useState(200);

  // The texts may hold HTML, so they go through the renderer. The style is flattened first because
  // a style can be a nested list, which can't be spread into one object.
  const line = (html: string, color = colors.textColor) => {
    const baseStyle: TextStyle = { ...StyleSheet.flatten(global.text), color, textAlign: 'center' };
    return <HtmlRenderer source={{ html }} {...{ baseStyle, tagsStyles }} />;
  };
  // Text such as "12" becomes 12, a fraction loses its decimals, and anything that isn't a number
  // becomes 0.
  const count = Math.trunc(Number(counts.totalQuestionCount)) || 0;
  // The site's texts write a line break as a backslash and an "n".
  const total = t('quiz:overviewSummaryTotalQuestions', { count, question, questions }).replace(/\\n|\n/g, '<br/>');

  // In a window 800 high, content of 241 makes the dialog 300 high with a margin of 250 below. The
  // content's height mustn't depend on the dialog's, or each measurement would set off the next.
  return (
    <PopupDialog
      ref={popUpRef}
      isDismissible={isDismissible}
      style={[
        styles.dialog,
        { height: popHeight, marginBottom: (height - popHeight) / 2, backgroundColor: colors.bodyFrontBg },
      ]}
    >
      <View
        style={[styles.content, style]}
        onLayout={({ nativeEvent }) => setPopHeight(Math.round(nativeEvent.layout.height + BUTTON_HEIGHT))}
      >
        <Text role="heading" style={[global.quizCheckTitle, styles.title]}>
          {t('quiz:overviewSummary', { quiz: inSentence(quiz) })}
        </Text>
        {line(t('quiz:overviewSummaryAnswered', { count: counts.answeredCount }))}
        {line(t('quiz:overviewSummaryNeedsReview', { count: counts.needsReviewCount }))}
        <View style={[styles.rule, { backgroundColor: colors.borderColor }]} />
        {line(total, colors.descLightTextColor)}
      </View>
      <AppButton
        label={buttonText || t('quiz:overviewDone')}
        onPress={onButtonPress}
        style={[global.quizSubmitButton, styles.button]}
        labelStyle={global.quizSubmitButtonLabel}
      />
    </PopupDialog>
  );
}

/**
 * The content has no flex, so it keeps its natural height whatever the dialog's height is at that
 * moment.
 */
const styles = StyleSheet.create({
  dialog: { width: '90%', alignSelf: 'center', borderRadius: 12 },
  content: { padding: 24, gap: 10 },
  title: { textAlign: 'center', textTransform: 'capitalize', marginBottom: 6 },
  rule: { width: '50%', height: StyleSheet.hairlineWidth, alignSelf: 'center', marginVertical: 4 },
  button: { height: BUTTON_HEIGHT, borderRadius: 0 },
});
