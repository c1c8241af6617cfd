import { useNavigation } from '@react-navigation/native';
import { createContext, useEffect, useMemo, useState, type RefObject } from 'react';
import type { EditorHandle } from '@/content/editor/connection';
import { dismissKeyboard } from '@/platform/keyboard';

/** An editor in a web view may take the focus back while the keyboard is leaving, so it is off for this long. */
const DISABLED_FOR = 2000;

/** How the header, the messages and the banner put a conversation's keyboard away, and bring it back. */
export const ConversationKeyboard = createContext({
  hideKeyboard: () => dismissKeyboard(),
  recoverKeyboardShowingState: () => {},
});

export function useConversationKeyboard(editor: RefObject<EditorHandle | null>) {
  const navigation = useNavigation();
  const [hiddenAt, setHiddenAt] = useState<number>();

  useEffect(() => {
    if (hiddenAt === undefined) return undefined;
    const timer = setTimeout(() => setHiddenAt(undefined), DISABLED_FOR);
    return () => clearTimeout(timer);
  }, [hiddenAt]);

  const keyboard = useMemo(
    () => ({
      hideKeyboard: () => {
        setHiddenAt(Date.now());
        dismissKeyboard();
      },
      recoverKeyboardShowingState: () => {
        setHiddenAt(undefined);
        editor.current?.enable(true);
        // A sheet may have closed because it led to another screen.
        requestAnimationFrame(() => navigation.isFocused() && editor.current?.focus());
      },
    }),
    [editor, navigation],
  );
  return { keyboard, editorDisabled: hiddenAt !== undefined };
}
