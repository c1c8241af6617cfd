import { NavigationContext } from '@react-navigation/native';
import { use, useEffect } from 'react';
import { onAppStateChange } from '@/platform/appState';
import { isKeyboardShown, onKeyboardDismiss, onKeyboardMove, reportEditorFocus } from '@/platform/keyboard';
import { CoveredContext } from '@/ui/modals';
import { setUntouchedEditor } from '../writing';
import type { EditorConnection, EditorHandle } from './connection';

const FOCUS_DELAY = 1000;
/** On its way from a native field to a web view the keyboard may be reported hidden for a moment. */
const HANDOVER = 300;

/** Focuses the editor a second from now, unless somebody is typing in it. Returns what calls that off. */
export function focusSoon(editor: EditorHandle): () => void {
  if (isKeyboardShown() && editor.isFocused()) return () => {};
  const timer = setTimeout(() => {
    setUntouchedEditor(editor);
    editor.focusIfInView();
  }, FOCUS_DELAY);
  return () => clearTimeout(timer);
}

/** The editor has the focus only while there is a keyboard. */
export function useKeyboardFocus(editor: EditorHandle): void {
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const ends = [
      onKeyboardMove(({ isShown }) => {
        clearTimeout(timer);
        if (!isShown) timer = setTimeout(() => editor.isFocused() && editor.blur(), HANDOVER);
      }),
      onKeyboardDismiss(editor.blur),
      editor.on('html-change', () => setUntouchedEditor(undefined)),
      editor.on('focus', () => reportEditorFocus(true)),
      editor.on('blur', () => reportEditorFocus(false)),
    ];
    return () => {
      clearTimeout(timer);
      ends.forEach((end) => end());
      if (editor.isFocused()) reportEditorFocus(false);
    };
  }, [editor]);
}

/** Tells the editor whether a sheet or another screen lies over it. */
export function useCover(connection: EditorConnection): void {
  const isBehindSheet = use(CoveredContext);
  const screen = use(NavigationContext);
  useEffect(
    () => connection.setCovered(() => isBehindSheet || screen?.isFocused() === false),
    [connection, isBehindSheet, screen],
  );
}

/** Where it is wanted, the editor takes the focus when it is shown and whenever the app comes back. */
export function useAutoFocus(editor: EditorHandle, isWanted: boolean): void {
  useEffect(() => {
    let cancel = isWanted ? focusSoon(editor) : undefined;
    const stopWatching = onAppStateChange((state) => {
      cancel?.();
      if (state === 'active' && isWanted) cancel = focusSoon(editor);
      if (state === 'background') editor.blur();
    });
    return () => {
      cancel?.();
      stopWatching();
    };
  }, [editor, isWanted]);
}
