import type { Count, QuizQuestion, ReviewBox } from '@/api/records';
import type { Id } from '@/lib/id';
import type { AnswerMap, QuizSaveRecord } from '../answers/types';
import type { FormValues } from '../form/values';

/** Where in its course the site books an attempt. */
export type QuizAssociatedIds = { course_id?: Id; lesson_id?: Id; topic_id?: Id };

/** All that is handed in. */
export interface Completion {
  quizId: number;
  /** Of the quiz, to tell by name what the site refused after its screen was closed. */
  title?: string;
  /** By the question's `index`. */
  answers: Record<string, unknown>;
  spentSeconds?: number;
  form: FormValues | null;
  quizAssociatedIds: QuizAssociatedIds;
  course: { id: Id };
  /** Nobody has pressed for it, as when the time runs out. It is then sent until the site has it. */
  isUnattended?: boolean;
}

/** Answers that were handed in, until the site has confirmed or refused them. */
export interface HandIn {
  completion: Completion;
  isUnderWay: boolean;
  /** They were sent, and no answer came. */
  mayHaveArrived: boolean;
  /** The app won't send them by itself. */
  isForMember: boolean;
}

/** Where the learner has got to, as the site keeps it too. */
export interface Place {
  reviewBox?: ReviewBox;
  lastQuestion?: Count | null;
  nextQuestion?: Count | null;
}

/** What the phone knows of an attempt beside its questions and answers. */
export interface Progress {
  place?: Place;
  /** What was entered into the quiz's own form. */
  form?: FormValues | null;
  spentSeconds?: number;
  /** The app was ended since, or the member logged out. */
  isInterrupted?: boolean;
  /** The last progress that the site has confirmed. */
  saved?: QuizSaveRecord;
  /** What was sent since. The site may have any of it. */
  sent?: QuizSaveRecord[];
  /** The dates of the member's earlier attempts at this quiz, by which a new one is told from them. Null where the site doesn't tell. */
  booked?: string[] | null;
  handIn?: HandIn;
}

export interface HeldAttempt {
  questions: QuizQuestion[];
  questionsState: AnswerMap;
  progress: Progress;
}

export type FoundAttempt = HeldAttempt & { quizId: number };
