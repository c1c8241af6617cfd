/*
 * Shows a quiz, starts it and keeps the progress of an unfinished attempt. Both showing and
 * starting go through inCourse, so a quiz that no course lists can be neither opened nor begun. A
 * start checks the lock and the course, stores a new order if the quiz is shuffled, notes the time
 * and hands out the questions with any saved answers. The start time, the order and the progress
 * are all filed under attemptKey, and that key must stay the same from start to finish.
 */
import { address } from '../data/index.ts';
import type { Quiz } from '../data/quizzes.ts';
import { Refusal, signedIn, type Call, type Routes } from '../server/route.ts';
import { rendered } from '../server/text.ts';
import { placesOf, type Lock } from './courseRules.ts';
import { showQuizzes } from './courseTree.ts';
import { webPage } from './pages.ts';
import { attemptKey, questionsOf, quizOf } from './quizAttempt.ts';
import { showQuestion } from './quizQuestions.ts';

/** The quiz as its course lists it, with its parents, its lock and its place among the course's quizzes. */
function inCourse({ id }: Quiz, call: Call) {
  // The first course that lists the quiz wins, so a quiz in two courses is shown with the parents
  // and lock of the earlier one.
  for (const course of call.db.courses) {
    // The undefined at the end asks for quizzes listed without a place, so they are numbered after
    // those of the places. With two quizzes in places, the first one without a place gets
    // menu_order 3.
    const listed = [...placesOf(course), undefined].flatMap((place) => showQuizzes(course, place, call));
    const at = listed.findIndex((quiz) => quiz.id === id);
    if (at >= 0) return { ...listed[at]!, menu_order: at + 1 };
  }
  throw new Refusal(404, 'learndash_json_quiz_not_found', 'This quiz belongs to no course.');
}

const savedOf = (call: Call) => call.db.savedQuizzes[attemptKey(call)];

/**
 * Later keys win over what the course supplies, and the quiz's own settings win over the defaults.
 * That merge is shallow: a quiz that sets _toplistData replaces the whole object.
 */
const showQuiz = (quiz: Quiz, call: Call) => ({
  ...inCourse(quiz, call),
  content: rendered(`<p>${quiz.about}</p>`),
  content_native: quiz.blocks ?? [],
  link: `${address}/quizzes/${quiz.id}/`,
  mode: quiz.mode ?? 'Normal',
  form: quiz.form ?? [],
  materials: quiz.materials ?? '',
  quiz_resume_activity: { data: savedOf(call) ?? {} },
  settings: {
    _showReviewQuestion: true,
    _showPoints: true,
    _showAverageResult: true,
    _showCategoryScore: true,
    _toplistActivated: true,
    _toplistData: { toplistDataShowLimit: 10, toplistDataShowIn: true },
    _quiz_saving: { quiz_resume: true, quiz_resume_cookie_send_timer: 20 },
    _autostart: false,
    ...quiz.settings,
  },
});

/** Each start deals another order than the one before, unless the app names the one it wants. */
function shuffle(call: Call) {
  // An empty list counts as no request, so the order is then rotated instead.
  const asked: number[] = (call.body.random_order ?? []).map(Number);
  const [first, ...others] = questionsOf(call).map(({ id }) => id);
  // Moves the first question to the end: ids 4, 7, 9 are stored as 7, 9, 4. A quiz with a single
  // question keeps its order.
  call.db.quizOrders[attemptKey(call)] = asked.length ? asked : [...others, first!];
}

function start(call: Call) {
  const quiz = quizOf(call);
  const { course, error_message } = inCourse(quiz, call);
  // An error_message without a code means that the quiz is open, hence the Partial type.
  const lock: Partial<Lock> = error_message;
  if (lock.code) throw new Refusal(403, lock.code, lock.message ?? '');
  // The query holds text, so it is converted before the strict comparison. A missing course
  // becomes NaN and is refused.
  if (Number(call.query.course) !== course)
    throw new Refusal(400, 'learndash_json_invalid_course', 'This quiz is not part of that course.');
  // Comes before questionsOf is read for the answer below, so that the new order is already stored
  // by then.
  if (quiz.settings?._questionRandom) shuffle(call);
  // A second start overwrites the first, so the time reported on completion runs from the latest
  // start.
  call.db.quizStarts[attemptKey(call)] = Date.now();
  const saved = savedOf(call)?.items;
  // Saved answers are looked up by question id, not by position, so they stay with their question
  // when the order changes.
  return questionsOf(call).map((question, at) => showQuestion(question, at, quiz.id, saved?.[question.id]));
}

/** A record holds either the shuffled order or all answers. A question that was checked once stays locked. */
function saveProgress(call: Call) {
  signedIn(call);
  // Whatever is not one of the three named fields is taken as an answer and lands in items.
  const { reviewBox = [], lastQuestion, nextQuestion, ...items } = call.body.results ?? {};
  const before = savedOf(call);
  // The new record replaces the old one entirely, so the shuffled order has to be carried over by
  // hand. An order sent with this save still wins, because items is spread after it.
  const { randomQuestions, randomOrder } = before?.items ?? {};
  // Locks are matched by position in the review box. A null entry that was locked before becomes
  // an object holding just the lock, since spreading null adds nothing; an unlocked null stays
  // null.
  const withLock = (entry: { solved?: boolean } | null, at: number) =>
    entry?.solved || before?.main.reviewBox?.[at]?.item ? { ...entry, item: { lockQuestion: true } } : entry;
  call.db.savedQuizzes[attemptKey(call)] = {
    items: { randomQuestions, randomOrder, ...items },
    main: { reviewBox: reviewBox.map(withLock), lastQuestion, nextQuestion },
  };
  return { success: true };
}

export const quizzes: Routes = {
  'GET tessarine-app/learndash/v1/quiz/:id': (call) => showQuiz(quizOf(call), call),
  'POST tessarine-app/learndash/v1/quiz/:id/start': start,
  'POST tessarine-app/learndash/v1/quiz/:id/cookies': saveProgress,
  'GET /quizzes/:id/': (call) => webPage(call, quizOf(call).title, `<p>${quizOf(call).about}</p>`),
};
