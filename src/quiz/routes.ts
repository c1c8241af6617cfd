import type { Id } from '@/lib/id';
import { laterScreen as later, type RouteRows } from '@/navigation';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    QuizSingleScreen: { quizId?: Id; quiz?: object; courseId: Id; parent: string; parentId: Id };
    QuizResults: NoParams;
    QuizDetails: NoParams;
    QuizReview: NoParams;
    ProfileResults: ProfileParams;
  }
}

export const routes = {
  QuizSingleScreen: later('profile:quiz'),
  QuizResults: later('quiz:resultHeader'),
  QuizDetails: later('quiz:resultHeader'),
  QuizReview: later('quiz:reviewLabel'),
  ProfileResults: later('profile:filterResults'),
} satisfies RouteRows;
