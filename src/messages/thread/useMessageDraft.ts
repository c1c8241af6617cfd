import { useRef } from 'react';
import { useStore } from 'react-redux';
import { useDraft, type DraftSlot } from '@/content/composer/useDraft';
import type { RootState } from '@/store/state';
import type { ChosenRecipient } from '../types';

/** What is kept of a message beside its text and attachments. */
export interface BegunMessage {
  /** Whom a first message is for. */
  recipients?: ChosenRecipient[];
}

/** Keeps what was written at this place, unless `drop` was called before the screen closes. */
export function useMessageDraft(place: string) {
  const store = useStore<RootState>();
  const { draft, keep } = useDraft<BegunMessage>(place);
  const isDropped = useRef(false);
  const kept: DraftSlot<BegunMessage> = { draft, keep: (next) => keep(isDropped.current ? undefined : next) };
  return {
    kept,
    /** For "Cancel". A message that is on its way is kept all the same, in case that the site refuses it. */
    drop: () => {
      isDropped.current = !store.getState().thread.creatingMessage.loading;
    },
  };
}
