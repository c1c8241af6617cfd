/*
 * Draws the part of a question's card above the answer. When the quiz allows review, a strip of
 * all questions comes first, with buttons to mark the current question or open the summary; strip
 * and buttons act on the shared attempt, which also says which card is active. The title follows,
 * and then a row of facts that is left out when there is nothing to put in it.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { QuizQuestion } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useCompleteLabels } from '@/learn/labels';
import { capitalizeString, titleTrim } from '@/lib/text';
import type { Navigation } from '@/navigation';
import { useLedReader } from '@/ui/react/useLedReader';
import { useLook } from '@/ui/theme/look';
import type { Attempt } from '../attempt/useAttempt';
import { QuestionOverviewFooter } from '../overview/QuestionOverviewFooter';
import { QuestionOverviewStrip } from '../overview/QuestionOverviewStrip';
import { QuestionTitle } from '../questions/QuestionTitle';
import type { QuestionViewModel } from '../questions/viewModel';

interface Props {
  question: QuizQuestion;
  object: QuestionViewModel;
  attempt: Attempt;
  navigation: Navigation;
  /**
   * Opens the summary from the overview buttons. The caller owns the dialog; this component just
   * passes the callback on.
   */
  onSummaryPress: () => void;
}

/** What stands above the answer: the overview, the question itself, its category and its points. */
export function QuestionHeader({ question, object, attempt, navigation, onSummaryPress }: Props) {
  const { quiz, questions, review, currentSwiperPosition } = attempt;
  const { t, global } = useLook();
  const labels = useCompleteLabels();
  // The setting alone isn't enough: an empty category would leave a blank tag. If points are
  // missing as well, the whole row goes, along with its margin.
  const hasCategory = quiz.showCategory && object.category !== '';
  // Points of zero, or none at all, are not shown. Otherwise the fraction is dropped below, so 2.5
  // is shown as 2, and a value that isn't a number is shown as 0.
  const hasPoints = quiz.showPoints && Boolean(question.points);
  // The ref sits on a plain wrapper around the title. Without collapsable set to false, React
  // Native may flatten such a view away on Android and leave the ref with no native view.
  const title = useLedReader();

  // The strip counts from 0 and the cards from 1, because card 0 is the introduction. Card 4
  // therefore highlights item 3, and a press on item 0 goes to card 1.
  return (
    <View style={styles.header}>
      {quiz.showReviewQuestion && (
        <View style={styles.overview}>
          <QuestionOverviewStrip
            quizId={quiz.id}
            items={questions}
            activeIndex={currentSwiperPosition - 1}
            savedReviewBox={quiz.quizSavedAnswers.main?.reviewBox}
            isMarked={(_, position) => review.questionsToReviewIndexes.includes(position)}
            getItemTitle={({ index }) => String(index)}
            onPress={(_, position) => attempt.goToCard(position + 1)}
          />
          <HookComponent
            Default={QuestionOverviewFooter}
            Custom={getExternalCodeSetup().quizApi.QuestionOverviewButtons}
            {...{ global, t, labels, onSummaryPress }}
            style={styles.buttons}
            reviewQuestionLabel={t('quiz:reviewQuestionLabel', { question: labels.question })}
            summaryQuestionLabel={t('quiz:quizSummaryLabel', { quiz: capitalizeString(labels.quiz) })}
            disableSummaryButton={quiz.quizSummaryHide}
            onReviewPress={() => review.toggleReview(object.index)}
          />
        </View>
      )}
      <View ref={title} collapsable={false}>
        <QuestionTitle
          title={object.title}
          titleNative={object.titleNative}
          shouldRenderBlocks={object.titleNative.length > 0}
          hookApi="questionApiHooks"
          navigation={navigation}
        />
      </View>
      {(hasCategory || hasPoints) && (
        <View style={styles.facts}>
          {hasCategory && (
            <View style={[global.categoryTag, styles.tag]}>
              <Text numberOfLines={1} style={global.categoryTagInner}>
                {titleTrim(object.category)}
              </Text>
            </View>
          )}
          {hasPoints && (
            <Text style={[global.pointTitle, styles.points]}>
              {t('quiz:pointsCount', { count: Math.trunc(Number(question.points)) || 0 })}
            </Text>
          )}
        </View>
      )}
    </View>
  );
}

/**
 * In the facts row the tag may shrink and the points may not, so a long category is cut to fit its
 * single line while the points keep their full width.
 */
const styles = StyleSheet.create({
  header: { paddingTop: 12, paddingBottom: 8 },
  overview: { marginBottom: 18 },
  buttons: { marginTop: 12 },
  facts: { flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: 8 },
  tag: { flexShrink: 1, marginRight: 0 },
  points: { flexShrink: 0 },
});
