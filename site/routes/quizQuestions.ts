/** The question types of quizzes: how each is shown, and how an answer to it is judged. */
import { createHash } from 'node:crypto';
import type { Question } from '../data/quizQuestions.ts';
import { SentFile } from '../server/body.ts';
import { find, isOn, Refusal, type Fields, type Routes } from '../server/route.ts';
import { rendered } from '../server/text.ts';
import { questionsOf, quizOf } from './quizAttempt.ts';
import { keepFile } from './uploads.ts';

/** What stands for an option in an answer. It doesn't give the option's place away. */
export const valueOf = (question: Question, pos: number) =>
  createHash('md5').update(`${question.id}-${pos}`).digest('hex');

/**
 * `shown` lists places in the order of display. Without it three options come as 0, 1, 2.
 */
const shownPlaces = ({ options, shown }: { options: string[]; shown?: number[] }) => shown ?? [...options.keys()];

/**
 * The result is spread over the empty lists in `showQuestion`, so a type returns just what it has.
 * For a matrix the cells carry no value, while the entries of `options_1` do.
 */
function showOptions(question: Question) {
  // `pos` is the place in the question's own order and not on the screen, so an option keeps its
  // value however the options are shuffled.
  const show = (titles: string[]) => (pos: number) => ({ title: titles[pos], value: valueOf(question, pos), pos });
  switch (question.type) {
    case 'single':
    case 'multiple':
    case 'sort_answer':
      return { options: shownPlaces(question).map(show(question.options)) };
    case 'matrix_sort_answer':
      return {
        options: shownPlaces(question).map((pos) => ({ title: question.options[pos], pos })),
        options_1: [...question.values.keys()].map(show(question.values)),
      };
    case 'cloze_answer':
      return { options: [{ title: question.text }] };
    case 'assessment_answer':
      // A list among the items becomes a row of choices, anything else the text around them.
      return { options: [question.items.map((value) => ({ type: Array.isArray(value) ? 'radio' : 'html', value }))] };
    case 'essay':
      return { gradedType: question.gradedType };
    case 'free_answer':
      return {};
  }
}

export const pointsOf = (question: Question) => question.points ?? 1;

/** `at` is its place in the attempt, from 0; `saved` is its entry of the saved progress. */
export const showQuestion = (question: Question, at: number, quizId: number, saved?: { value?: unknown }) => ({
  id: question.id,
  quizId,
  index: at + 1,
  title: rendered(`<p>${question.title}</p>`),
  title_native: [],
  hint: question.hint ? `<p>${question.hint}</p>` : '',
  category: question.category ?? '',
  points: pointsOf(question),
  question_type: question.type,
  options: [],
  options_1: [],
  ...showOptions(question),
  ...(saved && { resume_data: { value: saved.value } }),
});

/** A verdict's three lists. The answer is right when every place is. */
interface Marks {
  sentItems: unknown[];
  /**
   * Runs in step with `sentItems`, one verdict for each item.
   */
  sentItemsCorrect: boolean[];
  /**
   * May differ in length from the other two: a single choice sends one item but reports a flag for
   * each option.
   */
  possibleItems: unknown[];
}

/**
 * The sent text is trimmed but the right one is not, so right answers must be stored without
 * spaces around them.
 */
const isSameText = (sent: string, right: string) => sent.trim().toLowerCase() === right.toLowerCase();

