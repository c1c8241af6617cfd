/*
 * Lays out one question as a scrolling card: header, answer and hint, with the button bar fixed
 * below. The record is turned into a view model, and that one object feeds the header, the hint
 * and the answer. Two hooks share the scroll container, one for the keyboard and one for dragging,
 * and both have to hear of scrolling. While the quiz is starting, the card draws nothing.
 */
import { useMemo, type ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { QuizQuestion } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import type { Id } from '@/lib/id';
import type { Navigation } from '@/navigation';
import { KeyboardAwareScrollContainer } from '@/ui/forms';
import { passedByReaders } from '@/ui/react/passedByReaders';
import { useTheme } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import type { Attempt } from '../attempt/useAttempt';
import type { QuestionSteps } from '../attempt/useQuestionSteps';
import { useStoredAnswer } from '../attempt/useStoredAnswer';
import { QuestionAnswer } from '../questions/QuestionAnswer';
import { QuestionHint } from '../questions/QuestionHint';
import { TemporarySpacer } from '../questions/TemporarySpacer';
import type { QuestionProps } from '../questions/types';
import { questionToViewModel, type QuestionViewModel } from '../questions/viewModel';
import { useFieldAboveKeyboard, useKeyboardHeight } from './keyboard';
import { QuestionButtons } from './QuestionButtons';
import { QuestionHeader } from './QuestionHeader';
import { useDragScrolling } from './useDragScrolling';

const HintFooter = ({ showFooter, question }: { showFooter: boolean; question: QuestionViewModel }) =>
  showFooter && <QuestionHint hint={question.hint ?? ''} />;

/**
 * An empty hint is passed on as showFooter being false instead of leaving the slot out, so a
 * custom component still receives the question and can decide for itself what to draw.
 */
function QuestionFooter({ question }: { question: QuestionViewModel }) {
  const { t, global } = useLook();
  const { htmlStylesCss, htmlAdjustedCss, typography } = useTheme();
  return (
    <HookComponent
      Default={HintFooter}
      Custom={getExternalCodeSetup().questionApiHooks.QuestionHintComponent}
      {...{ question, t, global, htmlStylesCss, htmlAdjustedCss, typography }}
      showFooter={Boolean(question.hint)}
    />
  );
}

/** Lets the last field scroll clear of the keyboard. */
const RoomBelow = () => <View style={{ height: Math.max(70, useKeyboardHeight()) }} />;

/**
 * The two omitted props are supplied by useStoredAnswer inside StoredAnswer, so a caller isn't
 * asked for them. They are spread after the other props and would win over any of the same name.
 */
type AnswerProps = Omit<QuestionProps, 'questionState' | 'updateQuestionState'> & { quizId: number; courseId: Id };

/** The only part of the card that is redrawn at every change of the answer. */
function StoredAnswer({ quizId, courseId, ...props }: AnswerProps) {
  return <QuestionAnswer {...props} {...useStoredAnswer(quizId, props.object.index, courseId)} />;
}

interface Props {
  question: QuizQuestion;
  attempt: Attempt;
  steps: QuestionSteps;
  navigation: Navigation;
}

export function QuestionCard({ question, attempt, steps, navigation }: Props) {
  const { quiz, courseId, completing, quizStartLoading } = attempt;
  // Memoised so that the view model keeps its identity until the question changes. A redraw for
  // another reason, such as the completing flag, hands down the same object.
  const object = useMemo(() => questionToViewModel(question), [question]);
  const scrolling = useFieldAboveKeyboard();
  // It takes the ref from the keyboard hook, so both work on the same scroll container. These
  // hooks must stay above the early return, because React needs the same hooks in the same order
  // at each render.
  const { scrollEnabled, frame, onLayout, dragProps } = useDragScrolling(scrolling.innerRef);
  if (quizStartLoading) return null;

  // The blanks are in a web view, which keeps its keyboard at a tap beside it.
  const around = (part: ReactNode) =>
    object.questionType === 'cloze_answer' ? (
      <Pressable {...passedByReaders} onPress={steps.putKeyboardAway}>
        {part}
      </Pressable>
    ) : (
      part
    );
  // Header and footer are built here as finished elements, which the render callbacks below merely
  // return. When StoredAnswer redraws on its own, React meets the same elements again and can skip
  // them.
  const header = around(
    <QuestionHeader {...{ question, object, attempt, navigation }} onSummaryPress={steps.showSummary} />,
  );
  const footer = around(<QuestionFooter question={object} />);

  // Question indexes start at 1 and the review box at 0, so question 3 looks up entry 2 for its
  // lock; a missing entry means unlocked. The empty view at the end covers card and buttons while
  // an answer is checked or the quiz completes, so that touches don't reach them.
  return (
    <>
      <View ref={frame} collapsable={false} onLayout={onLayout} style={styles.fill}>
        <KeyboardAwareScrollContainer
          {...scrolling}
          scrollEnabled={scrollEnabled}
          contentContainerStyle={styles.content}
          onScroll={(event) => {
            // This handler replaces the one spread in from the keyboard hook, so it has to call
            // that one itself. It then records the offset for the drag code.
            scrolling.onScroll(event);
            dragProps.scrollOffset.set(event.nativeEvent.contentOffset.y);
          }}
        >
          <StoredAnswer
            {...dragProps}
            {...{ object, courseId, navigation }}
            quizId={quiz.id}
            showQuestionNumbers={quiz.numberedAnswer}
            isLockedQuestion={Boolean(quiz.quizSavedAnswers.main?.reviewBox?.[object.index - 1]?.item?.lockQuestion)}
            renderHeader={() => header}
            renderFooter={() => footer}
          />
          {around(<RoomBelow />)}
          <TemporarySpacer />
        </KeyboardAwareScrollContainer>
      </View>
      <QuestionButtons {...{ question, attempt, steps }} />
      {(completing || steps.checkingQuestion) && <View style={StyleSheet.absoluteFill} />}
    </>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { flexGrow: 1 },
});
