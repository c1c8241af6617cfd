import { use, useEffect, useEffectEvent } from 'react';
import { RichTextContext, useInitialText } from '@/content/editor/context';
import type { CommentDraft } from './actions';

/** Starts the bar with an earlier draft, and hands over what stands in it when it closes. */
export function useDraft(draft: CommentDraft | undefined, keep: (text: string) => unknown) {
  const { get } = use(RichTextContext);
  useInitialText(draft?.text);
  const close = useEffectEvent(() => {
    const { text } = get();
    if (text.trim() || draft) keep(text.trim() && text);
  });
  useEffect(() => () => close(), []);
}
