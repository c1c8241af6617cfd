/*
 * Draws the buttons that lead back or onward from a question. The bar reads from the store whether
 * the question is answered, works out the label, and hands both to the submit slot together with
 * callbacks from the attempt and the steps. The default button then picks one of three callbacks:
 * the alert, the one for the last question, or the ordinary submit. Completing the quiz and
 * checking an answer are merged into one busy state for it.
 */
import { StyleSheet, View } from 'react-native';
import type { QuizQuestion } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import type { TextKey } from '@/i18n';
import { useCompleteLabels } from '@/learn/labels';
import { alert } from '@/platform/alert';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AppButton } from '@/ui/buttons';
import { useLook } from '@/ui/theme/look';
import { quizMode } from '../answers/quizMode';
import type { Attempt } from '../attempt/useAttempt';
import type { QuestionSteps } from '../attempt/useQuestionSteps';
import { getQuestionState } from '../selectors';
import type { QuizViewModel } from '../viewModel';

/**
 * The last question is decided first, so check mode changes the label on earlier questions alone.
 * In check mode, question 2 of 5 gets the check title, while question 5 gets the completing title
 * if the quiz is being completed, and otherwise the overview or complete title.
 */
function getQuestionButtonTitle({ isLastQuestion, hasSummary, mode }: QuestionSteps, completing: boolean): TextKey {
  if (!isLastQuestion) return mode === quizMode.Check ? 'quiz:checkButtonTitle' : 'quiz:nextButtonTitle';
  if (completing) return 'quiz:completingButtonTitle';
  return hasSummary ? 'quiz:overviewButtonTitle' : 'quiz:completeButtonTitle';
}

interface SubmitProps {
  quiz: QuizViewModel;
  label: string;
  hasAnswer: boolean;
  isLastQuestion: boolean;
  submitting: boolean;
  showNoAnswerAlert: () => void;
  onLastQuestionCompleteClick: () => void;
  onQuestionSubmitClick: () => void;
}

function SubmitButton({ quiz, label, hasAnswer, isLastQuestion, submitting, ...on }: SubmitProps) {
  const { global } = useLook();
  // In a quiz that forces answers, an unanswered question doesn't get this far: the press shows
  // the alert instead, on the last question too.
  const goOn = isLastQuestion ? on.onLastQuestionCompleteClick : on.onQuestionSubmitClick;
  return (
    <AppButton
      label={label}
      loading={submitting}
      onPress={quiz.forcingQuestionSolve && !hasAnswer ? on.showNoAnswerAlert : goOn}
      style={[global.quizSubmitButton, styles.button]}
      labelStyle={global.quizSubmitButtonLabel}
      loadingStyle={global.quizSubmitButtonLoading}
    />
  );
}

interface Props {
  question: QuizQuestion;
  attempt: Attempt;
  steps: QuestionSteps;
}

/** The bar at the foot of a question's card. */
export function QuestionButtons({ question, attempt, steps }: Props) {
  const { quiz, completing, currentSwiperPosition, submitQuiz } = attempt;
  const { isLastQuestion, onLastQuestionCompleteClick } = steps;
  const { t, global } = useLook();
  const words = { question: useCompleteLabels().question };
  // A question with no stored state counts as unanswered, because the missing value becomes false.
  const hasAnswer = useAppSelector((state) =>
    Boolean(getQuestionState(state, quiz.id, question.index ?? 0)?.questionCompleted),
  );
  // Card 0 is the introduction, so the first question, at position 1, gets no way back. From
  // position 3 the button goes to card 2, and a press does nothing while the quiz is completing.
  const hasBackButton = steps.mode === quizMode.BackButton && currentSwiperPosition > 1;

  return (
    <View style={[global.quizSubmitButtonContainer, styles.bar]}>
      {hasBackButton && (
        <AppButton
          isSecondary
          label={t('quiz:back')}
          onPress={() => !completing && attempt.goToCard(currentSwiperPosition - 1)}
          style={[global.quizResultButton, styles.button]}
          labelStyle={global.quizResultButtonLabel}
        />
      )}
      <HookComponent
        Default={SubmitButton}
        Custom={getExternalCodeSetup().questionApiHooks.QuestionSubmitButton}
        {...{ quiz, hasAnswer, hasBackButton, isLastQuestion, completing, global, styles }}
        {...{ submitQuiz, onLastQuestionCompleteClick }}
        label={t(getQuestionButtonTitle(steps, completing))}
        submitting={completing || steps.checkingQuestion}
        showNoAnswerAlert={() =>
          alert(t('quiz:forceQuestionAnswerTitle', words), t('quiz:forceQuestionAnswerMessage', words))
        }
        onQuestionOverviewSummaryPress={steps.showLastSummary}
        onQuestionSubmitClick={() => steps.onQuestionSubmitClick(question)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { position: 'relative', flexDirection: 'row', gap: 12 },
  button: { flex: 1 },
});
