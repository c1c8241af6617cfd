import { laterScreen as later } from '@/navigation';

export const routes = {
  QuizSingleScreen: later('profile:quiz'),
  QuizResults: later('quiz:resultHeader'),
  QuizDetails: later('quiz:resultHeader'),
  QuizReview: later('quiz:reviewLabel'),
  ProfileResults: later('profile:filterResults'),
};
