import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useRetryOnline } from '@/kit';
import type { ReaderRouteParams } from '../params';
import { fetchChapter, fetchChapterCount, type Verse } from '../service';
import { readVersion } from '../storedSettings';

export interface Chapter {
  number: number;
  version: string;
  verses: Verse[];
}

type Side = 'earlier' | 'later';

/** The chapters of one opening of the reader: the first, and those paged in before and after it. */
export function useChapters(params: ReaderRouteParams) {
  const { BookId } = params;
  const first = Number(params.chapter);
  const [version, setVersion] = useState<string>();
  const [chapterCount, setChapterCount] = useState(0);
  const [chapters, setChapters] = useState<Chapter[]>([]);
  const [currentChapter, setCurrentChapter] = useState(first);
  const [loading, setLoading] = useState({ earlier: false, later: true });
  // Scroll events come faster than the screen is drawn, so what they decide by can't be state.
  const paging = useRef<{ loaded: Set<number>; earlier: boolean; later: boolean; failed?: Side }>({
    loaded: new Set(),
    earlier: false,
    later: false,
  });
  const returns = useRef(0);

  async function load(number: number, side: Side, inVersion: string) {
    const mark = (isLoading: boolean) => {
      paging.current[side] = isLoading;
      setLoading((before) => ({ ...before, [side]: isLoading }));
    };
    mark(true);
    setCurrentChapter(number);
    const { current: returned } = returns;
    const verses = number > 0 ? await fetchChapter(inVersion, BookId, number) : undefined;
    // The request has died with a network in whose place there is one again.
    if (!verses && returned !== returns.current) return load(number, side, inVersion);
    paging.current.failed = verses ? undefined : side;
    if (verses) {
      paging.current.loaded.add(number);
      const chapter = { number, version: inVersion, verses };
      setChapters((shown) => (side === 'earlier' ? [chapter, ...shown] : [...shown, chapter]));
    } else if (number !== first) {
      // Back to its neighbour, which is on the page.
      setCurrentChapter((current) => (current === number ? number + (side === 'earlier' ? 1 : -1) : current));
    }
    mark(false);
  }

  const firstVersion = (stored: string) => ('verse_number' in params && params.version) || stored;
  const loadCount = async (stored: string) => {
    const count = await fetchChapterCount(firstVersion(stored), BookId);
    if (count) setChapterCount(count);
  };

  const open = useEffectEvent((stored: string) => {
    setVersion(stored);
    void loadCount(stored);
    void load(first, 'later', firstVersion(stored));
  });
  useEffect(() => void readVersion().then((stored) => open(stored)), []);

  /** Asks for the next chapter on this side, or again for one that failed. */
  function page(side: Side) {
    const { loaded, earlier, later } = paging.current;
    if (!version || earlier || (later && (side === 'later' || !loaded.size))) return;
    if (!loaded.size) {
      void load(first, 'later', firstVersion(version));
      return;
    }
    const number = side === 'earlier' ? Math.min(...loaded) - 1 : Math.max(...loaded) + 1;
    if (side === 'earlier' ? number >= 1 : number <= chapterCount) void load(number, side, version);
  }

  // What didn't come is asked for again once there is a network.
  useRetryOnline(() => {
    returns.current += 1;
    if (version && !chapterCount) void loadCount(version);
    const { failed } = paging.current;
    if (failed) page(failed);
  });

  return { version, chapters, currentChapter, loading, page };
}
