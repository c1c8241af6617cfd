/*
 * Holds the attempts in three maps that share the quiz's id: questions, answers and progress. A
 * start or a found attempt fills all three at once, then single actions change the answers or
 * merge fields into the progress. A hand-in lives inside the progress until it succeeds or is
 * refused. Most changes leave the state as it is when no attempt is held, so a late action can't
 * bring a forgotten quiz back.
 */
import { Map, Set } from 'immutable';
import type { QuizQuestion } from '@/api/records';
import { isEqual } from '@/lib/equality';
import { slice } from '@/store/slice';
import { startAttempt } from './answers/held';
import type { AnswerMap } from './answers/types';
import type { HandIn, HeldAttempt, Progress } from './attempt/types';

/** The attempts in progress, by the quiz's id. */
interface QuestionsState {
  questions: Map<number, QuizQuestion[]>;
  questionsState: Map<number, AnswerMap>;
  progress: Map<number, Progress>;
  loading: Set<number>;
  errorCode: string | null;
}

/** On a dead line, each tick of the clock adds one. The first of them may be the last that arrived, so it stays. */
const MOST_SENT = 20;

const initialState: QuestionsState = {
  questions: Map(),
  questionsState: Map(),
  progress: Map(),
  loading: Set(),
  errorCode: null,
};

/**
 * An attempt counts as held if it has an answer map, even an empty one, or a hand-in. Progress
 * with neither gives undefined, which also makes withProgress skip its change.
 */
export function heldAttempt(state: QuestionsState, id: number): HeldAttempt | undefined {
  const [questionsState, progress = {}] = [state.questionsState.get(id), state.progress.get(id)];
  if (!questionsState && !progress.handIn) return undefined;
  return { questions: state.questions.get(id) ?? [], questionsState: questionsState ?? Map(), progress };
}

const withAttempt = (state: QuestionsState, id: number, { questions, questionsState, progress }: HeldAttempt) => ({
  ...state,
  questions: state.questions.set(id, questions),
  questionsState: state.questionsState.set(id, questionsState),
  progress: state.progress.set(id, progress),
});

/** Not for a quiz that was forgotten meanwhile, as by a logout. */
const withProgress = (state: QuestionsState, id: number, changed: Progress) =>
  heldAttempt(state, id)
    ? { ...state, progress: state.progress.update(id, (progress) => ({ ...progress, ...changed })) }
    : state;

const sentOf = (state: QuestionsState, id: number) => state.progress.get(id)?.sent ?? [];

/**
 * Merges into a hand-in that exists and never creates one, so a late report after a success or a
 * refusal changes nothing.
 */
const withHandIn = (state: QuestionsState, id: number, changed: Partial<HandIn>) => {
  const handIn = state.progress.get(id)?.handIn;
  return handIn ? withProgress(state, id, { handIn: { ...handIn, ...changed } }) : state;
};

