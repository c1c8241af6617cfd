import { useLayoutEffect, useRef } from 'react';
import type * as Phone from './index';

interface Held {
  child: HTMLElement;
  top: number;
}

/** Scrolls by as much as the held child has moved, and gives the one to hold next. */
function keepPlace(view: HTMLElement, held?: Held): Held | undefined {
  view.style.overflowAnchor = 'none';
  const moved = held?.child.isConnected ? held.child.offsetTop - held.top : 0;
  if (moved) view.scrollTop += moved;
  const child = view.firstElementChild?.children[1];
  return child instanceof HTMLElement ? { child, top: child.offsetTop } : undefined;
}

/** A browser keeps the place by itself, but not at the very top, which is just where it is needed. */
export const useKeptPlace: typeof Phone.useKeptPlace = (view) => {
  const held = useRef<Held>(undefined);
  useLayoutEffect(() => {
    if (view.current) held.current = keepPlace(view.current as unknown as HTMLElement, held.current);
  });
  return {};
};
