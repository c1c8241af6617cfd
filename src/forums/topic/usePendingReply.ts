import { useEffect, useEffectEvent, useState } from 'react';
import type { ForumReply } from '@/api/records';
import { isSameId, type Id } from '@/lib/id';
import type { ListRef } from '@/ui/lists';
import { NAV_HEIGHT } from '@/ui/theme';

const SCROLL_DELAY = 1000;
const HIGHLIGHT = 4000;

interface Inputs {
  replyId?: Id;
  /** The page that was asked for with `replyId` is the last one that came. */
  hasPendingPage: boolean;
  replies: Iterable<ForumReply>;
  listRef: ListRef;
  endHighlight: () => void;
}

/** Scrolls to the pending reply once its page is laid out, and ends its highlight a while later. */
export function usePendingReply({ replyId, hasPendingPage, replies, listRef, endHighlight }: Inputs) {
  // Remembered, since the next page may come before the timers have run.
  const [arrivedId, setArrivedId] = useState<Id>();
  const wanted = hasPendingPage || arrivedId === replyId ? replyId : undefined;
  if (arrivedId !== wanted) setArrivedId(wanted);

  const scrollToPendingIndex = useEffectEvent(() => {
    const index = [...replies].findIndex(({ id }) => isSameId(id, replyId));
    if (index <= 0) return false;
    // The list finds rows that are not laid out yet by itself. The header lies over its top.
    void listRef.current?.scrollToIndex({ index, animated: true, viewPosition: 0.1, viewOffset: -NAV_HEIGHT });
    return true;
  });
  const end = useEffectEvent(endHighlight);

  useEffect(() => {
    if (!arrivedId) return undefined;
    let timer = setTimeout(() => {
      if (scrollToPendingIndex()) timer = setTimeout(() => end(), HIGHLIGHT);
    }, SCROLL_DELAY);
    return () => clearTimeout(timer);
  }, [arrivedId]);
}
