import { createContext, use, useEffect, useId, useRef } from 'react';
import type { ReaderAction } from './readerActions';

export type OfferAction = (id: string, action?: ReaderAction) => void;

/** Leads from a button to the `CardButton` that it stands in. */
export const CardContext = createContext<OfferAction | undefined>(undefined);

/** Has the card around a button, if there is one, offer it to screen readers. */
export const useActionOfCard = (label: string, onPress: () => unknown) => {
  const offer = use(CardContext);
  const id = useId();
  const newest = useRef(onPress);
  useEffect(() => {
    newest.current = onPress;
  });
  useEffect(() => {
    if (!offer) return undefined;
    offer(id, { label, onPress: () => newest.current() });
    return () => offer(id);
  }, [offer, id, label]);
};
