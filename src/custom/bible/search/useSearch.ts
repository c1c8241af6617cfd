/*
 * Reads the stored version, then asks the service for one group of books after another and gathers
 * the matches by book. Each searchGroup but the last sets the timer for the next and then awaits
 * its own answer, so results grow while later groups are still to come. The names of the books
 * come by a separate request, and nameOf gives an empty text until then.
 */
import { useEffect, useState } from 'react';
import { codes, type Book } from '../books/table';
import { fetchBooks, searchBooks, type Verse } from '../service';
import { DEFAULT_VERSION, readVersion } from '../storedSettings';
import { bookGroups } from './bookGroups';

export interface SearchResultGroup {
  /** The book's code, despite the name. */
  version: string;
  result: Verse[];
}

const searchableVersions = ['ESV', 'KJV', 'NIV', 'NASB', 'WEB'];
const PAUSE_BETWEEN_GROUPS = 2000;

/** Searches the stored version group by group; each answer shows as it comes. */
export function useSearch(word: string) {
  const [version, setVersion] = useState(DEFAULT_VERSION);
  const [books, setBooks] = useState<Book[]>();
  const [results, setResults] = useState<SearchResultGroup[]>([]);
  const [isGroupRunning, setGroupRunning] = useState(false);
  const [isComplete, setComplete] = useState(false);
  const [hasFailed, setFailed] = useState(false);

  useEffect(() => {
    let isClosed = false;
    let timer: ReturnType<typeof setTimeout> | undefined;

    async function searchGroup(inVersion: string, at: number) {
      const { shown, asked } = bookGroups[at]!;
      const isLast = at === bookGroups.length - 1;
      // Set before the request, so the pause runs from start to start: the groups begin at about
      // 0, 2, 4, 6 and 8 seconds, however slow an answer is.
      if (!isLast) timer = setTimeout(() => void searchGroup(inVersion, at + 1), PAUSE_BETWEEN_GROUPS);
      setGroupRunning(true);
      const found = await searchBooks(inVersion, word, codes(asked));
      // A failed group counts as one without matches, and the next still runs.
      if (!found) setFailed(true);
      const verses = found ?? [];
      const groups = codes(shown)
        .map((code) => ({ version: code, result: verses.filter(({ book_id }) => book_id === code) }))
        .filter(({ result }) => result.length > 0);
      setResults((before) => [...before, ...groups]);
      if (isLast) setComplete(true);
      setGroupRunning(false);
    }

    void readVersion().then((stored) => {
      if (isClosed) return undefined;
      setVersion(stored);
      // Another version ends here without a request, complete and with no results.
      if (!searchableVersions.includes(stored)) return setComplete(true);
      void fetchBooks(stored).then(setBooks);
      return searchGroup(stored, 0);
    });
    return () => {
      // Stops a search that still waits for readVersion; clearing the timer ends a chain that
      // already runs.
      isClosed = true;
      clearTimeout(timer);
    };
  }, [word]);

  const nameOf = (code: string) => books?.find(({ book_id }) => book_id === code)?.name ?? '';
  return { version, results, nameOf, isGroupRunning, isComplete, hasFailed };
}
