import { createContext, use, useSyncExternalStore } from 'react';
import { makeListeners } from '@/lib/listeners';

interface SeenRow {
  index?: number | null;
  key: string;
}
type Place = string | number;

/** The rows of one list that are seen, known by their index or their key: whichever the kind of list keeps up to date. */
export function makeSeenRows(known: 'index' | 'key') {
  let seen: readonly SeenRow[] = [];
  const listeners = makeListeners();
  return {
    subscribe: listeners.add,
    /** What belongs to no row stands above them all. */
    has: (place: Place | undefined) =>
      seen.length === 0 || (place === undefined ? seen[0]!.index === 0 : seen.some((row) => row[known] === place)),
    onViewableItemsChanged: ({ viewableItems }: { viewableItems: readonly SeenRow[] }) => {
      seen = viewableItems;
      listeners.tell();
    },
  };
}

export const SeenRowsContext = createContext<ReturnType<typeof makeSeenRows> | undefined>(undefined);
export const RowPlaceContext = createContext<Place | undefined>(undefined);

const never = () => () => {};

/** Lists keep rows that were scrolled away. Whatever moves in one should rest there. */
export function useIsRowInView(): boolean {
  const rows = use(SeenRowsContext);
  const place = use(RowPlaceContext);
  return useSyncExternalStore(rows?.subscribe ?? never, () => rows?.has(place) ?? true);
}
