/*
 * Builds a question's answer state, untouched or changed, through the form for its kind, so that
 * what is sent and whether it is complete both follow from the internal state. A question without
 * a form sends an empty list and is never complete.
 */
import type { QuestionViewModel } from '../questions/viewModel';
import { answerFormOf } from './forms';
import type { QuestionAnswerState, QuestionInternalState } from './types';

export function emptyState(question: QuestionViewModel): QuestionAnswerState {
  const form = answerFormOf(question);
  const questionInternalState = form?.empty(question) ?? {};
  // An empty list keeps the question out of the saved progress; a cloze's nulls, one for each
  // blank, let it in.
  const apiAnswer = form?.sendsEmptyState ? form.toApi(questionInternalState, question) : [];
  return { apiAnswer, questionCompleted: false, questionInternalState };
}

export const holdsAnswer = (question: QuestionViewModel, state: QuestionInternalState) =>
  !!answerFormOf(question)?.holdsAnswer(state, question);

/** The picked file, until its upload has succeeded or failed. */
export const fileToUpload = ({ selectedDocument, uploadResult, uploadError }: QuestionInternalState) =>
  uploadResult || uploadError ? undefined : selectedDocument;

/** The state after the learner has changed the answer. */
export function changedState(question: QuestionViewModel, state: QuestionInternalState): QuestionAnswerState {
  const form = answerFormOf(question);
  // Where any change counts, a choice emptied by hand is still complete.
  return {
    apiAnswer: form?.toApi(state, question) ?? [],
    questionCompleted: form?.anyChangeCounts ?? holdsAnswer(question, state),
    questionInternalState: state,
  };
}
