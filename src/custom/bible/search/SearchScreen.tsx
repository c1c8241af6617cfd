import { ActivityIndicator, FlatList, StyleSheet, Text, View } from 'react-native';
import { Header } from '../look/Header';
import backIcon from '../look/pictures/backIcon.png';
import { ACCENT, bibleColors } from '../look/theme';
import type { ScreenProps } from '../params';
import type { Verse } from '../service';
import { ResultGroup } from './ResultGroup';
import { useSearch } from './useSearch';

const Waiting = ({ text }: { text: string }) => (
  <View style={styles.waiting}>
    <Text style={styles.waitingText}>{text}</Text>
    <ActivityIndicator size={25} color={ACCENT} />
  </View>
);

function Results({ word, onOpen }: { word: string; onOpen: (verse: Verse) => void }) {
  const { version, results, nameOf, isGroupRunning, isComplete } = useSearch(word);
  if (!results.length && !isComplete)
    return <Waiting text="Please be patient while we search the Bible for your request." />;

  const foot = isGroupRunning ? (
    <Waiting text=" We're continuing to search the Bible." />
  ) : (
    isComplete && <Text style={styles.complete}>The search is complete. All results are shown above.</Text>
  );
  return (
    <>
      <Text style={styles.resultsFor}>{`Results for: "${word}"`}</Text>
      {results.length ? (
        <FlatList
          data={results}
          keyExtractor={(group) => group.version}
          renderItem={({ item }) => (
            <ResultGroup name={nameOf(item.version)} word={word} verses={item.result} onOpen={onOpen} />
          )}
          ListFooterComponent={<View style={styles.foot}>{foot}</View>}
        />
      ) : (
        <View style={styles.rest}>
          <Text style={styles.notFound}>{`Data Not Found in selected bible version ${version}`}</Text>
        </View>
      )}
    </>
  );
}

export function SearchScreen({ navigation, route }: ScreenProps<'searchResults'>) {
  const word = route.params?.Word ?? '';
  const open = ({ chapter, book_name, book_id, verse_start }: Verse) =>
    navigation.navigate('infinitescroll', {
      chapter,
      book: book_name,
      BookId: book_id,
      verse_number: verse_start,
      fromSearch: true,
    });
  return (
    <>
      <Header
        title="Search"
        screenname="Search"
        source={backIcon}
        imgStyle={styles.back}
        ImgonPress={() => navigation.goBack()}
        hideSearch
      />
      <Results key={word} word={word} onOpen={open} />
    </>
  );
}

const text = { color: bibleColors.black, fontWeight: '500', textAlign: 'center' } as const;

const styles = StyleSheet.create({
  back: { width: 20, height: 20 },
  waiting: { alignItems: 'center', gap: 14, paddingTop: 24 },
  waitingText: { ...text, width: '90%', fontSize: 16 },
  resultsFor: {
    ...text,
    textAlign: 'auto',
    alignSelf: 'flex-start',
    fontSize: 18,
    paddingHorizontal: 20,
    paddingVertical: 14,
  },
  rest: { flex: 1, justifyContent: 'center', paddingHorizontal: 24, paddingBottom: 60 },
  notFound: { ...text, fontSize: 23 },
  foot: { minHeight: 140 },
  complete: { ...text, fontWeight: '800', width: '80%', alignSelf: 'center', marginTop: 24 },
});
