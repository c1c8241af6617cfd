import { awaited } from '@/store/effects';

export const effects = {
  ...awaited(`
    loadSingleQuiz startQuizEpic saveQuiz completeQuiz
  `),
};
