import { sessionReducers } from '@/store/slices/reset';
import { emptySlice, type StateOf } from '@/store/slice';

export const quizReducers = sessionReducers({
  singleQuiz: emptySlice<{ errorCode: string; completeErrorCode: string }>(),
  singleQuizQuestions: emptySlice<{ errorCode: string }>(),
});

declare module '@/store/state' {
  interface RootState extends StateOf<typeof quizReducers> {}
}
