import type { Id } from '@/lib/id';
import { laterScreen as later, type RouteRows } from '@/navigation';
import { resultRoutes } from './results/routes';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    QuizSingleScreen: { quizId?: Id; quiz?: object; courseId: Id; parent: string; parentId: Id };
  }
}

export const routes = {
  QuizSingleScreen: later('profile:quiz'),
  ...resultRoutes,
} satisfies RouteRows;
