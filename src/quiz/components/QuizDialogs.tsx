/*
 * Holds the three popups of a running attempt and ties their buttons to it. Each is opened and
 * closed through a ref in popups, which is shared with the question steps. Both summaries show the
 * same counts, but just the last one submits the quiz.
 */
import type { QuizRecord } from '@/api/records';
import { inSentence, useTranslation } from '@/i18n';
import { useCompleteLabels } from '@/learn/labels';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { Attempt } from '../attempt/useAttempt';
import type { Popups, QuestionSteps } from '../attempt/useQuestionSteps';
import { QuizOverviewSummaryDialog } from '../overview/QuizOverviewSummaryDialog';
import { AnswerResultPopup } from '../review/AnswerResultPopup';
import { getQuestionsState } from '../selectors';

interface Props {
  attempt: Attempt;
  steps: QuestionSteps;
  popups: Popups;
  record: QuizRecord;
  adjustHeightForTabBar: boolean;
}

/** The verdict on a checked answer, and the summary: once to look at, and once before the quiz is handed in. */
export function QuizDialogs({ attempt, steps, popups, record, adjustHeightForTabBar }: Props) {
  const { quiz, questions, review } = attempt;
  const { t } = useTranslation();
  const labels = useCompleteLabels();
  // With 10 questions, 7 of them completed and 2 marked for review, this gives 7, 2 and 10. Before
  // any state is stored for the quiz, the answered count is 0.
  const counts = {
    answeredCount: useAppSelector(
      (state) => getQuestionsState(state, quiz.id)?.count(({ questionCompleted }) => questionCompleted) ?? 0,
    ),
    needsReviewCount: review.questionsToReviewIndexes.length,
    totalQuestionCount: questions.length,
  };
  // The verdict's button only dismisses the popup. Moving on is left to onDismissed, so the step
  // to the next card isn't tied to the button itself.
  return (
    <>
      {steps.checked && (
        <AnswerResultPopup
          popUpRef={popups.answerResult}
          answerResult={steps.checked.answerResult}
          question={steps.checked.answeredQuestion}
          quiz={record}
          hideAnswerMessageBox={quiz.hideAnswerMessageBox}
          adjustHeightForTabBar={adjustHeightForTabBar}
          onButtonPress={() => popups.answerResult.current?.dismiss()}
          onDismissed={steps.moveOn}
        />
      )}
      <QuizOverviewSummaryDialog
        {...counts}
        popUpRef={popups.summary}
        onButtonPress={() => popups.summary.current?.dismiss()}
      />
      <QuizOverviewSummaryDialog
        {...counts}
        popUpRef={popups.lastSummary}
        // Its one button hands in.
        isDismissible
        buttonText={t('quiz:completeInReviewButtonTitle', { quiz: inSentence(labels.quiz) })}
        onButtonPress={() => {
          // The dialog is told to close before the quiz is submitted. An empty ref skips the
          // closing but not the submission.
          popups.lastSummary.current?.dismiss();
          attempt.submitQuiz();
        }}
      />
    </>
  );
}
