import { useRef } from 'react';
import { useDraft, type Begun, type DraftSlot } from '@/content/composer/useDraft';
import type { Id } from '@/lib/id';
import { idsOf } from '@/navigation';
import type { ChosenRecipient } from '../types';

/** What is kept of a message beside its text and attachments. */
export interface BegunMessage {
  /** Whom a first message is for. */
  recipients?: ChosenRecipient[];
}

/** Where a message to these people is found again: in their conversation, and wherever else one writes to them. */
export const placesOf = (threadId?: Id | null, people: readonly { id: Id }[] = []) => [
  threadId ? `message to thread ${threadId}` : undefined,
  people.length > 0 ? `message to ${idsOf(people)}` : undefined,
];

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
