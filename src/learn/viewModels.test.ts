/*
 * Pins down how raw lesson, topic and quiz records become view models: progress, timers, content
 * blocks, saved quiz answers, video and author. Most cases build a small record with one fixed id
 * and check only the fields in question. The last test registers filters from custom code and
 * checks that their result is the one returned.
 */
import { getExternalCodeSetup, resetExternalCodeSetup } from '@/hooks';
import type { Lesson, LearnTopic, QuizRecord } from '@/api/records';
import { quizToViewModel } from '@/quiz/viewModel';
import { _topicToViewModel, lessonToViewModel } from './viewModels';

const id = 12;

const lesson = (fields: Partial<Lesson>) => lessonToViewModel({ id, ...fields });

// One completed topic of three gives a third of 100. With an empty or missing list there is
// nothing to divide by, so the lesson's own flag decides between 100 and 0.
test.each([
  [[{ id: 1, completed: true }, { id: 2 }, { id: 3 }], false, 100 / 3],
  [[], true, 100],
  [undefined, false, 0],
])('with topics %j, completed %p, a lesson is done to %d percent', (topics, completed, percent) => {
  expect(lesson({ topics, completed } as Partial<Lesson>).progression).toBeCloseTo(percent);
});

test('an open lesson may ask for time, a completed one does not', () => {
  const timed: Partial<Lesson> = { has_course_access: true, duration: { min: 5 } };
  expect(lesson(timed)).toMatchObject({ requireTimer: true, timerRequiredTime: 5 });
  expect(lesson({ ...timed, completed: true }).requireTimer).toBe(false);
});

// The generated id joins the page, the block's type and its position from 0. Text that is not
// valid JSON has to give an empty list instead of throwing.
test.each([
  ['a list', [{ type: 'core/verse' }], [expect.stringContaining('pageId:lesson-12, blockType:core/verse-0,')]],
  ['its JSON text', '[{"type":"core/verse"}]', [expect.stringContaining('pageId:lesson-12, ')]],
  ['a broken text', '[{"type":', []],
])('content blocks come as %s', (_form, content_native, ids) => {
  expect(lesson({ content_native }).contentNative.map(({ generatedId }) => generatedId)).toEqual(ids);
});

// Only a number above zero is a limit, so both 0 and the text "300" come out as undefined.
test.each([
  [300, 300],
  [0, undefined],
  ['300' as unknown as number, undefined],
])('a time limit of %p', (_timeLimit, timeLimit) => {
  expect(quizToViewModel({ id, settings: { _timeLimit } }).timeLimit).toBe(timeLimit);
});

// The saved data is handed on whole, and the random order is also read out of its `items`.
test('a quiz goes on where it was left', () => {
  const data = { items: { randomQuestions: true, randomOrder: [3, 1] }, q1: 'a' };
  const quiz: QuizRecord = { id, title: 'Plants &amp; soil', quiz_resume_activity: { data } };
  expect(quizToViewModel(quiz)).toMatchObject({
    title: 'Plants & soil',
    quizSavedAnswers: data,
    quizSavedQuestionRandom: true,
    quizSavedQuestionOrder: [3, 1],
  });
});

test('a topic plays its video and shows its author', () => {
  const topic: LearnTopic = {
    id,
    video: 'https://vimeo.com/76979871',
    _embedded: { author: [{ name: 'Zo&euml;', avatar_urls: { '48': 'zoe.png' } }] },
  };
  // The record has no settings, so `show_controls` comes from the defaults.
  const { video, author, settings } = _topicToViewModel(topic);
  expect(video).toMatchObject({ provider: 'vimeo' });
  expect(author).toEqual({ name: 'Zoë', avatar: 'zoe.png' });
  expect(settings.video?.show_controls).toBe(true);
});

test('custom code has the last word on lessons', () => {
  const hooks = getExternalCodeSetup().lessonSingleScreenApi;
  hooks.setLessonViewModelFilter((model, { id: recordId }) => ({ ...model, title: `Lesson ${recordId}` }));
  expect(lesson({}).title).toBe('Lesson 12');
  // Also on what is only worked out when it is read.
  hooks.setLessonViewModelFilter((model) => Object.assign(model, { content: 'Ours', contentNative: [] }));
  expect(lesson({})).toMatchObject({ content: 'Ours', contentNative: [] });
  resetExternalCodeSetup();
});
