/*
 * Lays out a book's chapters as numbered buttons and reports the pressed number, keeping no state
 * of its own.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { ACCENT, inFont } from '../look/theme';
import type { Book } from './table';

interface Props {
  book: Book;
  /**
   * Left undefined when the marked chapter belongs to another book; no number equals it, so no
   * cell is marked.
   */
  selectedChapter?: number;
  onOpen: (chapter: number) => void;
}

export const ChapterGrid = ({ book, selectedChapter, onOpen }: Props) => (
  <View style={styles.grid}>
    {book.chapters.map((chapter) => (
      <Pressable
        key={chapter}
        accessibilityRole="button"
        aria-label={`${book.name} ${chapter}`}
        aria-selected={chapter === selectedChapter}
        onPress={() => onOpen(chapter)}
        style={[styles.cell, chapter === selectedChapter && styles.selected]}
      >
        <Text style={styles.number}>{chapter}</Text>
      </Pressable>
    ))}
  </View>
);

/**
 * Cells of 20% make five to a row, so 50 chapters fill ten rows.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 10, paddingBottom: 10 },
  cell: { width: '20%', minHeight: 50, alignItems: 'center', justifyContent: 'center', borderRadius: 8 },
  selected: { borderWidth: 1, borderColor: ACCENT },
  number: inFont('sansRegular', 18),
});
