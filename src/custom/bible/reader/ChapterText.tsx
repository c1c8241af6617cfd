/*
 * Draws one chapter as a row per verse or as running paragraphs, and reports two measures upwards:
 * the height of the whole chapter and where the first highlighted verse stands. A row reports that
 * place from its own layout. For running text VersePlace is mounted beside the chapter; it lays
 * out a hidden copy up to the verse and works the place out from the copy's height.
 */
import { memo } from 'react';
import { StyleSheet, Text, useWindowDimensions, View, type LayoutChangeEvent } from 'react-native';
import { isIos } from '@/kit';
import { bibleColors, inFont } from '../look/theme';
import type { Verse } from '../service';
import type { Chapter } from './useChapters';
import type { Highlight } from './useHighlight';

interface Props {
  chapter: Chapter;
  perLine: boolean;
  showVerseNumber: boolean;
  /** Only for the chapter that has it. */
  highlight?: Highlight;
  onHeight: (chapter: number, height: number) => void;
  /** Where the first highlighted row stands in its chapter. */
  onTargetRow: (y: number) => void;
}

/**
 * Both ends of the range count, so 16 to 18 colours three verses. Without a highlight the result
 * is undefined, which a style list accepts.
 */
const marked = ({ verse_start }: Verse, highlight?: Highlight) =>
  highlight && verse_start >= highlight.from && verse_start <= highlight.to && { backgroundColor: highlight.color };

const Rows = ({ chapter, showVerseNumber, highlight, onTargetRow }: Props) => {
  // The numbers grow with the person's text size, and need more room then.
  const { fontScale } = useWindowDimensions();
  // At a text size of 1 or less the margin is 12; at 1.5 it is 12 + 20 * 0.5 = 22.
  const marginStart = 12 + 20 * Math.max(0, fontScale - 1);
  return chapter.verses.flatMap((verse, at) => {
    const number = verse.verse_start;
    // This y counts from the top of the chapter, because Rows puts no view of its own between the
    // row and the chapter's view.
    const noteTop = ({ nativeEvent }: LayoutChangeEvent) => onTargetRow(nativeEvent.layout.y);
    return [
      number === 1 && (
        <Text key={`heading ${at}`} role="heading" style={[styles.heading, styles.ownLine]}>
          Chapter {chapter.number}
        </Text>
      ),
      <View key={at} onLayout={number === highlight?.from ? noteTop : undefined} style={styles.row}>
        {showVerseNumber && <Text style={[styles.rowNumber, number >= 100 && styles.longNumber]}>{number}</Text>}
        <Text style={[styles.text, { marginStart }, marked(verse, highlight)]}>{verse.verse_text}</Text>
      </View>,
    ];
  });
};

/** iPhones draw no text that is higher than 16,384 pixels. */
const MOST_VERSES = 40;

const Paragraph = ({
  chapter,
  showVerseNumber,
  highlight,
}: Pick<Props, 'chapter' | 'showVerseNumber' | 'highlight'>) => {
  // Larger text has higher lines, and more of them.
  const { fontScale } = useWindowDimensions();
  // Size 1 gives 40 verses a part and size 2 gives 40 / 4 = 10. Above about 6.3 the quotient drops
  // below 1, and the outer max still leaves one verse a part.
  const most = isIos ? Math.max(1, Math.floor(MOST_VERSES / Math.max(1, fontScale) ** 2)) : chapter.verses.length;
  // 45 verses at 40 a part make two parts, of 40 and 5. A chapter without verses makes none, even
  // where most is 0: 0 / 0 is NaN, which Array.from takes as length 0.
  const parts = Array.from({ length: Math.ceil(chapter.verses.length / most) }, (_, part) =>
    chapter.verses.slice(part * most, (part + 1) * most),
  );
  return parts.map((verses, part) => (
    <Text key={part} style={styles.text}>
      {verses.map((verse, at) => (
        <Text key={at}>
          {verse.verse_start === 1 && <Text style={styles.heading}>{`\nChapter ${chapter.number}\n`}</Text>}
          {showVerseNumber && verse.verse_start > 0 && (
            <Text style={styles.inlineNumber}>{`${verse.verse_start}\u00a0`}</Text>
          )}
          <Text style={marked(verse, highlight)}>{verse.verse_text}</Text>{' '}
        </Text>
      ))}
    </Text>
  ));
};

interface VersePlaceProps extends Pick<Props, 'chapter' | 'showVerseNumber'> {
  verse: number;
  /** Where its first line stands in the chapter. */
  onPlace: (y: number) => void;
}

/** Finds a verse in running text. A part of a text can't be measured, so all that goes before is drawn unseen. */
export function VersePlace({ chapter, verse, showVerseNumber, onPlace }: VersePlaceProps) {
  const at = chapter.verses.findIndex(({ verse_start }) => verse_start === verse);
  const found = chapter.verses[at];
  // For a verse that isn't in the chapter the index is -1 and found is undefined, so onPlace is
  // never called.
  if (!found) return null;
  // One word is enough to settle on which line the verse begins; the whole verse could run on and
  // make the copy higher.
  const firstWord = { ...found, verse_text: found.verse_text.split(' ', 1)[0]! };
  // The last line of the copy is the verse's first line, so its top is the height less one line:
  // 308 - 28 = 280.
  return (
    <View
      aria-hidden
      onLayout={({ nativeEvent }) => onPlace(nativeEvent.layout.height - LINE_HEIGHT)}
      style={styles.unseen}
    >
      <Paragraph
        chapter={{ ...chapter, verses: [...chapter.verses.slice(0, at), firstWord] }}
        showVerseNumber={showVerseNumber}
      />
    </View>
  );
}

/** One chapter in either layout. Paging in another one doesn't draw it again. */
export const ChapterText = memo(function ChapterText(props: Props) {
  // memo compares props by identity, so it helps only while the parent passes the same chapter,
  // highlight and callbacks from one render to the next.
  const { chapter, perLine, onHeight } = props;
  return (
    <View collapsable={false} onLayout={({ nativeEvent }) => onHeight(chapter.number, nativeEvent.layout.height)}>
      {perLine ? <Rows {...props} /> : <Paragraph {...props} />}
    </View>
  );
});

/**
 * Shared by the text style and by the subtraction in VersePlace, which must agree.
 */
const LINE_HEIGHT = 28;

const styles = StyleSheet.create({
  heading: { ...inFont('sansBold', 48), lineHeight: 60 },
  ownLine: { alignSelf: 'flex-start', marginStart: '8%', marginTop: 16, marginBottom: 8 },
  text: { ...inFont('sourceSerifProRegular', 18), lineHeight: LINE_HEIGHT, textAlign: 'justify' },
  unseen: { position: 'absolute', top: 0, start: 0, end: 0, opacity: 0 },
  row: { marginStart: 20, marginEnd: 20, marginBottom: 10 },
  rowNumber: {
    ...inFont('sans', 12),
    color: bibleColors.verseNumber,
    position: 'absolute',
    start: -3,
    top: -2,
    paddingTop: 5,
  },
  longNumber: { start: -8 },
  inlineNumber: { ...inFont('sans', 13), color: bibleColors.verseNumber },
});
