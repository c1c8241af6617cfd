import type { QuizRecord, QuizQuestion, QuizResult } from '@/api/records';
import type { QuizParent } from '@/learn/tree/studyOrder';
import type { Id } from '@/lib/id';
import { lazyScreen, type RouteRows } from '@/navigation';

/** A completed attempt. The screens that show it get it whole, since the store forgets its questions. */
export interface FinishedAttempt {
  quizId?: Id;
  quiz?: QuizRecord;
  result?: QuizResult;
  questions?: readonly QuizQuestion[];
}

/** The quiz and where it sits in its course. */
export interface QuizLocation {
  parent?: QuizParent;
  parentId: Id | null;
  courseId: Id;
  quizId: Id;
}

declare module '@/navigation/routeParams' {
  interface RouteParams {
    QuizResults: QuizLocation & FinishedAttempt;
    QuizDetails: FinishedAttempt;
    QuizReview: FinishedAttempt;
    ProfileResults: ProfileParams;
  }
}

export const resultRoutes = {
  QuizResults: lazyScreen(() => import('./screens/QuizResultsScreen'), 'quiz'),
  QuizDetails: lazyScreen(() => import('./screens/QuizDetails'), 'quiz'),
  QuizReview: lazyScreen(() => import('./screens/QuizReview'), 'quiz'),
  ProfileResults: lazyScreen(() => import('./screens/ProfileResults'), 'profile'),
} satisfies RouteRows;
