/*
 * Turns a question record into the shape that the question components read, with defaults for
 * several fields that may be absent.
 */
import { isArray } from '@/api';
import type { QuestionOption, QuizQuestion } from '@/api/records';
import { titleTrim } from '@/lib/text';
import { blocksOf } from '@/store/records/contentBlocks';

/**
 * An option without `pos` gets its index after filtering, not its index in the record. A `pos` of
 * 0 is kept, since `??` replaces only null and undefined.
 */
const completeOptions = (options: QuizQuestion['options']) =>
  (Array.isArray(options) ? options : [])
    .filter((option): option is QuestionOption => !isArray(option))
    .map((option, at) => ({ ...option, title: String(option.title ?? ''), pos: Number(option.pos ?? at) }));

export function questionToViewModel(question: QuizQuestion) {
  // An array as first entry means assessment items, and only that entry is used for them.
  const first = question.options?.[0];
  return {
    category: question.category ?? '',
    quizId: question.quizId,
    id: question.id,
    index: question.index ?? 0,
    title: titleTrim(question.title?.rendered),
    titleNative: blocksOf(`quiz-question-${question.id}`, question.title_native),
    hint: question.hint,
    options: completeOptions(question.options),
    /** What an assessment has in place of options. */
    assessmentItems: Array.isArray(first) ? first : [],
    matrixValues: completeOptions(question.options_1),
    questionType: question.question_type,
    gradedType: question.gradedType,
    resumeData: question.resume_data,
  };
}

export type QuestionViewModel = ReturnType<typeof questionToViewModel>;
export type Option = QuestionViewModel['options'][number];
