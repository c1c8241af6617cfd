/*
 * Shows a search of the Bible for the word in the route, from the wait for the first match to the
 * note that ends it. SearchScreen holds the number of the attempt, Results runs the search through
 * useSearch and picks what to draw, and Failure offers another try. A retry raises the attempt,
 * which changes the key of Results, so the old search is unmounted and a new one starts from
 * nothing. A pressed verse goes up to SearchScreen, which opens the reader there.
 */
import { useState } from 'react';
import { ActivityIndicator, FlatList, Pressable, StyleSheet, Text, View } from 'react-native';
import { useRetryOnline } from '@/kit';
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

const Failure = ({ onRetry }: { onRetry: () => void }) => {
  // Called here, and not in Results, so that it works just while a failure is on the page.
  useRetryOnline(onRetry);
  return (
    <View style={styles.failure}>
      <Text style={styles.waitingText}>Parts of the Bible could not be searched.</Text>
      <Pressable role="button" onPress={onRetry} style={styles.retry}>
        <Text style={styles.retryText}>Retry</Text>
      </Pressable>
    </View>
  );
};

interface ResultsProps {
  word: string;
  onOpen: (verse: Verse) => void;
  onRetry: () => void;
}

function Results({ word, onOpen, onRetry }: ResultsProps) {
  const { version, results, nameOf, isGroupRunning, isComplete, hasFailed } = useSearch(word);
  // An empty list means that nothing was found only once the search is complete; until then it
  // means nothing yet.
  if (!results.length && !isComplete)
    return <Waiting text="Please be patient while we search the Bible for your request." />;

  // In the pause between two groups neither case holds, and foot is false, which React draws as
  // nothing.
  const foot = isGroupRunning ? (
    <Waiting text=" We're continuing to search the Bible." />
  ) : (
    isComplete &&
    (hasFailed ? (
      <Failure onRetry={onRetry} />
    ) : (
      <Text style={styles.complete}>The search is complete. All results are shown above.</Text>
    ))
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
          {hasFailed ? (
            <Failure onRetry={onRetry} />
          ) : (
            <Text style={styles.notFound}>{`Data Not Found in selected bible version ${version}`}</Text>
          )}
        </View>
      )}
    </>
  );
}

export function SearchScreen({ navigation, route }: ScreenProps<'searchResults'>) {
  const word = route.params?.Word ?? '';
  // The key below joins it with the word: a retry turns "1 salt" into "2 salt". The effect in
  // useSearch depends on the word alone, so without a new key a retry would not search again.
  const [attempt, setAttempt] = useState(1);
  // No range is given, so useHighlight marks just this one verse.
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
      <Results key={`${attempt} ${word}`} word={word} onOpen={open} onRetry={() => setAttempt(attempt + 1)} />
    </>
  );
}

/**
 * Spread first in the styles below, so that what follows it wins, as the textAlign of resultsFor
 * does.
 */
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
  failure: { alignItems: 'center', gap: 8, paddingTop: 24 },
  retry: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 24 },
  retryText: { ...text, color: ACCENT, fontSize: 16, fontWeight: '800' },
  complete: { ...text, fontWeight: '800', width: '80%', alignSelf: 'center', marginTop: 24 },
});
