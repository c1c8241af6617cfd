import { ActionSheetIOS, Alert } from 'react-native';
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
};

/** The system's own dialog; without buttons it has the platform's "OK". */
export function alert(title: string, message?: string, buttons?: AlertButton[], options?: AlertOptions): void {
  Alert.alert(title, message, buttons, options);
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
