/*
 * Draws a question's options as a list to pick from, one or several at a time. The picked indexes
 * live in the shared answer: the list is handed them, and its callback replaces the answer with
 * the new ones.
 */
import { RadioList } from '@/content/html/RadioList';
import { useChoiceLook } from './choiceLook';
import type { QuestionProps } from './types';
import { useAnswer } from './useAnswer';

export function ChoiceQuestion(props: QuestionProps) {
  const { object, showQuestionNumbers, navigation } = props;
  const [answer, changeAnswer] = useAnswer(props);
  const multiple = object.questionType === 'multiple';
  return (
    <RadioList
      {...useChoiceLook()}
      radios={object.options}
      multiselect={multiple}
      numbered={showQuestionNumbers}
      selected={answer.selectedIndexes}
      callback={(selectedIndexes) => changeAnswer(() => ({ selectedIndexes }))}
      hookApi="quizAnswersApi"
      navigation={navigation}
    />
  );
}
