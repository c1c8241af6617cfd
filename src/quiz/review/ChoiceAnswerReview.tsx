/*
 * Shows a choice question's options with the marks from choiceRows laid over them.
 */
import { RadioList } from '@/content/html/RadioList';
import { useChoiceLook } from '../questions/choiceLook';
import { choiceRows } from './marks';
import type { ReviewProps } from './types';

export function ChoiceAnswerReview(props: ReviewProps) {
  const { object, colors, navigation, showQuestionNumbers } = props;
  // One flag drives both the marks and the list: choiceRows reads an entry per option when it is
  // true and one sent value when it is false.
  const multiple = object.questionType === 'multiple';
  return (
    <RadioList
      {...useChoiceLook()}
      answerMode
      radios={choiceRows(props, multiple)}
      multiselect={multiple}
      numbered={showQuestionNumbers}
      rightColor={colors.successColor}
      wrongColor={colors.warningColor}
      navigation={navigation}
      hookApi="quizReviewApi"
    />
  );
}
