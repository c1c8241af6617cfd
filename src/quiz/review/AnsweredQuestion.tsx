/*
 * Draws one question from top to bottom as count, title, answer and message, for both the review
 * list and the popup. The raw question becomes a view model, whose kind picks the matching Review
 * from questionViews. Count and message can be replaced by external code, and the hide flags let
 * the popup leave out what it shows in its own way.
 */
import { memo, useMemo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';
import type { AnswerResultRecord, QuizRecord, QuizQuestion } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import type { Translate } from '@/i18n';
import { useCompleteLabels, type Labels } from '@/learn/labels';
import type { Navigation } from '@/navigation';
import { FontWeights } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { kindOf } from '../answers/forms';
import { QuestionTitle } from '../questions/QuestionTitle';
import { questionViews } from '../questions/questionViews';
import { questionToViewModel, type QuestionViewModel } from '../questions/viewModel';
import { AnswerMessage } from './AnswerMessage';

interface Props {
  questionObject: QuizQuestion;
  /**
   * Undefined when nothing is stored for the question, which shows a notice in place of the
   * review.
   */
  answer: AnswerResultRecord | undefined;
  quiz: QuizRecord | undefined;
  navigation: Navigation;
  /** From 0. */
  questionNumber: number;
  /**
   * Left out, it becomes an empty string in the count.
   */
  total?: number;
  /** No line with the question's number. */
  hideTitle?: boolean;
  /**
   * For a caller that prints the message itself, as the popup does.
   */
  hideSummaryMessage?: boolean;
  hideBorder?: boolean;
  isPopup?: boolean;
}

interface CountProps extends Pick<Props, 'hideTitle' | 'total' | 'questionNumber'> {
  styles: { text: StyleProp<TextStyle> };
  t: Translate;
  labels: Labels;
}

/**
 * The number counts from 0, so 0 with a total of 5 is passed to the text as question 1 of 5. The
 * flag is tested here and also handed to a custom component, which must heed it itself.
 */
const QuestionCount = ({ hideTitle, styles, t, labels, total, questionNumber }: CountProps) =>
  !hideTitle && (
    <Text style={styles.text}>
      {t('quiz:questionCount', { question: labels.question, current: questionNumber + 1, total: total ?? '' })}
    </Text>
  );

/**
 * A missing answer gives an undefined message, for which AnswerMessage draws nothing.
 */
const Message = ({ hideSummaryMessage, answer }: Pick<Props, 'hideSummaryMessage' | 'answer'>) =>
  !hideSummaryMessage && <AnswerMessage message={answer?.message} />;

/**
 * Picks the review by kind. Both early returns come before the lookup, so a Review is rendered
 * with a known kind and an existing answer and needs no checks for either.
 */
function Answer({
  object,
  answer,
  quiz,
  navigation,
}: Pick<Props, 'answer' | 'quiz' | 'navigation'> & { object: QuestionViewModel }) {
  const look = useLook();
  const kind = kindOf(object);
  // Tested before the answer, so a question without a known kind shows this text whether or not it
  // was answered.
  if (!kind) return <Text style={look.global.text}>not implemented yet</Text>;
  if (!answer) return <Text style={[look.global.text, looks.grey]}>{look.t('quiz:emptyAlert')}</Text>;
  const { Review } = questionViews[kind];
  return (
    <Review
      {...look}
      {...{ object, answer, navigation }}
      slideHorizontalPadding={looks.slideHorizontalPadding}
      showQuestionNumbers={Boolean(quiz?.settings?._numberedAnswer)}
      disabledAnswerMark={Boolean(quiz?.settings?._disabledAnswerMark)}
    />
  );
}

/** A question with the member's answer, marked right or wrong. */
export const AnsweredQuestion = memo((props: Props) => {
  const { questionObject, answer, quiz, navigation, questionNumber, total, hideTitle, hideSummaryMessage } = props;
  const { t, global, colors } = useLook();
  const labels = useCompleteLabels();
  // Built again when another question object arrives. Changing the same object in place would
  // leave the old view model on screen.
  const object = useMemo(() => questionToViewModel(questionObject), [questionObject]);
  const { quizReviewApi, screenHooksApi } = getExternalCodeSetup();
  return (
    <View style={[looks.question, !props.hideBorder && global.bottomBorder]}>
      <HookComponent
        Default={QuestionCount}
        Custom={quizReviewApi.QuestionCountComponent}
        {...{ hideTitle, t, labels, total, questionNumber }}
        styles={{ text: [global.text, looks.grey, looks.count] }}
      />
      <QuestionTitle
        title={object.title}
        titleNative={object.titleNative}
        shouldRenderBlocks={Boolean(screenHooksApi.forceShowBlocks) || object.titleNative.length > 0}
        isPopup={props.isPopup}
        navigation={navigation}
        hookApi="quizReviewApi"
      />
      <Answer {...{ object, answer, quiz, navigation }} />
      <HookComponent
        Default={Message}
        Custom={quizReviewApi.AnswerResultMessage}
        {...{ hideSummaryMessage, global, colors, answer }}
      />
    </View>
  );
});

/**
 * The last style is not used on this view but handed to the reviews; the sorting review puts it on
 * its items.
 */
const looks = StyleSheet.create({
  question: { paddingVertical: 24 },
  grey: { color: '#8D8F97' },
  count: { marginBottom: 8, fontWeight: FontWeights.medium },
  slideHorizontalPadding: { paddingHorizontal: 25 },
});
