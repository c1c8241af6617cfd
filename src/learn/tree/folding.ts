import { useCallback, useState } from 'react';
import { makeListeners } from '@/lib/listeners';
import { toggled } from '../course/singleCourse';

/** Which entries of a tree are unfolded. Each node follows only its own state, so that one press redraws one node. */
export interface Folding {
  subscribe: (listener: () => void) => () => void;
  getOpened: () => number[];
  toggle: (id: number) => unknown;
}

/** A folding that lasts as long as its tree is shown. */
export function createFolding() {
  const listeners = makeListeners();
  let opened: number[] = [];
  const setOpened = (ids: number[]) => {
    opened = ids;
    listeners.tell();
  };
  return {
    subscribe: listeners.add,
    getOpened: () => opened,
    toggle: (id: number) => setOpened(toggled(opened, id)),
    setOpened,
  };
}

/** Collects the entries with steps under them that were shown so far: those that "Expand All" opens. */
export function useCollapsableIds() {
  const [ids] = useState(() => new Set<number>());
  const [isCollapsable, setIsCollapsable] = useState(false);
  const register = useCallback(
    (id: number) => {
      if (!ids.size) setIsCollapsable(true);
      ids.add(id);
    },
    [ids],
  );
  return { isCollapsable, register, getIds: () => [...ids] };
}
