/** Handing a quiz in, and what stays of it: the member's results, the leaderboard and the certificate. */
import type { Question } from '../data/quizQuestions.ts';
import type { QuizAttempt } from '../data/quizResults.ts';
import { address } from '../data/index.ts';
import { now } from '../data/time.ts';
import { find, Refusal, signedIn, sum, type Call, type Routes } from '../server/route.ts';
import { pdf } from './coursePages.ts';
import { fullName } from './members.ts';
import { attemptKey, mayTakeAgain, questionsOf, quizOf } from './quizAttempt.ts';
import { judge, pointsOf } from './quizQuestions.ts';

/**
 * The comparison in complete is >=, so a result of exactly 80 passes; the same number is sent to
 * the app as passing_percentage.
 */
const PASSING_PERCENTAGE = 80;

/**
 * Rounds to two decimals by scaling to 10,000 first: 2 of 3 gives 6667 and then 66.67. A whole of
 * 0 gives 0 instead of NaN, as for a category whose questions carry no points.
 */
const percent = (part: number, whole: number) => (whole ? Math.round((part / whole) * 10_000) / 100 : 0);

type Judged = { question: Question; verdict: ReturnType<typeof judge> };

/**
 * Takes any selection of judged questions, so complete uses it for the whole quiz and categoriesOf
 * for one category at a time.
 */
function scoreOf(judged: Judged[]) {
  const points = sum(judged.map(({ verdict }) => verdict.points));
  const possiblePoints = sum(judged.map(({ question }) => pointsOf(question)));
  return { points, possiblePoints, result: percent(points, possiblePoints) };
}

/**
 * The Set keeps one entry per category name. A question without a category yields an empty array,
 * which flatMap drops, so it counts in the total result but in no category.
 */
const categoriesOf = (judged: Judged[]) =>
  [...new Set(judged.flatMap(({ question }) => question.category ?? []))].map((name) => ({
    name,
    result: scoreOf(judged.filter(({ question }) => question.category === name)).result,
  }));

const messages = {
  pass: '<h3>Green fingers!</h3><p>You know your garden.</p>',
  fail: `<h3>Not ripe yet</h3><p>Read <a href="${address}/handbook/">the handbook</a> and try again.</p>`,
};

/**
 * Judges the answers, then clears the running attempt, then stores the result. A guest gets the
 * same verdicts, but nothing is kept and no certificate is offered.
 */
function complete(call: Call) {
  const { db, body, viewer } = call;
  const quiz = quizOf(call);
  if (!mayTakeAgain(quiz, call))
    throw new Refusal(403, 'learndash_json_quiz_taken', 'You have taken this quiz already.');

  // Answers are keyed from 1 while map counts from 0: the first question reads answer["1"]. An
  // unanswered question reaches judge as undefined.
  const judged = questionsOf(call).map((question, at) => ({
    question,
    verdict: judge(question, body.answer?.[at + 1]),
  }));
  const { points, possiblePoints, result } = scoreOf(judged);
  const isPass = result >= PASSING_PERCENTAGE;
  // Gathered before this attempt is pushed below, because average_result adds the new result
  // itself.
  const others = [...db.results, ...db.leaderboards].filter((one) => one.quiz === quiz.id).map((one) => one.result);
  const key = attemptKey(call);
  // Must be read before quizStarts is cleared. Without a recorded start the difference is about
  // zero, so time becomes 0 seconds.
  const time = Math.round((Date.now() - (db.quizStarts[key] ?? Date.now())) / 1000);

  delete db.savedQuizzes[key];
  delete db.quizStarts[key];
  if (viewer) {
    // Counts fully correct questions, whereas points adds up what the verdicts award, so the two
    // can differ.
    const score = judged.filter(({ verdict }) => verdict.isCorrect).length;
    const attempt = { result, isPass, points, possiblePoints, score, count: judged.length };
    db.results.push({ quiz: quiz.id, member: viewer.id, date: now(), ...attempt });
  }
  // For the average, each result counts as points out of 100: earlier results of 50 and 70 with a
  // new 90 give percent(210, 300), which is 70. The certificate key is left out altogether unless
  // a signed-in viewer has passed, since spreading false or undefined adds nothing.
  return {
    result,
    is_pass: isPass,
    answers: Object.fromEntries(judged.map(({ verdict }, at) => [at + 1, verdict])),
    average_result: percent(sum(others) + result, (others.length + 1) * 100),
    time,
    awarded_points: points,
    possible_points: possiblePoints,
    passing_percentage: PASSING_PERCENTAGE,
    cats: categoriesOf(judged),
    message: isPass ? messages.pass : messages.fail,
    ...(viewer &&
      isPass && { certificate: { link: `${address}/quiz-certificates/${quiz.id}`, filename: `quiz-${quiz.id}.pdf` } }),
  };
}

/**
 * Best result first; equal results stay in the order they were added, as the sort is stable.
 */
const board = (call: Call) =>
  call.db.leaderboards
    .filter(({ quiz }) => quiz === quizOf(call).id)
    .toSorted((a, b) => b.result - a.result)
    .map(({ name, date, point, result }) => ({ name, date, point, result }));

function attemptsOf(call: Call) {
  const { id } = signedIn(call);
  return call.db.results.filter(({ member }) => member === id);
}

/** Only a result that the member has really reached. */
function addToBoard(call: Call) {
  const quiz = quizOf(call).id;
  // A missing value becomes NaN, which equals no stored number, so the check below refuses it.
  const [point, result] = [Number(call.body.point), Number(call.body.result)];
  // Both numbers must come from one and the same attempt. Exact comparison works because the app
  // received the rounded result that was stored.
  if (!attemptsOf(call).some((one) => one.quiz === quiz && one.points === point && one.result === result))
    throw new Refusal(400, 'learndash_json_quiz_leaderboard_error', 'This result could not be added.');
  call.db.leaderboards.push({ quiz, name: fullName(signedIn(call)), point, result, date: now() });
  return { success: true };
}

const showAttempt = (attempt: QuizAttempt, { db }: Call) => ({
  quiz: { ID: attempt.quiz, post_title: find(db.quizzes, attempt.quiz, 'quiz').title },
  Date: attempt.date,
  result: attempt.result,
  awarded_points: attempt.points,
  possible_points: attempt.possiblePoints,
  score: attempt.score,
  count: attempt.count,
});

/**
 * One passed attempt is enough, even if the member failed the quiz again later.
 */
function certificate(call: Call) {
  const { id, title } = quizOf(call);
  if (!attemptsOf(call).some(({ quiz, isPass }) => quiz === id && isPass))
    throw new Refusal(403, 'learndash_json_no_certificate', 'Please pass the quiz first.');
  return pdf(`${fullName(signedIn(call))}, ${title}`);
}

export const quizResults: Routes = {
  'GET tessarine-app/learndash/v1/quiz/user_quizdata': (call) =>
    attemptsOf(call)
      .toReversed()
      .map((attempt) => showAttempt(attempt, call)),
  'POST tessarine-app/learndash/v1/quiz/:id/save': complete,
  'GET tessarine-app/learndash/v1/quiz/:id/leaderboard': board,
  'POST tessarine-app/learndash/v1/quiz/:id/leaderboard': addToBoard,
  'GET /quiz-certificates/:id': certificate,
};
