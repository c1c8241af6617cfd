import { useRef } from 'react';
import { useDraft, type Begun, type DraftSlot } from '@/content/composer/useDraft';
import type { ChosenRecipient } from '../types';

/** What is kept of a message beside its text and attachments. */
export interface BegunMessage {
  /** Whom a first message is for. */
  recipients?: ChosenRecipient[];
}

/** Keeps what was written at this place, unless `drop` was called before the screen closes. */
export function useMessageDraft(place: string) {
  const { draft, keep } = useDraft<Begun<BegunMessage>>(place);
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
