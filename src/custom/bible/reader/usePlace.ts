import { useCallback, useLayoutEffect, useRef, type ComponentRef } from 'react';
import type { ScrollView } from 'react-native';
import type { Chapter } from './useChapters';

/** Above a chapter that has others before it. The page opens just below, so that there is a top to scroll to. */
const LOADER_HEIGHT = 44;

/** A chapter, and the share of it that has been scrolled past. */
interface Place {
  chapter: number;
  share: number;
}

/** Knows where each chapter stands on the page, and returns to the same words when the layout changes. */
export function usePlace(chapters: Chapter[], perLine: boolean) {
  const view = useRef<ComponentRef<typeof ScrollView>>(null);
  const roomAbove = (chapters[0]?.number ?? 1) > 1 ? LOADER_HEIGHT : 0;
  const page = useRef({ chapters, roomAbove, heights: new Map<number, number>(), isSettled: false });
  const place = useRef<Place>(undefined);

  useLayoutEffect(() => void Object.assign(page.current, { chapters, roomAbove }), [chapters, roomAbove]);
  useLayoutEffect(() => void Object.assign(page.current, { heights: new Map(), isSettled: false }), [perLine]);

  const topOf = useCallback((chapter: number) => {
    const { chapters: shown, heights, roomAbove: start } = page.current;
    return shown.reduce((top, { number }) => top + (number < chapter ? (heights.get(number) ?? 0) : 0), start);
  }, []);

  const onHeight = useCallback(
    (chapter: number, height: number) => {
      const { chapters: shown, heights, isSettled } = page.current;
      heights.set(chapter, height);
      if (isSettled || heights.size < shown.length) return;
      page.current.isSettled = true;
      const { chapter: last, share } = place.current ?? { chapter, share: 0 };
      const y = topOf(last) + share * (heights.get(last) ?? 0);
      // A phone tells of a layout before it shows it.
      requestAnimationFrame(() => view.current?.scrollTo({ y, animated: false }));
    },
    [topOf],
  );

  /** Notes the place at this offset, and gives its chapter; nothing while the chapters are being measured. */
  const follow = (offset: number) => {
    const { heights, isSettled } = page.current;
    if (!isSettled || heights.size < chapters.length) return undefined;
    const inView = chapters.findLast(({ number }) => topOf(number) <= offset + 1) ?? chapters[0];
    if (!inView) return undefined;
    const share = (offset - topOf(inView.number)) / (heights.get(inView.number) || 1);
    place.current = { chapter: inView.number, share: Math.max(0, share) };
    return inView.number;
  };

  return { view, roomAbove, topOf, onHeight, follow };
}
