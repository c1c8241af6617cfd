/** For each kind of question: how an answer starts, goes to the site, is saved and comes back. */
import { cleanHtmlWhitespace } from '@/lib/html';
import type { ApiAnswer, QuestionInternalState } from './types';
import type { Option, QuestionViewModel } from '../questions/viewModel';

export interface AnswerForm {
  empty: (question: QuestionViewModel) => QuestionInternalState;
  toApi: (state: QuestionInternalState, question: QuestionViewModel) => ApiAnswer;
  holdsAnswer: (state: QuestionInternalState, question: QuestionViewModel) => boolean;
  save: (state: QuestionInternalState, question: QuestionViewModel) => unknown;
  /** The saved value comes from the site, so it may be anything. */
  restore: (value: unknown, question: QuestionViewModel) => QuestionInternalState;
  /** Untouched, the question sends its empty state and not an empty list. */
  sendsEmptyState?: boolean;
  /** Every change counts as an answer, even one that leads back to the empty state. */
  anyChangeCounts?: boolean;
}

/** Phones type curly quotes, and the site compares with straight ones. */
export const removeSmartPunctuation = <Value>(value: Value) =>
  typeof value === 'string' ? value.replace(/[\u2018\u2019]/g, "'").replace(/[\u201C\u201D]/g, '"') : value;

/** The text of a cloze question, cut at its blanks. */
export const clozePieces = ({ options }: QuestionViewModel) =>
  cleanHtmlWhitespace(options[0]?.title ?? '').split('{___}');

const scalesOf = ({ assessmentItems }: QuestionViewModel) => assessmentItems.filter(({ type }) => type === 'radio');

/** The site sends a list with gaps as a record, and a record whose keys count from 0 as a list. */
export const entryAt = (value: unknown, place: number): unknown =>
  typeof value === 'object' && value !== null ? Reflect.get(value, place) : undefined;

/** The place that a saved number names in a list, if it names one. */
function placeIn(list: readonly unknown[] | undefined, saved: unknown) {
  const place = /^\d+$/.test(String(saved)) ? Number(saved) : Infinity;
  return place < (list?.length ?? 0) ? place : undefined;
}

const textOf = (saved: unknown) => (typeof saved === 'string' || typeof saved === 'number' ? String(saved) : undefined);

function byPos(options: Option[], entryOf: (place: number) => ApiAnswer[number]) {
  const list: ApiAnswer = [];
  options.forEach(({ pos }, place) => (list[pos] = entryOf(place)));
  return list;
}

const flagsByPos: AnswerForm['toApi'] = ({ selectedIndexes = [] }, { options }) =>
  byPos(options, (place) => selectedIndexes.includes(place));

const choice = {
  empty: () => ({ selectedIndexes: [] }),
  holdsAnswer: ({ selectedIndexes = [] }) => selectedIndexes.length > 0,
  save: flagsByPos,
  restore: (value, { options }) => ({
    selectedIndexes: options.flatMap(({ pos }, place) => (entryAt(value, pos) === true ? [place] : [])),
  }),
  anyChangeCounts: true,
} satisfies Omit<AnswerForm, 'toApi'>;

const single: AnswerForm = {
  ...choice,
  toApi: ({ selectedIndexes = [] }, { options }) => selectedIndexes.slice(0, 1).map((place) => options[place]?.value),
};

const multiple: AnswerForm = { ...choice, toApi: flagsByPos };

const text: AnswerForm = {
  empty: () => ({}),
  toApi: ({ input }) => (input === undefined ? [] : [removeSmartPunctuation(input)]),
  holdsAnswer: ({ input }) => !!input,
  save: ({ input }) => input,
  restore: (value) => ({ input: textOf(value) }),
};

/** Of a resumed upload only the link is known, as `input`. */
const linkOf = ({ uploadResult, input }: QuestionInternalState) => uploadResult?.filelink ?? input;

