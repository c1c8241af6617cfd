import type { QuizRecord } from '@/api/records';
import type { QuizParent } from '@/learn/tree/studyOrder';
import type { Id } from '@/lib/id';
import { lazyScreen, type RouteRows } from '@/navigation';
import { resultRoutes } from './results/routes';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    QuizSingleScreen: {
      quizId?: Id;
      /** The record that the caller holds. */
      quiz?: Omit<QuizRecord, 'id'> & { id?: Id };
      courseId: Id;
      parent?: QuizParent;
      /** Null for a quiz that is opened on its own. */
      parentId: Id | null;
      takeAgain?: boolean;
    };
  }
}

export const routes = {
  QuizSingleScreen: lazyScreen(() => import('./screens/QuizSingleScreen'), 'quiz'),
  ...resultRoutes,
} satisfies RouteRows;
