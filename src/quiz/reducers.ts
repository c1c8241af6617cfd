import type { StateOf } from '@/store/slice';
import { personChanges, reducersWithResetStateOnActionsProvided } from '@/store/slices/reset';
import { persistorTransform, singleQuiz } from './singleQuiz';
import { singleQuizQuestions } from './singleQuizQuestions';

/** Only another person resets them: a change of the site's settings must not take away an attempt's answers. */
export const quizReducers = reducersWithResetStateOnActionsProvided(...personChanges)({
  singleQuiz,
  singleQuizQuestions,
});

declare module '@/store/state' {
  interface RootState extends StateOf<typeof quizReducers> {}
}

export const quizTransforms = { singleQuiz: persistorTransform };
