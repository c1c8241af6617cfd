/*
 * Shows the checked question and the verdict on it in a popup above a button. The parent opens and
 * closes the popup through popUpRef, and the button merely reports its press. The content is
 * AnsweredQuestion with its own heading and message turned off, followed by Verdict, which prints
 * the message instead. External code can replace Verdict and then receives the same props, icons
 * and styles.
 */
import { useNavigation } from '@react-navigation/native';
import { memo, type Ref } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { AnswerResultRecord, QuizRecord, QuizQuestion } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import type { Navigation } from '@/navigation';
import { AppButton } from '@/ui/buttons';
import { PopupDialog, type PopupDialogHandle } from '@/ui/modals/PopupDialog';
import { getBottomTabBarHeight } from '@/ui/tabBar';
import { correctBottomSafeArea, DEVICE_HEIGHT } from '@/ui/theme';
import { useLook, type Look } from '@/ui/theme/look';
import { correctIcon, inCorrectIcon, verdictColor, VerdictIcon } from '../results/components/VerdictIcon';
import { AnsweredQuestion } from './AnsweredQuestion';
import { AnswerMessage } from './AnswerMessage';

interface VerdictProps extends Required<Look> {
  answerResult: AnswerResultRecord;
  /**
   * True for a string message that the caller hasn't hidden. An empty string also counts, and
   * AnswerMessage then draws nothing inside the box.
   */
  showSummaryMessage: boolean;
}

/**
 * Takes isCorrect for both the icon and the heading, so the two can't disagree.
 */
const Verdict = ({ answerResult: { isCorrect, message }, showSummaryMessage, global, t }: VerdictProps) => (
  <View style={verdictStyles.container}>
    <VerdictIcon isRight={isCorrect} style={verdictStyles.image} />
    <Text role="heading" style={[global.quizCheckTitle, verdictStyles.status]}>
      {t(isCorrect ? 'quiz:correct' : 'quiz:incorrect')}
    </Text>
    {showSummaryMessage && (
      <View style={verdictStyles.summaryMessageContainer}>
        <AnswerMessage message={message} />
      </View>
    )}
  </View>
);

interface ContentProps {
  answerResult: AnswerResultRecord;
  question: QuizQuestion;
  quiz: QuizRecord | undefined;
  navigation: Navigation;
  /**
   * Hides the message, while the icon and the heading stay.
   */
  hideAnswerMessageBox?: boolean;
}

/**
 * The question's own message is switched off because Verdict shows it below; without
 * hideSummaryMessage it would appear twice.
 */
const AnswerResultContent = memo(({ answerResult, question, quiz, navigation, hideAnswerMessageBox }: ContentProps) => (
  <ScrollView style={styles.content} contentContainerStyle={styles.padded}>
    <AnsweredQuestion
      isPopup
      hideTitle
      hideSummaryMessage
      hideBorder
      total={1}
      questionNumber={question.index ?? 0}
      questionObject={question}
      answer={answerResult}
      {...{ quiz, navigation }}
    />
    <HookComponent
      Default={Verdict}
      Custom={getExternalCodeSetup().quizReviewApi.AnswerResultModalMessage}
      {...useLook()}
      {...{ answerResult, correctIcon, inCorrectIcon }}
      styles={verdictStyles}
      showSummaryMessage={typeof answerResult.message === 'string' && !hideAnswerMessageBox}
      iconColor={verdictColor(answerResult.isCorrect)}
    />
  </ScrollView>
));

/**
 * Answer, question and quiz are optional because the popup is mounted before there is anything to
 * show. Navigation is left out, as the popup gets it from its own hook.
 */
interface Props extends Partial<Omit<ContentProps, 'navigation'>> {
  /** The screen lies above the tab bar. */
  adjustHeightForTabBar?: boolean;
  /**
   * The parent's handle on the dialog; nothing in this component opens or closes it.
   */
  popUpRef: Ref<PopupDialogHandle>;
  /**
   * Must do the closing and moving on, since the button does nothing else.
   */
  onButtonPress: () => unknown;
  /** It has slid out of view. */
  onDismissed?: () => unknown;
}

/** The site's verdict on the answer that was just checked. Only its button closes it, since closing moves the quiz on. */
export function AnswerResultPopup({ answerResult, question, quiz, hideAnswerMessageBox, popUpRef, ...props }: Props) {
  const { t, colors } = useLook();
  const navigation = useNavigation<Navigation>();
  // With a tab bar 50 high, the footer gets 80 on top of the corrected bottom inset; without the
  // flag it gets nothing extra.
  const tabBarRoom = props.adjustHeightForTabBar ? getBottomTabBarHeight() + 30 : 0;
  const paddingBottom = correctBottomSafeArea(useSafeAreaInsets().bottom) + tabBarRoom;
  // The key remounts the content for another question, so its scroll position starts at the top
  // again. The footer stands outside the condition and stays even when there is no answer yet.
  return (
    <PopupDialog ref={popUpRef} onDismissed={props.onDismissed}>
      {answerResult && question && (
        <AnswerResultContent
          key={question.index}
          {...{ answerResult, question, quiz, navigation, hideAnswerMessageBox }}
        />
      )}
      <View style={[styles.padded, styles.footer, { borderTopColor: colors.borderColor, paddingBottom }]}>
        <AppButton label={t('quiz:nextButton')} onPress={props.onButtonPress} style={styles.button} />
      </View>
    </PopupDialog>
  );
}

/**
 * Also passed to a custom verdict, so these style names are part of what external code can rely
 * on.
 */
const verdictStyles = StyleSheet.create({
  container: { alignItems: 'center', paddingBottom: 24 },
  image: { width: 50, height: 50 },
  status: { marginTop: 8, textAlign: 'center' },
  summaryMessageContainer: { maxWidth: '100%' },
});

/**
 * The height is fixed at 0.7 of the device's, so 560 on a device 800 high, and longer content
 * scrolls while the button stays in view.
 */
const styles = StyleSheet.create({
  content: { flexGrow: 0, height: 0.7 * DEVICE_HEIGHT },
  padded: { paddingHorizontal: 20 },
  footer: { borderTopWidth: StyleSheet.hairlineWidth },
  button: { marginVertical: 12 },
});
