import { answerQuestion, currentQuestion, questions } from './questions';

export type ShownAlert = { title?: string; message?: string; buttons: string[] };

/** What the phone shows over the app: an alert, a prompt, an action sheet, the store's sheet and the like. */
export function shownAlert(): ShownAlert | undefined {
  const question = currentQuestion();
  if (!question) return undefined;
  const { title, message, choices } = question;
  return { title, message, buttons: choices.map(({ text }) => text) };
}

/** Ends as soon as the phone shows something; it needs no timer. */
export function waitForAlert(): Promise<ShownAlert> {
  return new Promise((resolve) => {
    const look = () => {
      const shown = shownAlert();
      if (!shown) return;
      stop();
      resolve(shown);
    };
    const stop = questions.onChange(look);
    look();
  });
}

/** Presses a button of what is shown, a prompt's after typing. */
export function pressAlert(buttonText: string, typed?: string): void {
  const question = currentQuestion();
  const choice = question?.choices.find(({ text }) => text === buttonText);
  if (!question || !choice) {
    throw new Error(`No button "${buttonText}" to press. Shown: ${JSON.stringify(shownAlert() ?? 'nothing')}`);
  }
  answerQuestion(question, choice, question.input && (typed ?? question.input.defaultValue ?? ''));
}

/** Takes away what is shown and what waits behind it, unanswered. */
export const closeAlerts = (): void => questions.clear();
