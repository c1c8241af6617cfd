import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View, type NativeScrollEvent } from 'react-native';
import { NAV_HEIGHT, useKeptPlace, useWindowHeight } from '@/kit';
import { BibleLoader } from '../look/BibleLoader';
import { ChapterText, VersePlace } from './ChapterText';
import type { useChapters } from './useChapters';
import type { Highlight } from './useHighlight';
import { usePlace } from './usePlace';

const FOOT = 60;

interface Props {
  book: ReturnType<typeof useChapters>;
  perLine: boolean;
  showVerseNumber: boolean;
  highlight?: Highlight;
  /** Whether the first highlighted verse is brought into view. */
  hasScrollTarget: boolean;
  /** What the audio bar covers. */
  roomBelow: number;
  onChapterInView: (chapter: number) => void;
}

const isNearEnd = ({ contentOffset, layoutMeasurement, contentSize }: NativeScrollEvent, perLine: boolean) =>
  contentOffset.y + layoutMeasurement.height >= (perLine ? 0.9 * contentSize.height : contentSize.height - 20);

/** A book's chapters as one long page, which grows at whichever end the reader reaches. */
export function Page({
  book,
  perLine,
  showVerseNumber,
  highlight,
  hasScrollTarget,
  roomBelow,
  onChapterInView,
}: Props) {
  const { chapters, loading, page } = book;
  const height = useWindowHeight() - 90 - (NAV_HEIGHT + 10);
  const { view, roomAbove, topOf, onHeight, follow } = usePlace(chapters, perLine);
  const keptPlace = useKeptPlace(view);
  const hasMoved = useRef(false);
  const [isTargetAhead, setTargetAhead] = useState(hasScrollTarget);
  const [targetTop, setTargetTop] = useState<number>();

  const target = chapters.find(({ number }) => number === highlight?.chapter);
  useEffect(() => {
    if (!isTargetAhead || !target || targetTop === undefined) return undefined;
    const offset = targetTop - 0.35 * height;
    const scroll = () => {
      setTargetAhead(false);
      if (offset > 0) view.current?.scrollTo({ y: topOf(target.number) + offset, animated: true });
    };
    const timer = setTimeout(scroll, perLine ? 1000 : 2000);
    return () => clearTimeout(timer);
  }, [isTargetAhead, target, targetTop, perLine, height, topOf, view]);

  const onScroll = ({ nativeEvent }: { nativeEvent: NativeScrollEvent }) => {
    const offset = nativeEvent.contentOffset.y;
    // The page's own step below the loader is no move of the reader's.
    hasMoved.current ||= Math.abs(offset - roomAbove) >= 1;
    if (!hasMoved.current) return;
    const inView = follow(offset);
    if (inView) onChapterInView(inView);
    const side = offset <= 0 ? 'earlier' : isNearEnd(nativeEvent, perLine) && 'later';
    if (!side) return;
    setTargetAhead(false);
    page(side);
  };

  // Not before there is a chapter, or the view would keep the place of the loader at its foot.
  if (!chapters.length && loading.later) return <BibleLoader />;
  return (
    <ScrollView
      {...keptPlace}
      ref={view}
      testID="bible-page"
      onScroll={onScroll}
      // The last event of a move may fall to the throttle.
      onScrollEndDrag={onScroll}
      onMomentumScrollEnd={onScroll}
      scrollEventThrottle={perLine ? 50 : 299}
      showsVerticalScrollIndicator={perLine}
      style={[styles.page, { height }, !perLine && styles.paragraphs]}
      // Even the shortest chapter can be scrolled, since scrolling is what asks for more.
      contentContainerStyle={{ minHeight: height + roomAbove + 2 * FOOT, paddingBottom: roomBelow }}
    >
      <View collapsable={false} style={{ height: roomAbove }}>
        {loading.earlier && <BibleLoader />}
      </View>
      {chapters.map((chapter) => (
        <ChapterText
          key={chapter.number}
          chapter={chapter}
          perLine={perLine}
          showVerseNumber={showVerseNumber}
          highlight={chapter === target ? highlight : undefined}
          onHeight={onHeight}
          onTargetRow={setTargetTop}
        />
      ))}
      <View style={styles.foot}>{(loading.later || (!perLine && !chapters.length)) && <BibleLoader />}</View>
      {!perLine && isTargetAhead && target && highlight && (
        <VersePlace chapter={target} verse={highlight.from} showVerseNumber={showVerseNumber} onPlace={setTargetTop} />
      )}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flexGrow: 0, flexShrink: 1 },
  paragraphs: { marginStart: 10, marginEnd: 20, marginBottom: 80 },
  foot: { height: FOOT },
});
