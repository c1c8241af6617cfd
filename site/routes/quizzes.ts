import { address } from '../data/index.ts';
import type { Question, Quiz } from '../data/quizzes.ts';
import { fullName } from './members.ts';
import { find, isOn, signedIn, type Call, type Fields, type Routes } from '../server/route.ts';
import { now } from '../data/time.ts';
import { rendered } from '../server/text.ts';
import { keepFile } from './uploads.ts';

const quizOf = ({ db, params }: Call) => find(db.quizzes, params.id, 'quiz');

const showQuiz = (quiz: Quiz, { db, viewer }: Call) => ({
  id: quiz.id,
  title: rendered(quiz.title),
  content: rendered(`<p>${quiz.about}</p>`),
  content_native: [],
  link: `${address}/quizzes/${quiz.id}/`,
  mode: 1,
  form: [],
  materials: '',
  completed: db.results.some((one) => one.quiz === quiz.id && one.member === viewer?.id),
  has_course_access: true,
  has_content_access: true,
  can_take_again: true,
  quiz_resume_activity: { data: viewer ? (db.savedQuizzes[`${viewer.id}-${quiz.id}`] ?? {}) : {} },
  settings: {
    _showReviewQuestion: true,
    _showPoints: true,
    _showAverageResult: true,
    _toplistActivated: true,
    _toplistData: { toplistDataShowLimit: 10, toplistDataShowIn: true },
    _quiz_saving: { quiz_resume: true, quiz_resume_cookie_send_timer: 20 },
  },
});

const showQuestion = (question: Question, at: number) => ({
  id: question.id,
  index: at + 1,
  title: rendered(`<p>${question.title}</p>`),
  title_native: [],
  hint: '',
  category: '',
  points: 1,
  question_type: question.type,
  options: question.options.map((title, pos) => ({ title, value: String(pos), pos })),
  options_1: [],
});

/** Judges the answer to one question as it was sent: a list of values, or of flags by place. */
function judge(question: Question, answer: unknown) {
  const sent = Object.values<any>((answer ?? {}) as object);
  const { type, right, options } = question;
  const chosen = type === 'multiple' ? options.map((_, at) => isOn((answer as Fields)?.[at])) : sent;
  const expected = {
    single: () => [String(right[0])],
    multiple: () => options.map((_, at) => (right as number[]).includes(at)),
    sort_answer: () => right.map(String),
    free_answer: () => [
      String(sent[0] ?? '')
        .trim()
        .toLowerCase(),
    ],
  }[type]();
  const isCorrect =
    type === 'free_answer'
      ? (right as string[]).includes(expected[0] as string)
      : expected.length === chosen.length && expected.every((value, at) => value === chosen[at]);
  return {
    isCorrect,
    message: `<p>${question.why}</p>`,
    sentItems: chosen,
    sentItemsCorrect: type === 'sort_answer' ? expected.map((value, at) => value === chosen[at]) : [isCorrect],
    possibleItems:
      type === 'free_answer' ? [right[0]] : options.map((_, at) => ((right as number[]).includes(at) ? 1 : 0)),
  };
}

function complete(call: Call) {
  const { db, body, viewer } = call;
  const quiz = quizOf(call);
  const answers = Object.fromEntries(
    quiz.questions.map((question, at) => [at + 1, judge(question, body.answer?.[at + 1])] as const),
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

export const quizzes: Routes = {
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
  'GET tessarine-app/learndash/v1/quiz/:id': (call) => showQuiz(quizOf(call), call),
  'POST tessarine-app/learndash/v1/quiz/:id/start': (call) => quizOf(call).questions.map(showQuestion),
  'POST tessarine-app/learndash/v1/quiz/:id/check': (call) => {
    const [[index, answer] = ['1', []]] = Object.entries(call.body.answer ?? {});
    return judge(quizOf(call).questions[Number(index) - 1]!, answer);
  },
  'POST tessarine-app/learndash/v1/quiz/:id/save': complete,
  'POST tessarine-app/learndash/v1/quiz/:id/cookies': (call) => {
    call.db.savedQuizzes[`${signedIn(call).id}-${quizOf(call).id}`] = call.body.results;
    return { success: true };
  },
  'POST tessarine-app/learndash/v1/quiz/:id/upload': ({ db, body }) => ({
    filelink: keepFile(db, body.attachment).url,
  }),
  'GET tessarine-app/learndash/v1/quiz/:id/leaderboard': board,
  'POST tessarine-app/learndash/v1/quiz/:id/leaderboard': board,
};
