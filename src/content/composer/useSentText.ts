import { use, useRef } from 'react';
import { RichTextContext } from '../editor/context';
import { wordsIn } from './text';

/** What a member writes while an earlier text is being sent is not emptied with that one. */
export function useSentText() {
  const richText = use(RichTextContext);
  const sent = useRef('');
  return {
    markSent: () => void (sent.current = wordsIn(richText.get().text)),
    hasWrittenOn: () => wordsIn(richText.get().text) !== sent.current,
  };
}
