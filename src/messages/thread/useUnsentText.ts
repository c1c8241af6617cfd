import { useIsFocused } from '@react-navigation/native';
import { use, useEffect, useEffectEvent, useRef, type RefObject } from 'react';
import { useStore } from 'react-redux';
import { isBlank } from '@/content/composer/text';
import type { EditorHandle } from '@/content/editor/connection';
import { RichTextContext } from '@/content/editor/context';
import { isSameId, type Id } from '@/lib/id';
import type { RootState } from '@/store/state';
import { messageLeftUnsent } from '../actions';

interface Options {
  threadId?: Id;
  isNewMessage: boolean;
  editor: RefObject<EditorHandle | null>;
  isSending: boolean;
}

/** A text that was not sent stands in the editor again when its conversation is next opened. */
export function useUnsentText({ threadId, isNewMessage, editor, isSending }: Options) {
  const store = useStore<RootState>();
  const richText = use(RichTextContext);
  const isFocused = useIsFocused();
  const own = useRef<Id | null>(null);

  const restore = useEffectEvent(() => {
    if (isNewMessage) return;
    // In its first frame the screen still sees the thread that was open before.
    const { currentId, unsentTexts } = store.getState().thread;
    own.current = currentId;
    const text = currentId === null ? undefined : unsentTexts[currentId];
    if (text) editor.current?.setText(text);
  });
  const keep = useEffectEvent(() => {
    // While a conversation lies above this one, the screen sees that one's thread.
    if (own.current === null || !isSameId(own.current, threadId ?? null)) return;
    const { text } = richText.get();
    store.dispatch(messageLeftUnsent(own.current, isSending || isBlank(text) ? '' : text));
  });
  useEffect(() => {
    restore();
    return () => keep();
  }, []);
  // A screen that slides away is there for a while, in which the next conversation may already be opened.
  useEffect(() => {
    if (!isFocused) keep();
  }, [isFocused]);
}
