import { use, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useStore } from 'react-redux';
import { RichTextContext } from '@/content/editor/context';
import { stripHTMLTags } from '@/lib/text';
import { getCurrentUserId } from '@/members/users/selectors';
import type { Navigation } from '@/navigation';
import type { RootState } from '@/store/state';

interface Draft {
  /** As HTML. */
  text: string;
  title?: string;
  tags: string;
}

/** By the member and what is written, for as long as the app runs. */
const drafts = new WeakMap<object, Map<string, Draft>>();

/** What was begun at this place, and where to keep it. Without a place nothing is kept. */
export function useDraft(place: string | undefined) {
  const store = useStore<RootState>();
  const [slot] = useState(() => {
    const all = drafts.get(store) ?? new Map<string, Draft>();
    drafts.set(store, all);
    const key = `${getCurrentUserId(store.getState())} ${place}`;
    const keep = (next?: Draft) => (next && place ? all.set(key, next) : all.delete(key));
    return { draft: all.get(key), keep };
  });
  return slot;
}

/**
 * A swipe or the phone's back button closes an editor, also by mistake. What was written is there again when the same
 * editor opens next, unless it was sent. Returns what a press on Cancel calls, which throws it away.
 */
export function useKeptDraft(
  navigation: Pick<Navigation, 'addListener'>,
  { keep }: ReturnType<typeof useDraft>,
  { title, tags }: Pick<Draft, 'title' | 'tags'>,
  isSent: boolean,
) {
  const richText = use(RichTextContext);
  const isCancelled = useRef(false);
  const close = useEffectEvent(() => {
    const { text } = richText.get();
    const isBegun = Boolean(stripHTMLTags(text).trim() || title?.trim());
    keep(isBegun && !isSent && !isCancelled.current ? { text, title, tags } : undefined);
  });
  // The screen itself goes only when its animation has ended, and may be opened anew before.
  useEffect(() => navigation.addListener('beforeRemove', () => close()), [navigation]);
  return () => {
    isCancelled.current = true;
  };
}
