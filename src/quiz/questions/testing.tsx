/*
 * Gives tests one seeded question per kind, a right answer to it and a card that renders it. A
 * name leads through `ids` to the seeded record, `showQuestion` turns that into what the site
 * sends, and `Card` maps it to a view model. The test shares `stored` with the card: it supplies
 * the first state and collects the later ones.
 */
import { useState } from 'react';
import type { QuizQuestion } from '@/api/records';
import { everyKind } from '../../../site/data/quizQuestions';
import { showQuestion } from '../../../site/routes/quizQuestions';
import type { QuestionAnswerState, QuestionInternalState } from '../answers/types';
import { QuestionAnswer } from './QuestionAnswer';
import type { QuestionProps } from './types';
import { EssayUploader } from './upload/EssayUploader';
import { questionToViewModel } from './viewModel';

export const ids = {
  single: 11,
  multiple: 12,
  free: 13,
  cloze: 14,
  sort: 15,
  matrix: 16,
  scales: 17,
  essay: 18,
  upload: 19,
};
export type Name = keyof typeof ids;

export const rightAnswers: Record<Name, QuestionInternalState> = {
  single: { selectedIndexes: [1] },
  multiple: { selectedIndexes: [2, 1] },
  free: { input: 'mulch' },
  cloze: { inputs: ['full sun', 'morning'] },
  sort: { order: [2, 0, 1, 3] },
  matrix: { answerIndexes: { 0: 2, 1: 0, 2: 1 } },
  scales: { selectedItems: { 0: [0], 1: [2] } },
  essay: { input: 'Small' },
  upload: { uploadResult: { filelink: 'https://a.example/plan.pdf' } },
};

/**
 * The `!` holds only while the seed data has a record for each id above.
 */
export const seeded = (name: Name) => everyKind.find(({ id }) => id === ids[name])!;

/** As the site sends it, first in its attempt. */
export const questionOf = (name: Name, saved?: { value?: unknown }) =>
  showQuestion(seeded(name), 0, 6005, saved) as QuizQuestion;

/** A question that keeps its state as a card does, and adds each one to `stored`. */
export function Card({
  name,
  stored,
  ...props
}: Partial<QuestionProps> & { name: Name; stored: QuestionAnswerState[] }) {
  // The initializer runs once, so a later change of `name` does not change the question.
  const [object] = useState(() => questionToViewModel(questionOf(name)));
  // A card mounted again with the same array resumes from its newest entry; an empty array gives
  // undefined.
  const [questionState, setState] = useState(stored.at(-1));
  const updateQuestionState = (state: QuestionAnswerState) => {
    stored.push(state);
    setState(state);
  };
  const answer = { object, questionState, updateQuestionState };
  return (
    <>
      <QuestionAnswer {...answer} {...props} />
      {name === 'upload' && <EssayUploader {...answer} />}
    </>
  );
}