function mark(question: Question, answer: Fields): Marks {
  // A place without an answer becomes an empty text, so it is judged and not skipped.
  const sent = (at: number) => String(answer[at] ?? '');
  // Compares place by place, so both lists must be equally long.
  const compare = (sentItems: string[], possibleItems: string[]) => ({
    sentItems,
    sentItemsCorrect: sentItems.map((item, at) => isSameText(item, possibleItems[at]!)),
    possibleItems,
  });
  switch (question.type) {
    case 'single':
    case 'multiple': {
      // With three options of which the second is right, this gives 0, 1, 0.
      const possibleItems = question.options.map((_, pos) => Number(question.right.includes(pos)));
      // The choice is compared by its hashed value, but the flags then replace that hash in the
      // verdict.
      if (question.type === 'single')
        return { ...compare([sent(0)], [valueOf(question, question.right[0]!)]), possibleItems };
      // Here the answer holds a switch for each option. Leaving out a right option is as wrong as
      // choosing a wrong one.
      const sentItems = question.options.map((_, pos) => isOn(answer[pos]));
      return { sentItems, sentItemsCorrect: sentItems.map((on, pos) => on === !!possibleItems[pos]), possibleItems };
    }
    case 'sort_answer':
    case 'matrix_sort_answer': {
      // A matrix is answered by `pos` and reported in the order of its cells.
      const places = question.type === 'sort_answer' ? [...question.options.keys()] : shownPlaces(question);
      // The right value at a place is that of the option which belongs there. For a matrix shown
      // as 2, 0, 1 the answers at 2, 0 and 1 are read in that order, and each is compared with the
      // value of its own place.
      return compare(
        places.map(sent),
        places.map((pos) => valueOf(question, pos)),
      );
    }
    case 'free_answer': {
      // One match among the accepted answers is enough, though the verdict names just the first of
      // them.
      const isRight = question.right.some((right) => isSameText(sent(0), right));
      return { sentItems: [sent(0)], sentItemsCorrect: [isRight], possibleItems: question.right.slice(0, 1) };
    }
    case 'cloze_answer':
      // Goes through the gaps of the question and not through what was sent, so a gap left open
      // counts as wrong.
      return compare([...question.right.keys()].map(sent), question.right);
    case 'assessment_answer':
    case 'essay': {
      // Any answer will do.
      const places = question.type === 'essay' ? [0] : [...question.items.filter(Array.isArray).keys()];
      // The places of an assessment count its rows of choices alone: text, row, text, row gives 0
      // and 1. An empty text there makes the answer wrong, any other text passes.
      const sentItems = places.map(sent);
      return { sentItems, sentItemsCorrect: sentItems.map(Boolean), possibleItems: [] };
    }
  }
}

/** The verdict on an answer as it came in the form: a list, a record where the list had gaps, or nothing. */
export function judge(question: Question, answer: unknown) {
  // A missing answer or a bare text becomes an empty record, so it is judged as unanswered instead
  // of failing.
  const marks = mark(question, typeof answer === 'object' && answer ? answer : {});
  const isCorrect = marks.sentItemsCorrect.every(Boolean);
  // Points are all or nothing: one wrong place gives 0.
  return { isCorrect, message: `<p>${question.why}</p>`, points: isCorrect ? pointsOf(question) : 0, ...marks };
}

export const quizQuestions: Routes = {
  'POST tessarine-app/learndash/v1/quiz/:id/check': (call) => {
    // The answer is keyed by the question's number, which counts from 1 like `index` in
    // `showQuestion`, and the first entry alone is judged. Without an entry the number becomes
    // NaN, which finds no question and ends in the refusal below.
    const [[index, answer] = []] = Object.entries(call.body.answer ?? {});
    const question = questionsOf(call)[Number(index) - 1];
    if (!question) throw new Refusal(400, 'learndash_rest_no_answer', 'No answer was sent.');
    return judge(question, answer);
  },
  'POST tessarine-app/learndash/v1/quiz/:id/upload': (call) => {
    const { db, query, body } = call;
    // Found by its id, so unlike in the check above the order of the attempt plays no part.
    const question = find(quizOf(call).questions, query.question_id, 'question');
    if (question.type !== 'essay' || question.gradedType !== 'upload') {
      throw new Refusal(400, 'learndash_rest_no_upload', 'This question is not answered with a file.');
    }
    // Goes by the end of the file's name, in either case of letters, and stands before `keepFile`,
    // so that a refused file is not stored.
    if (body.attachment instanceof SentFile && /\.(exe|php|js|sh)$/i.test(body.attachment.name)) {
      throw new Refusal(400, 'learndash_rest_upload_error', 'Sorry, you are not allowed to upload this file type.');
    }
    const { url, name } = keepFile(db, body.attachment);
    return { filelink: url, filename: name };
  },
};
