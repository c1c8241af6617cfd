import { makeShownList, type Shown } from './shownList';

export type Choice = {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  /** Given what stands in the question's input, if it has one. */
  run?: (typed?: string) => void;
};

/** Something that the phone asks the person, in a dialog or a sheet over the whole app. */
export type Question = {
  look: 'dialog' | 'sheet';
  title?: string;
  message?: string;
  input?: { secure?: boolean; defaultValue?: string; placeholder?: string };
  choices: Choice[];
  /** What leaving without a choice does. Without it the question stays until it is answered. */
  dismiss?: () => void;
};

/** They stand in line: the first one is shown. */
export const questions = makeShownList<Question>();

export const currentQuestion = (): Shown<Question> | undefined => questions.all()[0];

export function answerQuestion(question: Shown<Question>, choice: Choice, typed?: string) {
  questions.remove(question);
  choice.run?.(typed);
}

export function dismissQuestion(question: Shown<Question>) {
  if (!question.dismiss) return;
  questions.remove(question);
  question.dismiss();
}
