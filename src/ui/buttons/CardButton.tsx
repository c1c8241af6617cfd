import { useCallback, useState } from 'react';
import { CardContext, type OfferAction } from '../react/cardActions';
import { readerActions, type ReaderAction } from '../react/readerActions';
import { DebouncedTouchable, type DebouncedTouchableProps } from './DebouncedTouchable';

/**
 * For a card that is a button and holds others: on iPhones a screen reader finds nothing inside a button, so the card
 * offers them as actions. Alone it follows those, so that lists don't draw what is in it twice.
 */
export const CardButton = ({ children, ...props }: DebouncedTouchableProps) => {
  const [actions, setActions] = useState<Record<string, ReaderAction>>({});
  const offer = useCallback<OfferAction>(
    (id, action) => setActions(({ [id]: _last, ...others }) => (action ? { ...others, [id]: action } : others)),
    [],
  );
  return (
    <DebouncedTouchable {...readerActions(Object.values(actions))} {...props}>
      <CardContext value={offer}>{children}</CardContext>
    </DebouncedTouchable>
  );
};
