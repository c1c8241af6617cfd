import { mountStandIns } from './mount';
import { addQuestion, type Question } from './questions';

/** Shows a question, after those that wait already. */
export function ask(question: Question) {
  mountStandIns();
  addQuestion(question);
}

type Answer<T> = { text: string; value: T; style?: 'cancel' | 'destructive' };

/** Shows a question whose choices stand for values. Leaving it counts as its cancel entry. */
export function choose<T>(question: Pick<Question, 'look' | 'title' | 'message'>, answers: Answer<T>[]): Promise<T> {
  return new Promise((resolve) => {
    const cancel = answers.find(({ style }) => style === 'cancel');
    ask({
      ...question,
      choices: answers.map(({ text, value, style }) => ({ text, style, run: () => resolve(value) })),
      dismiss: cancel && (() => resolve(cancel.value)),
    });
  });
}
