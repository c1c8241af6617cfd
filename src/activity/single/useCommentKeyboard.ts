import { useCallback, useEffect, useRef, useState, type RefObject } from 'react';
import type { NativeScrollEvent } from 'react-native';
import type { EditorHandle } from '@/content/editor/connection';
import { dismissKeyboard, isKeyboardShown } from '@/platform/keyboard';
import { select } from '@/platform/os';

const DEAF_AFTER_DISMISSAL = 2000;
const FOCUS_DELAY = 50;
const FLING = select({ ios: 4, android: 10 });

/** When the keyboard of the comment bar comes and goes. */
export function useCommentKeyboard(editor: RefObject<EditorHandle | null>) {
  // The touch that puts the keyboard away must not bring it back when the bar slides under the finger.
  const [isEditorDisabled, setDisabled] = useState(false);
  useEffect(() => {
    const timer = isEditorDisabled ? setTimeout(() => setDisabled(false), DEAF_AFTER_DISMISSAL) : undefined;
    return () => clearTimeout(timer);
  }, [isEditorDisabled]);
  const touchDismisses = useRef(true);

  const dismiss = useCallback(() => {
    setDisabled(true);
    dismissKeyboard();
    touchDismisses.current = true;
  }, []);

  const focus = useCallback(() => {
    touchDismisses.current = false;
    setDisabled(false);
    setTimeout(() => {
      touchDismisses.current = true;
      if (!editor.current?.isFocused()) editor.current?.focus();
    }, FOCUS_DELAY);
  }, [editor]);

  return {
    isEditorDisabled,
    dismiss,
    focus,
    onTouchEnd: () => {
      if (touchDismisses.current && isKeyboardShown()) dismiss();
      touchDismisses.current = true;
    },
    onDragStart: () => void (touchDismisses.current = false),
    onDragEnd({ velocity }: NativeScrollEvent) {
      // Not before the touch that ends this drag has been heard.
      requestAnimationFrame(() => {
        touchDismisses.current = true;
        if (isKeyboardShown() && Math.abs(velocity?.y ?? 0) > FLING) dismiss();
      });
    },
  };
}
