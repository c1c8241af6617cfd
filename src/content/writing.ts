import { isKeyboardShown } from '@/platform/keyboard';
import type { EditorHandle } from './editor/connection';

/** The last editor that took the focus by itself, as long as nothing is written in it. */
let untouched: EditorHandle | undefined;

export const setUntouchedEditor = (editor?: EditorHandle) => {
  untouched = editor;
};

/** The start needs this, but not the editor's own code. */
export const isSomebodyWriting = () => isKeyboardShown() && !untouched?.isFocused();
