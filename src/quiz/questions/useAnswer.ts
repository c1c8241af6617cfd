import { useCallback, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { changedState, emptyState, holdsAnswer } from '../answers/states';
import type { QuestionInternalState } from '../answers/types';
import type { QuestionProps } from './types';

export const isLocked = ({ isLockedQuestion, questionState }: QuestionProps) =>
  Boolean(isLockedQuestion || questionState?.answerResult);

type Change = (now: QuestionInternalState) => QuestionInternalState;

/** A question's answer, and the one way to change it. That function stays the same from render to render. */
export function useAnswer(props: QuestionProps) {
  const { object, questionState, updateQuestionState } = props;
  const answer = (questionState ?? emptyState(object)).questionInternalState;

  // Several changes may come before the next render.
  const newest = useRef({ props, answer });
  useLayoutEffect(() => {
    newest.current = { props, answer };
  });
  const changeAnswer = useCallback((change: Change) => {
    const now = newest.current;
    if (isLocked(now.props)) return;
    const next = change(now.answer);
    if (next === now.answer) return;
    now.answer = next;
    now.props.updateQuestionState(changedState(now.props.object, next));
  }, []);

  const adopt = useEffectEvent(() => {
    if (!questionState) updateQuestionState(emptyState(object));
    else if (!questionState.questionCompleted && holdsAnswer(object, answer)) {
      updateQuestionState({ ...questionState, questionCompleted: true });
    }
  });
  // Before any effect of a child, in which an option that comes selected answers the question.
  useLayoutEffect(() => adopt(), []);

  return [answer, changeAnswer] as const;
}
