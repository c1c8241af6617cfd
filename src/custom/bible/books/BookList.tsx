/*
 * Shows the books and testament headings as one scrolling list in which a tap on a book's name
 * unfolds its chapters. Rows are known by their position: layout events file their heights under
 * it, a tap stores it, and an effect then adds up heights to bring the tapped row near the top. A
 * tap on a chapter marks it here and hands book, chapter and position to the parent, which does
 * the navigating. Chips stand under a name only while tags are shown.
 */
import { useEffect, useRef, useState, type ComponentRef } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View, type LayoutChangeEvent } from 'react-native';
import { inFont, LINE } from '../look/theme';
import { ChapterGrid } from './ChapterGrid';
import { Chip, type OpenChip } from './chips';
import { groupsOf } from './groups';
import { isBook, type BookOrder, type BookRow } from './orders';
import type { Book } from './table';

/** Gives the rows time to take their new heights. */
const SCROLL_DELAY = 200;

interface Props {
  rows: BookRow[];
  order: BookOrder;
  tagVisibility: boolean;
  onOpenChip: (chip: OpenChip) => void;
  onOpenChapter: (book: Book, chapter: number, position: number) => void;
}

export function BookList({ rows, order, tagVisibility, onOpenChip, onOpenChapter }: Props) {
  const list = useRef<ComponentRef<typeof ScrollView>>(null);
  // Measured heights by row position, headings included. A ref will do, because nothing drawn
  // depends on them and a new measurement needs no render.
  const heights = useRef<number[]>([]);
  // Each tap stores a new object, so the effect below runs again even for the same row, and
  // folding a row scrolls too. Only one position is held, so opening a book folds the one that was
  // open.
  const [tapped, setTapped] = useState<{ position: number; isExpanded: boolean }>();
  // Held by book code and not by position, so that the mark stays with its book when another order
  // moves the rows.
  const [selected, setSelected] = useState<{ code: string; chapter: number }>();
  const expandedRow = tapped?.isExpanded ? tapped.position : -1;

  useEffect(() => {
    if (!tapped) return undefined;
    const timer = setTimeout(() => {
      // Leaves out the row just before the tapped one, so that this row, and not the tapped name,
      // ends up at the top, where a sticky heading lies over the list. For position 3 the heights
      // of rows 0 and 1 are added; for position 1 the sum is 0.
      const above = heights.current.slice(0, tapped.position - 1);
      list.current?.scrollTo({ y: above.reduce((sum, height) => sum + height, 0), animated: true });
    }, SCROLL_DELAY);
    // Another tap within the delay, or leaving the screen, drops the pending scroll.
    return () => clearTimeout(timer);
  }, [tapped]);

  const renderRow = (row: BookRow, position: number) => {
    const noteHeight = ({ nativeEvent }: LayoutChangeEvent) => {
      heights.current[position] = nativeEvent.layout.height;
    };
    if (!isBook(row)) {
      return (
        <View key={position} onLayout={noteHeight} style={styles.band}>
          <Text role="heading" style={styles.testament}>
            {row.name}
          </Text>
        </View>
      );
    }
    const isExpanded = position === expandedRow;
    const groups = tagVisibility ? groupsOf(row.name, order) : [];
    const open = (chapter: number) => {
      setSelected({ code: row.book_id, chapter });
      onOpenChapter(row, chapter, position);
    };
    return (
      <View key={position} onLayout={noteHeight} style={styles.row}>
        <Pressable
          accessibilityRole="button"
          aria-expanded={isExpanded}
          onPress={() => setTapped({ position, isExpanded: !isExpanded })}
          style={styles.book}
        >
          <Text style={isExpanded ? styles.expandedName : styles.name}>{row.name}</Text>
        </Pressable>
        {groups.length > 0 && (
          <View pointerEvents="box-none" style={styles.chips}>
            {groups.map((group) => (
              <Chip key={group.name} {...group} bookName={row.name} onOpen={onOpenChip} />
            ))}
          </View>
        )}
        {isExpanded && (
          <ChapterGrid
            book={row}
            selectedChapter={selected?.code === row.book_id ? selected.chapter : undefined}
            onOpen={open}
          />
        )}
      </View>
    );
  };

  // Sticky indices count the children of the ScrollView, so the rows have to come first in it, one
  // child each. With the full table the indices are 0 and 40.
  return (
    <ScrollView
      ref={list}
      stickyHeaderIndices={rows.flatMap((row, position) => (isBook(row) ? [] : position))}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      style={styles.list}
    >
      {rows.map(renderRow)}
      <View style={styles.footer} />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  list: { height: '80%', flexGrow: 0, flexShrink: 1 },
  band: { minHeight: 48, alignItems: 'flex-start', paddingHorizontal: 20, backgroundColor: '#f2f2f2' },
  // On phones, a sticky header's style goes to a view around it, where it can't centre the text.
  testament: { ...inFont('sansBold', 18), marginVertical: 'auto' },
  row: { borderBottomWidth: 1, borderBottomColor: LINE },
  book: { minHeight: 47, justifyContent: 'center', alignItems: 'flex-start', paddingHorizontal: 20 },
  name: inFont('sansRegular', 18),
  expandedName: inFont('sansBold', 18),
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 5, marginTop: -6, paddingHorizontal: 20, paddingBottom: 10 },
  footer: { height: 70 },
});
