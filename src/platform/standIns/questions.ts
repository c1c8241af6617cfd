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

export type WaitingQuestion = Question & { id: number };

let lastId = 0;
let waiting: readonly WaitingQuestion[] = [];
const listeners = new Set<() => void>();

function change(next: readonly WaitingQuestion[]) {
  waiting = next;
  for (const listener of listeners) listener();
}

export function onQuestionsChange(listener: () => void) {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

/** Questions stand in line: the first one is shown. */
export const currentQuestion = (): WaitingQuestion | undefined => waiting[0];

export function addQuestion(question: Question) {
  lastId += 1;
  change([...waiting, { ...question, id: lastId }]);
}

export const dropQuestions = () => change([]);

const close = ({ id }: WaitingQuestion) => change(waiting.filter((other) => other.id !== id));

export function answerQuestion(question: WaitingQuestion, choice: Choice, typed?: string) {
  close(question);
  choice.run?.(typed);
}

export function dismissQuestion(question: WaitingQuestion) {
  if (!question.dismiss) return;
  close(question);
  question.dismiss();
}