const upload: AnswerForm = {
  ...text,
  toApi: (state) => (linkOf(state) ? [linkOf(state)] : []),
  holdsAnswer: (state) => !!linkOf(state),
  save: linkOf,
};

const restoreBlanks: AnswerForm['restore'] = (value, question) => ({
  inputs: clozePieces(question)
    .slice(1)
    .map((_, blank) => textOf(entryAt(value, blank)) ?? null),
});

const cloze: AnswerForm = {
  empty: (question) => restoreBlanks([], question),
  toApi: ({ inputs = [] }) => inputs.map(removeSmartPunctuation),
  holdsAnswer: ({ inputs = [] }) => inputs.some(Boolean),
  save: ({ inputs }) => inputs,
  restore: restoreBlanks,
  sendsEmptyState: true,
};

const sort: AnswerForm = {
  empty: ({ options }) => ({ order: [...options.keys()] }),
  toApi: ({ order = [] }, { options }) => order.map((place) => options[place]?.value),
  holdsAnswer: ({ order = [] }) => order.some((place, row) => place !== row),
  save: ({ order }) => order,
  restore: (value, { options }) => {
    const saved = options.flatMap((_, row) => placeIn(options, entryAt(value, row)) ?? []);
    // Options that the saved order lacks follow it, so that no row is lost.
    return { order: [...new Set([...saved, ...options.keys()])] };
  },
  sendsEmptyState: true,
  anyChangeCounts: true,
};

const valuesByPos: AnswerForm['toApi'] = ({ answerIndexes = {} }, { options, matrixValues }) =>
  byPos(options, (cell) => matrixValues[answerIndexes[cell] ?? -1]?.value ?? null);

const matrix: AnswerForm = {
  empty: () => ({ answerIndexes: {} }),
  toApi: valuesByPos,
  holdsAnswer: (state, question) => valuesByPos(state, question).some(Boolean),
  save: ({ answerIndexes }) => answerIndexes,
  restore: (value, { options, matrixValues }) => ({
    answerIndexes: Object.fromEntries(
      options.flatMap((_, cell) => {
        const place = placeIn(matrixValues, entryAt(value, cell));
        return place === undefined ? [] : [[cell, place]];
      }),
    ),
  }),
};

const assessment: AnswerForm = {
  empty: () => ({ selectedItems: {} }),
  toApi: ({ selectedItems = {} }, question) =>
    scalesOf(question).map((_, scale) => {
      const place = selectedItems[scale]?.[0];
      return place === undefined ? null : place + 1;
    }),
  holdsAnswer: ({ selectedItems = {} }) => Object.keys(selectedItems).length > 0,
  save: ({ selectedItems }) => selectedItems,
  restore: (value, question) => ({
    selectedItems: Object.fromEntries(
      scalesOf(question).flatMap(({ value: labels }, scale) => {
        const place = placeIn(Array.isArray(labels) ? labels : [], entryAt(entryAt(value, scale), 0));
        return place === undefined ? [] : [[scale, [place]]];
      }),
    ),
  }),
  sendsEmptyState: true,
};

const answerForms = {
  single,
  multiple,
  free_answer: text,
  essay: text,
  upload,
  cloze_answer: cloze,
  sort_answer: sort,
  matrix_sort_answer: matrix,
  assessment_answer: assessment,
};

/** The site's question types, and "upload" for an essay that is answered with a file. */
export type QuestionKind = keyof typeof answerForms;

const isKind = (type: string): type is QuestionKind => Object.hasOwn(answerForms, type);

/** None for a type that the app doesn't know. */
export function kindOf({ questionType = '', gradedType }: QuestionViewModel): QuestionKind | undefined {
  if (questionType === 'essay' && gradedType === 'upload') return 'upload';
  return isKind(questionType) ? questionType : undefined;
}

export function answerFormOf(question: QuestionViewModel): AnswerForm | undefined {
  const kind = kindOf(question);
  return kind && answerForms[kind];
}
