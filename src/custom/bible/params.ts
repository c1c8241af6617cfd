import type { StackScreenProps } from '@react-navigation/stack';

export interface ReaderRouteParams {
  /** The name that is shown. */
  book?: string;
  chapter: number | string;
  BookId: string;
  /** The book's row on the books screen. */
  chapterIndex?: number;
  /** With this field the reader opens at a verse, and highlights it. */
  verse_number?: number | '';
  verseInRange?: boolean;
  highlightVerseFrom?: number | '';
  highlightVerseTo?: number | '';
  /** Of the first chapter only; the others come in the stored version. */
  version?: string;
  /** In milliseconds. */
  verseHighlightDuration?: number;
  bookVersion?: string;
  fromSearch?: boolean;
}

export type BibleParams = {
  /** As a tab's own screen it gets the tab's parameters. */
  customScreen: { isMainNavigator?: boolean } | undefined;
  infinitescroll: ReaderRouteParams;
  verses: undefined;
  searchResults: { Word: string };
};

export type ScreenProps<Id extends keyof BibleParams> = StackScreenProps<BibleParams, Id>;
