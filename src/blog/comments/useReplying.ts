import type { FlashListRef } from '@shopify/flash-list';
import { useCallback, useEffect, useRef, useState, type ComponentRef } from 'react';
import type { TextInput, View } from 'react-native';
import type { BlogComment } from '@/api/records';
import type { PressedComment } from './components/CommentItem';

export interface ReplyTarget {
  item: Pick<PressedComment['item'], 'id' | 'authorName'>;
  /** Of its row within the list's content. */
  measurements?: { fy: number; height: number };
}

const SETTLING = 500;
const AFTER_POSTING = 1000;

/** The comment that is being answered. The list keeps it in view above the bar, which rises with the keyboard. */
export function useReplying(deletingId: number | null, replyingTo?: ReplyTarget['item']) {
  const list = useRef<FlashListRef<BlogComment>>(null);
  const listArea = useRef<ComponentRef<typeof View>>(null);
  const input = useRef<ComponentRef<typeof TextInput>>(null);
  const [target, setTarget] = useState<ReplyTarget | undefined>(replyingTo && { item: replyingTo });
  /** What the keyboard and the bar leave of the list. */
  const [freeHeight, setFreeHeight] = useState(0);
  if (target && target.item.id === deletingId) setTarget(undefined);

  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  const scrollLater = useCallback((delay: number, offset?: number) => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      if (offset === undefined) list.current?.scrollToEnd({ animated: true });
      else list.current?.scrollToOffset({ offset, animated: true });
    }, delay);
  }, []);

  const row = target?.measurements;
  useEffect(() => {
    // Of a comment that is too tall, the end matters: it is what the reply follows.
    if (row) scrollLater(SETTLING, row.fy + Math.max(0, row.height - freeHeight));
  }, [row, freeHeight, scrollLater]);

  const replyTo = useCallback(({ item, view }: PressedComment) => {
    setTarget({ item });
    listArea.current?.measureInWindow((_left, listTop) =>
      view?.measureInWindow((_x, top, _width, height) => {
        const fy = top - listTop + (list.current?.getAbsoluteLastScrollOffset() ?? 0);
        setTarget({ item, measurements: { fy, height } });
      }),
    );
    input.current?.focus();
  }, []);

  const cancel = () => setTarget(undefined);
  const showPosted = () => {
    if (!target) scrollLater(AFTER_POSTING);
    else if (row) scrollLater(AFTER_POSTING, row.fy + row.height);
  };
  return { list, listArea, input, target, setFreeHeight, replyTo, cancel, showPosted };
}
