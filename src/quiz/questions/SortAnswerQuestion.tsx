/*
 * Lets the options be dragged into an order, which is kept in the question's answer: the list
 * draws the stored order and its callback replaces it. The start, height and end of a drag go on
 * to the handlers in the props.
 */
import { SortableHtmlList } from '@/content/html/SortableHtmlList';
import { rowStyle } from './choiceLook';
import type { QuestionProps } from './types';
import { isLocked, useAnswer } from './useAnswer';

export function SortAnswerQuestion(props: QuestionProps) {
  const { object, onDragStart, onDragging, onDragEnd, scrollRef, navigation } = props;
  const [answer, changeAnswer] = useAnswer(props);
  return (
    <SortableHtmlList
      data={object.options}
      order={answer.order}
      // A locked card stops fingers, but not what a screen reader does.
      callback={isLocked(props) ? undefined : (order) => changeAnswer(() => ({ order }))}
      onActivateRow={onDragStart}
      onRowMove={({ moveY }) => onDragging?.(moveY)}
      onReleaseRow={onDragEnd}
      itemStyle={rowStyle}
      scrollEnabled={false}
      hookApi="quizAnswersApi"
      {...{ scrollRef, navigation }}
    />
  );
}
