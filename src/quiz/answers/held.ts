/** Lays the answers that the phone holds over those that the site has saved. */
import { isEqual } from '@/lib/equality';
import { encodeEnt } from '@/lib/text';
import type { QuizQuestion } from '@/api/records';
import type { HeldAttempt, Progress } from '../attempt/types';
import { rebuildAnswerStates } from './rebuild';
import type { AnswerMap, QuestionAnswerState } from './types';

const essence = ({ apiAnswer, questionCompleted }: QuestionAnswerState) => [apiAnswer, questionCompleted];

/** The answers that were changed or checked on this phone since the site last confirmed them. */
export function newerAnswers({ questions, questionsState, progress: { saved } }: HeldAttempt): AnswerMap {
  const known = rebuildAnswerStates(
    saved ? questions.map((question) => ({ ...question, resume_data: saved[question.id] })) : questions,
  );
  return questionsState.filter((state, index) => {
    const { selectedDocument, uploadResult } = state.questionInternalState;
    if (state.answerResult || (selectedDocument && !uploadResult)) return true;
    const before = known.get(index);
    return before ? !isEqual(essence(before), essence(state)) : state.questionCompleted;
  });
}

/** Its letters and numbers only: the site may tidy a text. */
function savedAnswer(question: QuizQuestion, resume_data: QuizQuestion['resume_data']) {
  const state = rebuildAnswerStates([{ ...question, resume_data }]).first();
  if (!state?.questionCompleted) return undefined;
  return state.apiAnswer.map((part) => encodeEnt(String(part)).replace(/[^\p{L}\p{N}]/gu, ''));
}

/** Whether the site's answer was changed since this phone last knew it, which may have been by what it sent. */
function isOutdated(state: QuestionAnswerState, question: QuizQuestion, before: QuizQuestion, progress: Progress) {
  const { saved, sent = [] } = progress;
  const answer = savedAnswer(question, question.resume_data);
  // Where the site has none any more, as after a new attempt elsewhere, only a check is out of date: it locks the question.
  if (!answer && !state.answerResult) return false;
  const known = [saved ? saved[before.id] : before.resume_data, ...sent.map((record) => record[before.id])];
  return !known.some((one) => isEqual(savedAnswer(question, one), answer));
}

type Options = QuizQuestion['options'];

const keysOf = (options: Options = []) =>
  options.map((option) => ('value' in option || 'pos' in option ? `${option.value} ${option.pos}` : ''));

/** Answers name options by their place, and the site may deal them anew. Nothing if it now has others. */
function inOrderOf(before: Options, options: Options): Options | null {
  const [old, now] = [keysOf(before), keysOf(options)];
  if (isEqual(old, now)) return options;
  return isEqual([...old].sort(), [...now].sort()) ? old.map((key) => options![now.indexOf(key)]!) : null;
}

function arrangedAs(before: QuizQuestion, question: QuizQuestion): QuizQuestion | undefined {
  const options = inOrderOf(before.options, question.options);
  const options_1 = inOrderOf(before.options_1, question.options_1) as QuizQuestion['options_1'] | null;
  return options === null || options_1 === null ? undefined : { ...question, options, options_1 };
}

/** An attempt as the site starts it, or takes it up again, with what the phone knows better. */
export function startAttempt(started: QuizQuestion[], held?: HeldAttempt): HeldAttempt {
  const { form, sent, place } = held?.progress ?? {};
  const fromSite: HeldAttempt = {
    questions: started,
    questionsState: rebuildAnswerStates(started),
    progress: { form, sent },
  };
  if (!held) return fromSite;
  const newer = newerAnswers(held);

  const before = new Map(held.questions.map((question, position) => [question.id, { question, position }]));
  let { questionsState } = fromSite;
  const questions = started.map((question) => {
    const old = before.get(question.id)?.question;
    const state = old && newer.get(old.index ?? 0);
    if (!state || isOutdated(state, question, old, held.progress)) return question;
    const arranged = arrangedAs(old, question);
    if (!arranged) return question;
    questionsState = questionsState.set(question.index ?? 0, state);
    return arranged;
  });
  if (questionsState === fromSite.questionsState) return fromSite;
  const reviewBox = started.map(({ id }) => place?.reviewBox?.[before.get(id)?.position ?? -1]);
  return { questions, questionsState, progress: { form, sent, place: place && { ...place, reviewBox } } };
}