export const singleQuizQuestions = slice(initialState, {
  QUIZ_ATTEMPTS_FOUND: (state, { attempts }) =>
    attempts.reduce((all, { quizId, ...attempt }) => {
      // The flag comes after the spread, so it wins over a stored value.
      const progress = { ...attempt.progress, isInterrupted: true };
      return withAttempt(all, quizId, { ...attempt, progress });
    }, state),

  QUIZ_START_LOADING: (state, { id }) => ({ ...state, loading: state.loading.add(id), errorCode: null }),
  // The held attempt is read before it is replaced, so startAttempt can draw on it. The loading
  // set must follow the spread, or the old one would stay.
  QUIZ_START_SUCCESS: (state, { id, questions }) => ({
    ...withAttempt(state, id, startAttempt(questions, heldAttempt(state, id))),
    loading: state.loading.delete(id),
  }),
  QUIZ_START_FAILURE: (state, { id, errorCode }) => ({ ...state, loading: state.loading.delete(id), errorCode }),

  QUIZ_ANSWER_STATE_CHANGE: (state, { quizId, questionId, questionState }) => {
    const answers = state.questionsState.get(quizId);
    if (!answers) return state;
    return { ...state, questionsState: state.questionsState.set(quizId, answers.set(questionId, questionState)) };
  },
  // The type is taken out because all other fields of the action are merged into the progress.
  QUIZ_PLACE_CHANGE: (state, { type: _type, quizId, ...at }) => withProgress(state, quizId, at),
  QUIZ_LEAVE_SCREEN: (state, { quizId, time }) => withProgress(state, quizId, { spentSeconds: time }),
  QUIZ_SAVE_REQUEST: (state, { quizId, data }) => {
    // Data equal to an earlier entry moves to the end instead of being listed twice.
    const others = sentOf(state, quizId).filter((one) => !isEqual(one, data));
    const [first, ...later] = [...others, data];
    // Keeps the first entry and the 19 latest of the rest. With 21 entries, later has 20 and
    // slice(-19) drops its oldest, so the second entry goes and 20 remain.
    return withProgress(state, quizId, { sent: [first, ...later.slice(1 - MOST_SENT)] });
  },
  QUIZ_SAVE_REQUEST_SUCCESS: (state, { quizId, data }) => {
    const sent = sentOf(state, quizId);
    // Drops the saved entry and those sent before it: with [a, b, c], the arrival of b leaves [c].
    // The search is by reference, and data that isn't in the list gives -1 + 1 = 0, which keeps
    // the whole list.
    return withProgress(state, quizId, { saved: data, sent: sent.slice(sent.indexOf(data) + 1) });
  },
  // Ends only the loading; the attempt itself stays held.
  QUIZ_CLOSE_SCREEN: (state, { quizId }) => ({ ...state, loading: state.loading.delete(quizId) }),

  // Once the answers were sent, the new attempt may be among those.
  QUIZ_BOOKED_LOADED: (state, { quizId, booked }) =>
    state.progress.get(quizId)?.handIn?.mayHaveArrived ? state : withProgress(state, quizId, { booked }),
  // Creates the progress if there is none. The order of the spreads matters: the defaults serve a
  // first hand-in, the flags of an earlier one replace them, and the new completion replaces the
  // old. A repeated request thus keeps mayHaveArrived once it is true.
  QUIZ_COMPLETE_REQUEST: (state, { type: _type, ...completion }) => ({
    ...state,
    progress: state.progress.update(completion.quizId, (progress) => ({
      ...progress,
      form: completion.form,
      handIn: { isUnderWay: false, mayHaveArrived: false, isForMember: true, ...progress?.handIn, completion },
    })),
  }),
  QUIZ_COMPLETE_REQUEST_LOADING: (state, { quizId }) =>
    withHandIn(state, quizId, { isUnderWay: true, isForMember: false }),
  QUIZ_ANSWERS_SENT: (state, { quizId }) => withHandIn(state, quizId, { mayHaveArrived: true }),
  // A refusal removes the hand-in but keeps the answers. After another failure it stays for a
  // further try, with mayHaveArrived untouched.
  QUIZ_COMPLETE_REQUEST_FAILURE: (state, { quizId, isRefused, isForMember }) =>
    isRefused
      ? withProgress(state, quizId, { handIn: undefined })
      : withHandIn(state, quizId, { isUnderWay: false, isForMember }),
  // The results still show the questions.
  QUIZ_COMPLETE_REQUEST_SUCCESS: (state, { quizId }) => ({
    ...state,
    questionsState: state.questionsState.delete(quizId),
    progress: state.progress.delete(quizId),
  }),

  // Another quiz may be open below this one, with answers that only the phone has.
  QUIZ_RESET: (state, { quizId }) =>
    quizId === undefined
      ? initialState
      : {
          ...state,
          questions: state.questions.delete(quizId),
          questionsState: state.questionsState.delete(quizId),
          progress: state.progress.delete(quizId),
        },
});
