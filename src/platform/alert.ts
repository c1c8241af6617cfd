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
export function alert(_title: string, _message?: string, _buttons?: AlertButton[], _options?: AlertOptions): void {
  throw new Error('Being written');
}

export type PromptOptions = { secure?: boolean; defaultValue?: string; placeholder?: string };

/** A dialog with one line to fill in. */
export function prompt(_title: string, _message?: string, _buttons?: AlertButton[], _options?: PromptOptions): void {
  throw new Error('Being written');
}

/**
 * The system's list of choices. Gives the position of the chosen one; closing the list counts as the cancel entry,
 * or as -1 where there is none.
 */
export async function actionSheet(
  _options: string[],
  _cancelIndex?: number,
  _destructiveIndex?: number,
  _texts?: { title?: string; message?: string },
): Promise<number> {
  throw new Error('Being written');
}
