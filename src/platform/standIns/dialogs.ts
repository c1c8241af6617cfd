import { isIos } from '../os';
import type * as Phone from '../alert';
import { ask } from './ask';
import type { Choice } from './questions';

type Button = Phone.AlertButton;

const toChoices = (buttons: Button[] = [{ text: 'OK' }]): Choice[] =>
  buttons.map(({ text = 'OK', style, onPress }) => ({ text, style, run: onPress }));

/** iOS leaves a dialog only through one of its buttons; a key that means "away" presses the cancelling one. */
function pressCancel(choices: Choice[]) {
  const cancel = choices.find(({ style }) => style === 'cancel');
  return cancel && (() => cancel.run?.());
}

export const askAlert: typeof Phone.alert = (title, message, buttons, options) => {
  // An empty list counts as none given, so toChoices falls back to a single OK and the dialog can
  // be answered.
  const choices = toChoices(buttons?.length ? buttons : undefined);
  // Leaving runs onDismiss and no button. Without cancelable there is no dismiss, so the question
  // stays.
  const dismissOnAndroid = options?.cancelable ? () => options.onDismiss?.() : undefined;
  ask({ look: 'dialog', title, message, choices, dismiss: isIos ? pressCancel(choices) : dismissOnAndroid });
};

export const askPrompt: typeof Phone.prompt = (title, message, buttons, input = {}) => {
  const choices = toChoices(buttons?.length ? buttons : undefined);
  ask({ look: 'dialog', title, message, input, choices, dismiss: pressCancel(choices) });
};

/**
 * The default -1 matches no option. With cancelIndex 1 of two options, the second is styled as
 * cancel, and leaving the sheet resolves to 1 as well.
 */
export const askSheet: typeof Phone.actionSheet = (options, cancelIndex = -1, destructiveIndex = -1, texts = {}) =>
  new Promise((resolve) => {
    const style = (index: number) =>
      index === cancelIndex ? 'cancel' : index === destructiveIndex ? 'destructive' : 'default';
    ask({
      look: 'sheet',
      ...texts,
      choices: options.map((text, index) => ({ text, style: style(index), run: () => resolve(index) })),
      dismiss: () => resolve(cancelIndex),
    });
  });
