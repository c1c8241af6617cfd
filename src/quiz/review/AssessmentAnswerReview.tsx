/*
 * Draws the items of an assessment in their order: texts as HTML and scales as radio lists with
 * the chosen step selected. No right or wrong is shown, since the rows carry no marks.
 */
import { View, type ViewStyle } from 'react-native';
import { RadioList } from '@/content/html/RadioList';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useChoiceLook } from '../questions/choiceLook';
import { textAt } from './marks';
import { ReviewHtml } from './ReviewHtml';
import type { ReviewProps } from './types';

const tagsStyles = { p: { marginTop: 0, marginBottom: 0 } };

/** The words before and after the first scale keep their distance from it. */
const distances: Record<number, ViewStyle> = { 0: { marginBottom: 10 }, 2: { marginTop: 10 } };

interface LabelProps extends Pick<ReviewProps, 'global'> {
  item: { value?: string };
  styles: { container?: ViewStyle };
}

/**
 * An empty text takes no room of its own.
 */
const Label = ({ item, global, styles }: LabelProps) =>
  item.value ? (
    <ReviewHtml html={item.value} baseStyle={global.text} tagsStyles={tagsStyles} containerStyle={styles.container} />
  ) : null;

export function AssessmentAnswerReview({ object, answer, global }: ReviewProps) {
  const look = useChoiceLook();
  // The filter keeps the same item objects, which the indexOf below depends on.
  const scales = object.assessmentItems.filter(({ type }) => type === 'radio');
  return (
    <View style={{ gap: 6 }}>
      {object.assessmentItems.map((item, index) => {
        if (item.type !== 'radio') {
          return (
            <HookComponent
              key={index}
              Default={Label}
              Custom={getExternalCodeSetup().quizReviewApi.QuestionAssessmentHTML}
              {...{ index, item, global, tagsStyles }}
              styles={{ container: distances[index] }}
            />
          );
        }
        // Answers are stored per scale, not per item. With text, scale, text, scale, the last item
        // has index 3 but reads sent entry 1. A missing entry parses to NaN, which selects
        // nothing.
        const chosen = Number.parseInt(textAt(answer.sentItems, scales.indexOf(item)), 10);
        const labels = Array.isArray(item.value) ? item.value : [];
        // The sent number counts from 1, so "2" selects the label at place 1.
        const radios = labels.map((label, place) => ({ title: String(label), selected: place + 1 === chosen }));
        return <RadioList key={index} {...look} answerMode radios={radios} hookApi="quizReviewApi" />;
      })}
    </View>
  );
}
