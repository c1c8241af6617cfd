import { now } from '../data/time.ts';
import { find, signedIn, type Call, type Routes } from '../server/route.ts';
import { fullName } from './members.ts';
import { questionsOf, quizOf } from './quizAttempt.ts';
import { judge } from './quizQuestions.ts';

function complete(call: Call) {
  const { db, body, viewer } = call;
  const quiz = quizOf(call);
  const answers = Object.fromEntries(
    questionsOf(call).map((question, at) => [at + 1, judge(question, body.answer?.[at + 1])] as const),
  );
  const right = Object.values(answers).filter(({ isCorrect }) => isCorrect).length;
  const result = (right / quiz.questions.length) * 100;
  if (viewer) {
    delete db.savedQuizzes[`${viewer.id}-${quiz.id}`];
    db.results.push({ quiz: quiz.id, member: viewer.id, result, points: right, date: now() });
  }
  return { result, is_pass: result >= 80, answers, average_result: 72, time: 60, awarded_points: right };
}

const board = (call: Call) =>
  call.db.results
    .filter(({ quiz }) => quiz === quizOf(call).id)
    .toSorted((a, b) => b.result - a.result)
    .map(({ member, date, points, result }) => ({
      name: fullName(find(call.db.members, member, 'member')),
      date,
      point: points,
      result,
    }));

export const quizResults: Routes = {
  'GET tessarine-app/learndash/v1/quiz/user_quizdata': (call) => {
    const { id } = signedIn(call);
    return call.db.results
      .filter(({ member }) => member === id)
      .map((one, at) => ({
        id: at + 1,
        quiz: one.quiz,
        title: find(call.db.quizzes, one.quiz, 'quiz').title,
        score: one.points,
        percentage: one.result,
        date: one.date,
      }));
  },
  'POST tessarine-app/learndash/v1/quiz/:id/save': complete,
  'GET tessarine-app/learndash/v1/quiz/:id/leaderboard': board,
  'POST tessarine-app/learndash/v1/quiz/:id/leaderboard': board,
};
