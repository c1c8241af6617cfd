/*
 * Builds the reader in three layers, each with a shorter life than the one around it. ReaderScreen
 * starts a new Reader when the route's parameters change; Reader keeps the highlight and the
 * verse-number switch; Visit holds the chapters, the layout and the audio. Visit hands the loaded
 * book to Page and hears back which chapter is in view. From that it works out the title and, when
 * the audio is switched on, the position to play.
 */
import { useEffect, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { onBackPress, TrackPlayer } from '@/kit';
import { BibleLoader } from '../look/BibleLoader';
import { Header } from '../look/Header';
import type { ScreenProps } from '../params';
import { DEFAULT_VERSION, readSetting, type Position } from '../storedSettings';
import { AudioBar } from './AudioBar';
import { Page } from './Page';
import { quietly } from './useChapterAudio';
import { useChapters } from './useChapters';
import { useHighlight } from './useHighlight';

export type ReaderProps = ScreenProps<'infinitescroll'> & { isFocused: boolean };

interface VisitProps extends ReaderProps, ReturnType<typeof useHighlight> {
  showVerseNumber: boolean;
  setShowVerseNumber: (isShown: boolean) => void;
}

/** The reader from one change of the focus to the next. Answers that come after it have nowhere to go. */
function Visit(props: VisitProps) {
  const { navigation, highlight, startHighlight, wasShown, showVerseNumber, setShowVerseNumber } = props;
  const { params } = props.route;
  const book = useChapters(params);
  const { chapters, currentChapter, loading, version = DEFAULT_VERSION } = book;
  // Undefined until the stored choice has been read. Till then a loader stands in for the page, so
  // the text isn't laid out one way and then the other.
  const [perLine, setPerLine] = useState<boolean>();
  const [chapterInView, setChapterInView] = useState<number>();
  const [playing, setPlaying] = useState<Position>();
  const barHeight = 0.18 * useWindowDimensions().height;

  // Runs once per visit, so both when the focus comes and when it goes. With nothing stored, each
  // verse gets its own line.
  useEffect(() => {
    quietly(TrackPlayer.pause());
    void readSetting('VerseDataPerLine').then((stored) => setPerLine((stored ?? 'true') === 'true'));
  }, []);
  // Having no dependency list, this runs after every render, so startHighlight must bear being
  // called repeatedly once there is a chapter.
  useEffect(() => {
    if (chapters.length) startHighlight();
  });

  const servedName = chapters[0]?.verses[0]?.book_name;
  // The served name goes first only in the per-line layout, and only after a chapter has come into
  // view. Otherwise the name from the parameters wins.
  const bookName = (perLine && chapterInView && servedName) || params.book || servedName || '';
  const titleChapter = chapterInView && !loading.earlier ? chapterInView : currentChapter;
  const showAudio = playing !== undefined;
  // The position is fixed at the moment of the tap: with chapter 3 playing, scrolling on to
  // chapter 4 changes the title but not what the bar plays.
  const setShowAudio = (isOn: boolean) =>
    setPlaying(
      isOn ? { chapter: titleChapter, book: bookName, BookId: params.BookId, bookVersion: version } : undefined,
    );

  return (
    <>
      <Header
        title={`${bookName} ${titleChapter || ''}`}
        screenname="verses"
        hideSearch
        ImgonPress={() => navigation.goBack()}
        bibleVersion={chapters.find(({ number }) => number === titleChapter)?.version ?? version}
        redirectFromLink={'verse_number' in params}
        showAudio={showAudio}
        stopTrack={() => quietly(TrackPlayer.stop())}
        setShowAudio={setShowAudio}
        showVerseNumber={showVerseNumber}
        setShowVerseNumber={setShowVerseNumber}
        verseData={perLine ?? true}
        setVerseData={setPerLine}
      />
      {perLine === undefined ? (
        <BibleLoader />
      ) : (
        <Page
          book={book}
          perLine={perLine}
          showVerseNumber={showVerseNumber}
          highlight={highlight}
          hasScrollTarget={perLine || !wasShown}
          roomBelow={showAudio ? barHeight : 0}
          onChapterInView={setChapterInView}
        />
      )}
      {showAudio && <AudioBar position={playing} height={barHeight} bottom={perLine ? 0 : 70} />}
    </>
  );
}

/** Holds what outlasts a visit. All else is built anew whenever the focus comes or goes. */
function Reader(props: ReaderProps) {
  const { navigation, route, isFocused } = props;
  const highlighting = useHighlight(route.params);
  const [showVerseNumber, setShowVerseNumber] = useState(true);

  // Listens only while focused, so a covered reader doesn't take the presses meant for the screen
  // above it. Returning true marks the press as dealt with, and the result of onBackPress serves
  // as the effect's cleanup.
  useEffect(() => {
    if (!isFocused) return undefined;
    return onBackPress(() => {
      navigation.goBack();
      return true;
    });
  }, [navigation, isFocused]);

  return (
    <Visit
      key={String(isFocused)}
      {...props}
      {...highlighting}
      showVerseNumber={showVerseNumber}
      setShowVerseNumber={setShowVerseNumber}
    />
  );
}

/** A link to other verses starts afresh, also while the reader is open. */
export const ReaderScreen = (props: ReaderProps) => <Reader key={JSON.stringify(props.route.params)} {...props} />;
