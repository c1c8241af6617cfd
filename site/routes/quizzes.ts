import { address } from '../data/index.ts';
import type { Quiz } from '../data/quizzes.ts';
import { signedIn, type Call, type Routes } from '../server/route.ts';
import { rendered } from '../server/text.ts';
import { questionsOf, quizOf } from './quizAttempt.ts';
import { showQuestion } from './quizQuestions.ts';

const showQuiz = (quiz: Quiz, { db, viewer }: Call) => ({
  id: quiz.id,
  title: rendered(quiz.title),
  content: rendered(`<p>${quiz.about}</p>`),
  content_native: [],
  link: `${address}/quizzes/${quiz.id}/`,
  mode: quiz.mode ?? 'Normal',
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
    _autostart: false,
    ...quiz.settings,
  },
});

export const quizzes: Routes = {
  'GET tessarine-app/learndash/v1/quiz/:id': (call) => showQuiz(quizOf(call), call),
  'POST tessarine-app/learndash/v1/quiz/:id/start': (call) =>
    questionsOf(call).map((question, at) => showQuestion(question, at, quizOf(call).id)),
  'POST tessarine-app/learndash/v1/quiz/:id/cookies': (call) => {
    call.db.savedQuizzes[`${signedIn(call).id}-${quizOf(call).id}`] = call.body.results;
    return { success: true };
  },
};
