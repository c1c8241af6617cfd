import { ActionSheetIOS, Alert } from 'react-native';
import { getAppState, onAppStateChange } from '../appState';
import { isIos } from '../os';
import { askPrompt, askSheet } from '../standIns/dialogs';

export type AlertButton = {
  text?: string;
  style?: 'default' | 'cancel' | 'destructive';
  /** A prompt's button is given what was typed. */
  onPress?: (typed?: string) => void;
};

export type AlertOptions = {
  /** Android: a touch beside the alert or the back button closes it. */
  cancelable?: boolean;
  onDismiss?: () => void;
  /** Android: it takes the place of one that is shown, which comes again after it. */
  comesFirst?: boolean;
};

type Asked = [title: string, message?: string, buttons?: AlertButton[], options?: AlertOptions];

/**
 * Android has room for one alert: a second one would take it away unanswered, and one that is asked for while the app is
 * behind others would never come. So they wait here; the first is on the screen, or will be once the app is in front.
 */
const asked: Asked[] = [];
let shown: object | undefined;

function showFirst() {
  if (!asked[0] || getAppState() !== 'active') return;
  const [title, message, buttons, options] = asked[0];
  const showing = (shown = {});
  const end = (answer?: () => void) => () => {
    // It made room for itself, shown once more.
    if (showing !== shown) return;
    shown = undefined;
    asked.shift();
    showFirst();
    answer?.();
  };
  const answers = (buttons ?? [{}]).map((button) => ({ ...button, onPress: end(button.onPress) }));
  Alert.alert(title, message, answers, { ...options, onDismiss: end(options?.onDismiss) });
}

// Where Android doesn't tell that an alert has gone, as with the activity, the others would wait for good.
if (!isIos) onAppStateChange(showFirst);

/** An iPhone has no window for one that is asked for in the background. */
function alertInFront(...asking: Asked) {
  if (getAppState() !== 'background') return Alert.alert(...asking);
  const stopWaiting = onAppStateChange((state) => {
    if (state === 'background') return;
    stopWaiting();
    Alert.alert(...asking);
  });
}

/** The system's own dialog; without buttons it has the platform's "OK". */
export function alert(...asking: Asked): void {
  if (isIos) return alertInFront(...asking);
  const comesFirst = asking[3]?.comesFirst;
  if (comesFirst) asked.unshift(asking);
  else asked.push(asking);
  if (comesFirst || !shown) showFirst();
}

export type PromptOptions = { secure?: boolean; defaultValue?: string; placeholder?: string };

/** A dialog with one line to fill in. */
export function prompt(title: string, message?: string, buttons?: AlertButton[], options: PromptOptions = {}): void {
  if (!isIos) return askPrompt(title, message, buttons, options);
  Alert.prompt(title, message, buttons, options.secure ? 'secure-text' : 'plain-text', options.defaultValue);
}

export type SheetTexts = { title?: string; message?: string };

/**
 * The system's list of choices. Gives the position of the chosen one; closing the list counts as the cancel entry,
 * or as -1 where there is none.
 */
export function actionSheet(
  options: string[],
  cancelIndex?: number,
  destructiveIndex?: number,
  texts?: SheetTexts,
): Promise<number> {
  if (!isIos) return askSheet(options, cancelIndex, destructiveIndex, texts);
  return new Promise((resolve) => {
    ActionSheetIOS.showActionSheetWithOptions(
      { ...texts, options, cancelButtonIndex: cancelIndex, destructiveButtonIndex: destructiveIndex },
      resolve,
    );
  });
}
