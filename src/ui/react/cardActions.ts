import { createContext, use, useCallback, useEffect, useId, useRef, useState } from 'react';
import { readerActions, type ReaderAction } from './readerActions';

type Offer = (id: string, action?: ReaderAction) => void;

/** Leads from a button to the card that it stands in. */
export const CardContext = createContext<Offer | undefined>(undefined);

/**
 * For a card that is a button and holds others: on iPhones a screen reader finds nothing inside a button, so the card
 * offers them as actions. `offer` is the value of the `CardContext` around its content.
 */
export const useCardActions = () => {
  const [actions, setActions] = useState<Record<string, ReaderAction>>({});
  const offer = useCallback<Offer>(
    (id, action) => setActions(({ [id]: _last, ...others }) => (action ? { ...others, [id]: action } : others)),
    [],
  );
  return { offer, readerProps: readerActions(Object.values(actions)) };
};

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
