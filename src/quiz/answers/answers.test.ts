/*
 * Takes answers through a save and a restart: a question's state is built from its view model,
 * written into a progress record, passed through JSON and rebuilt. The rebuilt state must send the
 * same answer and be just as complete. Some cases also judge the sent answer, or check the
 * progress record itself.
 */
import { Map } from 'immutable';
import { tidyJson } from '@/api';
import type { QuizQuestion } from '@/api/records';
import { judge } from '../../../site/routes/quizQuestions';
import { ids, questionOf, rightAnswers, seeded, type Name } from '../questions/testing';
import { questionToViewModel } from '../questions/viewModel';
import { buildProgressRecord } from './progress';
import { rebuildAnswerStates } from './rebuild';
import { changedState, emptyState } from './states';
import type { QuestionAnswerState, QuestionInternalState } from './types';

const modelOf = (name: Name) => questionToViewModel(questionOf(name));
/**
 * The trip through JSON drops undefined values, as a real response would. The state is looked up
 * under 1, so the question's `index` must be 1.
 */
const rebuilt = (name: Name, value: unknown) =>
  rebuildAnswerStates([
    tidyJson(JSON.parse(JSON.stringify(questionOf(name, { value }))), 'QuizQuestion') as QuizQuestion,
  ]).get(1)!;

/** Saved to the site, and taken up again. */
function resumed(name: Name, state: QuestionAnswerState) {
  // The map's key must equal the question's `index`, by which the progress looks states up.
  const attempt = { questions: [questionOf(name)], questionsState: Map([[1, state]]), reviewBox: [], position: 1 };
  return rebuilt(name, buildProgressRecord(attempt)[ids[name]]?.value);
}

test.each(Object.entries(rightAnswers) as [Name, QuestionInternalState][])(
  'a right %s answer among shuffled options is the same after two restarts',
  (name, answer) => {
    const state = changedState(modelOf(name), answer);
    expect(judge(seeded(name), state.apiAnswer).isCorrect).toBe(true);
    // The untouched question must be judged wrong, or the check above would prove nothing about
    // the answer.
    expect(judge(seeded(name), emptyState(modelOf(name)).apiAnswer).isCorrect).toBe(false);
    expect(resumed(name, resumed(name, state))).toMatchObject({ apiAnswer: state.apiAnswer, questionCompleted: true });
  },
);

test.each<Name>(['cloze', 'scales'])('an untouched %s question is saved, and comes back unanswered', (name) => {
  const empty = emptyState(modelOf(name));
  // Both kinds send their empty state, so the answer list has entries and the progress doesn't
  // skip the question. Only the rebuild sets `questionSkiped`.
  expect(resumed(name, empty)).toEqual({ ...empty, questionSkiped: false });
});

test('an order is saved once it was confirmed, also if it is the one in which the rows came', () => {
  const attempt = { questions: [questionOf('sort')], reviewBox: [], position: 1 };
  const untouched = Map([[1, emptyState(modelOf('sort'))]]);
  // An untouched order already has values to send, so it is the missing completion that keeps it
  // out. The first card has none before it, hence the null.
  expect(buildProgressRecord({ ...attempt, questionsState: untouched })).toEqual({ reviewBox: [], lastQuestion: null });
  expect(resumed('sort', changedState(modelOf('sort'), { order: [0, 1, 2, 3] })).questionCompleted).toBe(true);
});

// Emptying a multiple choice counts as an answer, emptying a text doesn't. In the scales row,
// place 1 on scale 1 is sent as 2, since labels count from 1 there, and the untouched scale 0 is
// null.
test.each<[Name, QuestionInternalState, unknown[], boolean]>([
  ['multiple', { selectedIndexes: [] }, [false, false, false, false], true],
  ['free', { input: '' }, [''], false],
  ['free', { input: 'don\u2019t \u201Cdig\u201D' }, ['don\'t "dig"'], true],
  ['cloze', { inputs: [null, 'it\u2019s'] }, [null, "it's"], true],
  ['cloze', { inputs: ['', ''] }, ['', ''], false],
  ['scales', { selectedItems: { 1: [1] } }, [null, 2], true],
  ['matrix', { answerIndexes: {} }, [null, null, null], false],
])('%s %j sends %j; answered: %p', (name, answer, apiAnswer, questionCompleted) => {
  const state = changedState(modelOf(name), answer);
  expect(state).toMatchObject({ apiAnswer, questionCompleted });
  expect(resumed(name, state)).toMatchObject({ apiAnswer, questionCompleted });
});

test('saved values that make no sense lose no row and answer nothing', () => {
  // Rows 0 and 1 both name place 3, 9 is outside the four options and row 3 has nothing. That
  // leaves 3, and the missing 0, 1 and 2 follow it.
  expect(rebuilt('sort', ['3', 3, 9]).questionInternalState.order).toEqual([3, 0, 1, 2]);
  // Multiple and sort are left out because a rebuild counts them as completed whatever was saved.
  for (const name of ['single', 'free', 'cloze', 'matrix', 'scales', 'upload'] as const) {
    for (const value of [null, { 0: {}, 9: 1 }]) expect(rebuilt(name, value).questionCompleted).toBe(false);
  }
});

test('the progress names the question that shows only while it has no answer', () => {
  const questions = [questionOf('free'), { ...questionOf('single'), index: 2 }];
  const first = changedState(modelOf('free'), { input: 'x' });
  const progress = (second: QuestionAnswerState) =>
    buildProgressRecord({
      questions,
      questionsState: Map([
        [1, first],
        [2, second],
      ]),
      reviewBox: [],
      position: 2,
    });
  // The key is the question's id, while `index` in the entry is its place in the list, from 0.
  const saved = { reviewBox: [], lastQuestion: 13, 13: { index: 0, type: 'free_answer', value: 'x' } };

  expect(progress(emptyState(modelOf('single')))).toEqual({ ...saved, nextQuestion: 11 });
  // The first option has `pos` 2, so picking place 0 sets the third flag.
  expect(progress(changedState(modelOf('single'), { selectedIndexes: [0] }))).toEqual({
    ...saved,
    11: { index: 1, type: 'single', value: [false, false, true] },
  });
});
