import { useEffect, useState, type ComponentRef } from 'react';
import { AccessibilityInfo, findNodeHandle, type View } from 'react-native';
import { isKeyboardShown } from '../keyboard';
import { phoneModule } from '../phoneModule';

/** By then a window has slid in or out, and what lies below it is hidden from screen readers, or no longer. */
const SETTLED = 600;

let windows = 0;

/** Where it can't be led, a screen reader stays where it is. */
const ask = (leading?: Promise<void>) => void leading?.catch(() => {});

/** Returns what gives that up. */
function onceSettled(lead: () => void): () => void {
  const timer = setTimeout(lead, SETTLED);
  return () => clearTimeout(timer);
}

/** Leads a screen reader to what has taken the place of what it was reading. Returns what gives that up. */
export function leadReaderTo(content: ComponentRef<typeof View> | null): () => void {
  const tag = findNodeHandle(content);
  return onceSettled(() => tag && ask(phoneModule?.leadReaderInto?.(tag)));
}

/** Returns what leads the screen reader back to where it was. */
function leadAway(lead: () => () => void): () => void {
  // An app that is older than its downloaded script lacks these functions.
  if (!phoneModule?.rememberReader) return () => {};
  const number = ++windows;
  ask(phoneModule.rememberReader(number));
  const giveUp = lead();
  return () => {
    giveUp();
    // Somebody who goes on writing, as after a link was chosen, has the screen reader in the field.
    setTimeout(() => isKeyboardShown() || ask(phoneModule?.leadReaderBack?.(number)), SETTLED);
  };
}

/** Leads a screen reader to the content of a window that opens. Returns what leads it back to where it was. */
export const leadReader = (content: ComponentRef<typeof View> | null): (() => void) =>
  leadAway(() => leadReaderTo(content));

/** Leads a screen reader to the title of a screen that opens. Returns what leads it back to where it was. */
export const leadReaderToTitle = (): (() => void) =>
  leadAway(() => onceSettled(() => isKeyboardShown() || ask(phoneModule?.leadReaderToTitle?.())));

/** Whether a screen reader runs on the phone. */
export function useScreenReaderRuns(): boolean {
  const [runs, setRuns] = useState(false);
  useEffect(() => {
    AccessibilityInfo.isScreenReaderEnabled().then(setRuns, () => {});
    const changes = AccessibilityInfo.addEventListener('screenReaderChanged', setRuns);
    return () => changes.remove();
  }, []);
  return runs;
}

/** Has the phone's screen reader say a text, after what it is saying already. */
export const announce = (text: string): void =>
  AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
