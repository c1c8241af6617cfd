import { useRef } from 'react';
import { useDraft, type Begun, type DraftSlot } from '@/content/composer/useDraft';
import type { BegunMessage } from './places';

/** Keeps what was written at these places, unless `drop` was called before the screen closes. */
export function useMessageDraft(...places: (string | undefined)[]) {
  const { draft, keep } = useDraft<Begun<BegunMessage>>(...places);
  const isDropped = useRef(false);
  const kept: DraftSlot<Begun<BegunMessage>> = {
    draft,
    keep: (next) => {
      keep(isDropped.current ? undefined : next);
      // What comes after the screen has closed was on its way, and the site has refused it.
      isDropped.current = false;
    },
  };
  return {
    kept,
    /** For "Cancel". */
    drop: () => {
      isDropped.current = true;
    },
  };
}
