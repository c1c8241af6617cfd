import type { Question } from '../data/quizQuestions.ts';
import { isOn, type Fields, type Routes } from '../server/route.ts';
import { rendered } from '../server/text.ts';
import { questionsOf } from './quizAttempt.ts';
import { keepFile } from './uploads.ts';

export const showQuestion = (question: Question, at: number) => ({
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
export function judge(question: Question, answer: unknown) {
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

export const quizQuestions: Routes = {
  'POST tessarine-app/learndash/v1/quiz/:id/check': (call) => {
    const [[index, answer] = ['1', []]] = Object.entries(call.body.answer ?? {});
    return judge(questionsOf(call)[Number(index) - 1]!, answer);
  },
  'POST tessarine-app/learndash/v1/quiz/:id/upload': ({ db, body }) => ({
    filelink: keepFile(db, body.attachment).url,
  }),
};
