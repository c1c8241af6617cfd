import type { ReactNode } from 'react';
import { type Banner, banners } from './banners';
import { mountStandIns } from './mount';
import { type Question, questions } from './questions';
import { windows } from './windows';

/** Shows a question, after those that wait already. */
export function ask(question: Question) {
  mountStandIns();
  questions.add(question);
}

export function showBanner(banner: Banner) {
  mountStandIns();
  banners.add(banner);
}

/** Draws a whole screen over the app. Returns what takes it away. */
export function showWindow(content: ReactNode): () => void {
  mountStandIns();
  const window = windows.add({ content });
  return () => windows.remove(window);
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
