import { makeListeners } from '@/lib/listeners';
import type { KeyboardMove } from './watch';

// A browser has no keyboard on its screen. One without height counts as shown while there is something to type in.

const FIELD = 'textarea, input:not([type=checkbox], [type=radio], [type=file])';
/** The focus needs a moment to get from one field to the next. */
const HANDOVER = 100;

const listeners = makeListeners<KeyboardMove>();
let isEditorFocused = false;
let isShown = false;

function update() {
  const isTyping = isEditorFocused || Boolean(document.activeElement?.matches(FIELD));
  if (isTyping === isShown) return;
  isShown = isTyping;
  listeners.tell({ isShown, height: 0, duration: 0 });
}

export const isKeyboardShown = (): boolean => isShown;
export const onKeyboardMove = listeners.add;
export const getKeyboardHeight = (): number => 0;

export function reportEditorFocus(isFocused: boolean): void {
  isEditorFocused = isFocused;
  if (isFocused) update();
  else setTimeout(update, HANDOVER);
}

document.addEventListener('focusin', update);
document.addEventListener('focusout', () => setTimeout(update, HANDOVER));

// As on a phone, pressing a button leaves the cursor in the editor.
document.addEventListener('mousedown', (event) => {
  const pressed = event.target as Element;
  if (isEditorFocused && !pressed.closest(FIELD) && pressed.closest('button, [tabindex="0"]')) event.preventDefault();
});
