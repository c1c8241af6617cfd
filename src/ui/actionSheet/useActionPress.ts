/*
 * Decides what a press on an action button leads to. An inactive button or a hidden label is dealt
 * with at once; otherwise the debounced start refuses, asks or goes straight on, and finish runs
 * the work and sets the timer that closes the sheet.
 */
import { useState } from 'react';
import { prompt } from '@/platform/alert';
import type { Translate } from '@/i18n';
import { AppAlert } from '../overlays/AppAlert';
import { useDebouncedPress } from '../buttons/DebouncedTouchable';
import type { ActionButtonSpec } from './actions';
import { useActionRun } from './useActionRun';

/** How long the sheet stays, so that the person sees what their press did. */
const CLOSE_DELAY = 700;

interface Inputs<Item> {
  button: ActionButtonSpec<Item>;
  object: Item;
  error?: unknown;
  closeBottomSheet?: () => void;
  t: Translate;
}

/** The way from a press to the deed: each question may end it, and leaves the sheet open. */
export const useActionPress = <Item>({ button, object, error, closeBottomSheet, t }: Inputs<Item>) => {
  const { run, isRunning } = useActionRun(button, object, error);
  const [isRevealed, setIsRevealed] = useState(false);
  const hidesLabel = Boolean(button.secondaryLabel) && !isRevealed;

  const finish = (promptValue?: string) => {
    run(promptValue);
    if (closeBottomSheet) setTimeout(closeBottomSheet, button.isNavigation ? 1 : CLOSE_DELAY);
  };

  const cancel = { text: t('common:cancel'), style: 'cancel' } as const;

  const start = useDebouncedPress(() => {
    const { onPressValidation: rule, promptMessage, promptDefaultValue, confirmMessage, label } = button;
    // Only a strict false refuses: without isValid, or without an errorMessage to show, the press
    // goes on.
    if (rule?.errorMessage && rule.isValid?.(object) === false) {
      AppAlert.alert(rule.errorTitle ?? '', rule.errorMessage);
    } else if (promptMessage) {
      // Here finish is passed bare to receive the typed text, while the confirmation wraps it so
      // that no argument slips in. With both messages set, only the prompt appears.
      const buttons = [cancel, { text: t('common:ok'), onPress: finish }];
      prompt(t(promptMessage), undefined, buttons, { defaultValue: promptDefaultValue?.(object) });
    } else if (confirmMessage) {
      AppAlert.alert(t(label), t(confirmMessage), [cancel, { text: t('common:confirm'), onPress: () => finish() }]);
    } else {
      finish();
    }
  }, CLOSE_DELAY);

  // Revealing the label bypasses the debounce, so the press that does the work may follow right
  // away.
  const press = () => {
    if (button.isInactive) button.onInactivePress?.();
    else if (!button.doFunction) return;
    else if (hidesLabel) setIsRevealed(true);
    else start();
  };
  return { press, isRunning, hidesLabel };
};
