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

/** The reader from one gain of the focus to the next. Answers that come after it have nowhere to go. */
function Visit(props: VisitProps) {
  const { navigation, isFocused, highlight, startHighlight, wasShown, showVerseNumber, setShowVerseNumber } = props;
  const { params } = props.route;
  const book = useChapters(params);
  const { chapters, currentChapter, loading, version = DEFAULT_VERSION } = book;
  const [perLine, setPerLine] = useState<boolean>();
  const [chapterInView, setChapterInView] = useState<number>();
  const [playing, setPlaying] = useState<Position>();
  const barHeight = 0.18 * useWindowDimensions().height;

  useEffect(() => {
    quietly(TrackPlayer.pause());
    void readSetting('VerseDataPerLine').then((stored) => setPerLine((stored ?? 'true') === 'true'));
  }, []);
  useEffect(() => {
    if (chapters.length) startHighlight();
  });

  const servedName = chapters[0]?.verses[0]?.book_name;
  const bookName = (perLine && chapterInView && servedName) || params.book || servedName || '';
  const titleChapter = perLine && chapterInView && !loading.earlier ? chapterInView : currentChapter;
  const showAudio = isFocused && playing !== undefined;
  const setShowAudio = (isOn: boolean) =>
    setPlaying(
      isOn ? { chapter: currentChapter, book: bookName, BookId: params.BookId, bookVersion: version } : undefined,
    );

  return (
    <>
      <Header
        title={`${bookName} ${titleChapter || ''}`}
        screenname="verses"
        hideSearch
        ImgonPress={() => navigation.goBack()}
        bibleVersion={chapters.find(({ number }) => number === titleChapter)?.version ?? version}
        showAudio={showAudio}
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

/** Holds what outlasts a visit. The text stays while the screen slides away, and is built anew on each return. */
function Reader(props: ReaderProps) {
  const { navigation, route, isFocused } = props;
  const highlighting = useHighlight(route.params);
  const [showVerseNumber, setShowVerseNumber] = useState(true);
  const [visit, setVisit] = useState({ count: 0, isFocused });
  if (visit.isFocused !== isFocused) setVisit({ count: visit.count + Number(isFocused), isFocused });

  useEffect(() => {
    if (!isFocused) return undefined;
    return onBackPress(() => {
      navigation.goBack();
      return true;
    });
  }, [navigation, isFocused]);

  return (
    <Visit
      key={visit.count}
      {...props}
      {...highlighting}
      showVerseNumber={showVerseNumber}
      setShowVerseNumber={setShowVerseNumber}
    />
  );
}

/** A link to other verses starts afresh, also while the reader is open. */
export const ReaderScreen = (props: ReaderProps) => <Reader key={JSON.stringify(props.route.params)} {...props} />;
