import { useEffect, useMemo, useRef, useState } from 'react';
import type { SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';

const NONE = -1;

/** Shared by the rows of one list, so that only one of them is open. */
export interface CollapseRowMap {
  /** The id of the open row, or -1. */
  expanded: number;
  /** What closes that row; null while it is closed. */
  [rowId: number]: (() => void) | null;
}

/** Closes the open row, and says whether there was one. */
const collapse = (rows: CollapseRowMap) => {
  const close = rows[rows.expanded];
  if (close) rows[rows.expanded] = null;
  rows.expanded = NONE;
  close?.();
  return Boolean(close);
};

const useCollapseOnBlur = (rows: CollapseRowMap, isScreenFocused: boolean) =>
  useEffect(() => {
    if (!isScreenFocused) collapse(rows);
  }, [isScreenFocused, rows]);

/** A screen that says here whether it has the focus needn't tell its rows, which would all be drawn anew. */
export function useCollapseRowMap(isScreenFocused = true) {
  const [rows] = useState<CollapseRowMap>(() => ({ expanded: NONE }));
  useCollapseOnBlur(rows, isScreenFocused);
  return rows;
}

const noteOpen = (rows: CollapseRowMap, id: number, close: () => void) => {
  if (rows.expanded !== id) collapse(rows);
  rows.expanded = id;
  rows[id] = close;
};

const noteClosed = (rows: CollapseRowMap, id: number) => {
  rows[id] = null;
};

/** What a `SwipeRow` needs to take turns with the other rows of its list. */
export const useSwipeRow = (id: number, collapseRowMap: CollapseRowMap, isScreenFocused = true) => {
  const swipeRef = useRef<SwipeableMethods>(null);
  const isMoving = useRef(false);

  useCollapseOnBlur(collapseRowMap, isScreenFocused);

  // Lists reuse a row for another record, which must not come up open.
  useEffect(() => {
    const row = swipeRef.current;
    return () => {
      if (collapseRowMap[id]) {
        row?.reset();
        // Only this ends the open row's own answer to taps, which on phones keeps them from the next record.
        row?.close();
      }
      noteClosed(collapseRowMap, id);
    };
  }, [id, collapseRowMap]);

  return useMemo(
    () => ({
      swipeRef,
      collapseExpandedItem: () => void collapse(collapseRowMap),
      actionsExpandedCallback: () => noteOpen(collapseRowMap, id, () => swipeRef.current?.close()),
      thisRowCollapsed: () => noteClosed(collapseRowMap, id),
      setIsMoving: (moves: boolean) => {
        isMoving.current = moves;
      },
      /** A tap on a row: it only closes the open one, if there is one. A mouse also clicks at the end of a drag. */
      pressOrCollapse: (onPress: () => unknown) => {
        if (!isMoving.current && !collapse(collapseRowMap)) onPress();
      },
    }),
    [id, collapseRowMap],
  );
};

export type SwipeControls = ReturnType<typeof useSwipeRow>;
