/*
 * Shows one book's matches in a search: the first few on the page, and the full list in a sheet
 * that See More opens. Both places draw the same kind of row, and a press on a row goes through
 * the local open, which shuts the sheet before it hands the verse to the caller. Whether the sheet
 * is open is the one piece of state; the verses and the name come in as props.
 */
import { useState } from 'react';
import { FlatList, Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { BottomModal } from '@/kit';
import { ACCENT, bibleColors, inFont, LINE } from '../look/theme';
import type { Verse } from '../service';

/**
 * The place reads as chapter and first verse, such as 3:16.
 */
const VerseRow = ({ verse, onOpen }: { verse: Verse; onOpen: (verse: Verse) => void }) => (
  <Pressable accessibilityRole="button" onPress={() => onOpen(verse)} style={styles.verse}>
    <Text style={styles.text}>{verse.verse_text}</Text>
    <Text style={styles.place}>{`${verse.chapter}:${verse.verse_start}`}</Text>
  </Pressable>
);

/**
 * A book with a single match shows just that row, since slice stops at the end.
 */
const SHOWN = 2;

interface Props {
  name: string;
  word: string;
  /**
   * The sheet lists them from the start again, so the rows on the page are in it as well.
   */
  verses: Verse[];
  onOpen: (verse: Verse) => void;
}

/** A book's first matches, and a sheet with all of them. */
export function ResultGroup({ name, word, verses, onOpen }: Props) {
  const [isSheetOpen, setSheetOpen] = useState(false);
  // The sheet keeps its title bar below the top inset, and pads its list by 16 more than the
  // bottom one: an inset of 34 gives 50.
  const { top, bottom } = useSafeAreaInsets();
  const close = () => setSheetOpen(false);
  // A row on the page comes through here too, where closing changes nothing.
  const open = (verse: Verse) => {
    close();
    onOpen(verse);
  };
  return (
    <View style={styles.group}>
      <Text role="heading" style={styles.name}>
        {name}
      </Text>
      {verses.slice(0, SHOWN).map((verse, at) => (
        <VerseRow key={at} verse={verse} onOpen={open} />
      ))}
      <Pressable accessibilityRole="button" onPress={() => setSheetOpen(true)} style={styles.more}>
        <Text style={styles.moreLabel}>See More</Text>
      </Pressable>
      <BottomModal visible={isSheetOpen} onRequestClose={close} disableSwipe modalProps={{ style: styles.sheet }}>
        <View style={[styles.sheetTop, { marginTop: top }]}>
          <Text role="heading" numberOfLines={1} style={styles.sheetTitle}>
            {name}
          </Text>
          <Pressable accessibilityRole="button" onPress={close} style={styles.close}>
            <Text style={styles.closeLabel}>Close</Text>
          </Pressable>
        </View>
        <Text style={styles.resultsFor}>{` Results for: "${word}"`}</Text>
        <FlatList
          data={verses}
          renderItem={({ item }) => <VerseRow verse={item} onOpen={open} />}
          contentContainerStyle={{ paddingBottom: bottom + 16 }}
        />
      </BottomModal>
    </View>
  );
}

/**
 * The Close button lies over the title bar, out of the flow, so the title keeps a margin of 76 on
 * both sides: that leaves room for the button and keeps the title centred.
 */
const styles = StyleSheet.create({
  group: { paddingTop: 14, borderTopWidth: 1, borderTopColor: LINE },
  name: { ...inFont('sansBold', 20), alignSelf: 'flex-start', paddingHorizontal: 20 },
  verse: { paddingTop: 10 },
  text: { ...inFont('sansRegular', 18), paddingHorizontal: 20 },
  place: { ...inFont('sansBold', 13), alignSelf: 'flex-end', marginEnd: '10%', marginTop: 2 },
  more: { alignSelf: 'flex-start', minHeight: 44, justifyContent: 'center', paddingHorizontal: 20 },
  moreLabel: { ...inFont('sans', 14), textDecorationLine: 'underline' },
  sheet: { flex: 1, backgroundColor: bibleColors.white },
  sheetTop: { height: 52, justifyContent: 'center', borderBottomWidth: 1, borderBottomColor: LINE },
  sheetTitle: { ...inFont('sansBold', 20), marginHorizontal: 76, textAlign: 'center' },
  close: { position: 'absolute', end: 0, height: 52, justifyContent: 'center', paddingHorizontal: 16 },
  closeLabel: { ...inFont('sansBold', 17), color: ACCENT },
  resultsFor: {
    alignSelf: 'flex-start',
    fontSize: 18,
    fontWeight: '600',
    color: bibleColors.black,
    paddingHorizontal: 16,
    paddingVertical: 12,
  },
});
