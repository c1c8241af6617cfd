import { useEffect, useRef, type PointerEvent as ReactPointerEvent, type SyntheticEvent } from 'react';

const SLOP = 8;
const TURNS_FROM = 50;

/**
 * Lets a pointer drag a scrolling row of pages. Browsers scroll for a finger only, and not over a view with gestures
 * of its own. `onRelease` gets -1, 0 or 1: how many pages to the right the drag asks for.
 */
export function useDrag(isEnabled: boolean, onRelease: (steps: number) => void) {
  const enabled = useRef(isEnabled);
  useEffect(() => {
    enabled.current = isEnabled;
  });
  const row = useRef<HTMLElement>(undefined);
  const isDragging = useRef(false);
  const releasedAt = useRef(-Infinity);

  const onPointerDownCapture = ({
    currentTarget,
    clientX,
    clientY,
    isPrimary,
    button,
  }: ReactPointerEvent<HTMLElement>) => {
    if (!isPrimary || button !== 0) return;
    const start = currentTarget.scrollLeft;
    const listening = new AbortController();
    const options = { capture: true, signal: listening.signal };

    const end = (distance: number, timeStamp: number) => {
      listening.abort();
      if (!isDragging.current) return;
      isDragging.current = false;
      releasedAt.current = timeStamp;
      onRelease(Math.abs(distance) > TURNS_FROM ? Math.sign(distance) : 0);
    };
    const move = (event: PointerEvent) => {
      const distance = clientX - event.clientX;
      if (!enabled.current || !event.isPrimary) return end(0, event.timeStamp);
      isDragging.current ||= Math.abs(distance) > Math.max(SLOP, Math.abs(clientY - event.clientY));
      if (!isDragging.current) return;
      row.current = currentTarget;
      currentTarget.style.scrollSnapType = 'none';
      currentTarget.scrollTo({ left: start + distance, behavior: 'instant' });
      getSelection()?.removeAllRanges();
    };
    addEventListener('pointermove', move, options);
    addEventListener('pointerup', (event) => end(clientX - event.clientX, event.timeStamp), options);
    addEventListener('pointercancel', (event) => end(0, event.timeStamp), options);
  };

  return {
    isDragging: () => isDragging.current,
    /** Snapping comes back only when the row has stopped, or it would jump. */
    rest: () => row.current?.style.setProperty('scroll-snap-type', 'x mandatory'),
    handlers: {
      onPointerDownCapture,
      onDragStart: (event: SyntheticEvent) => event.preventDefault(),
      // The end of a drag is no press on what lies under the pointer.
      onClickCapture: (event: SyntheticEvent) => {
        if (event.timeStamp - releasedAt.current < 100) event.stopPropagation();
      },
    },
  };
}
