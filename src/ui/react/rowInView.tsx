import { createContext, use, useSyncExternalStore } from 'react';
import { makeListeners } from '@/lib/listeners';

interface SeenRow {
  index?: number | null;
}

/** The rows of one list that are seen. Lists tell when these are at other indexes, not when others have come there. */
export function makeSeenRows() {
  let seen: readonly SeenRow[] = [];
  const listeners = makeListeners();
  return {
    subscribe: listeners.add,
    /** What belongs to no row stands above them all. */
    has: (place = 0) => seen.length === 0 || seen.some(({ index }) => index === place),
    onViewableItemsChanged: ({ viewableItems }: { viewableItems: readonly SeenRow[] }) => {
      seen = viewableItems;
      listeners.tell();
    },
  };
}

export const SeenRowsContext = createContext<ReturnType<typeof makeSeenRows> | undefined>(undefined);
export const RowPlaceContext = createContext<number | undefined>(undefined);

const never = () => () => {};

/** Lists keep rows that were scrolled away. Whatever moves in one should rest there. */
export function useIsRowInView(): boolean {
  const rows = use(SeenRowsContext);
  const place = use(RowPlaceContext);
  return useSyncExternalStore(rows?.subscribe ?? never, () => rows?.has(place) ?? true);
}
