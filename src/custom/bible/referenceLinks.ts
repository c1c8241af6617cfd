import { alert } from '@/kit';
import type { ReaderRouteParams } from './params';
import { DEFAULT_VERSION, storeSetting } from './storedSettings';

const wholeNumber = (text = '') => Number.parseInt(text, 10);

function decoded(text = '') {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

/** `pieces` is the query, split at each "=". Values count by their position; their names are never read. */
function readReference(pieces: string[]): ReaderRouteParams {
  const [, chapter = '', book, BookId = '', verses = '', version, seconds] = pieces.map((piece) => piece.split('&')[0]);
  const [from, to] = verses.split('-');
  const params: ReaderRouteParams = {
    book: decoded(book),
    chapter,
    BookId,
    verse_number: wholeNumber(from),
    highlightVerseFrom: '',
    highlightVerseTo: '',
    version: undefined,
    verseInRange: false,
    verseHighlightDuration: 1000 * (pieces[6] ? wholeNumber(seconds || '1') : 60),
  };
  if (to === undefined) return params;
  return {
    ...params,
    highlightVerseFrom: wholeNumber(from),
    highlightVerseTo: wholeNumber(to),
    version,
    verseInRange: true,
  };
}

/** The address of an ordinary page can have as many values. */
const namesChapter = ({ chapter, BookId }: ReaderRouteParams) =>
  /^\d+$/.test(String(chapter)) && /^[1-3a-z][a-z]{2}$/i.test(BookId);

/** Opens the reader for a link to a chapter's verses. False leaves a link to the app, nothing to whoever pressed it. */
export function referenceLinkFilter(
  _isHandled: unknown,
  { action, url }: { action?: string; url?: string },
  navigation: { navigate: (route: 'infinitescroll', params: ReaderRouteParams) => void },
) {
  if (action !== 'inapp') return false;
  const pieces = url?.split('?')[1]?.split('=');
  if (!pieces) return undefined;
  if (pieces.length < 4) alert('Error', 'Invalid Reference Link');
  if (pieces.length < 6) return undefined;
  const reference = readReference(pieces);
  if (!namesChapter(reference)) return undefined;
  storeSetting('customBibleVersion', DEFAULT_VERSION);
  navigation.navigate('infinitescroll', reference);
  return true;
}
