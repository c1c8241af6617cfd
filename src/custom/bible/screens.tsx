/** The screens share most of their code, so they are loaded as one. */
import { useIsFocused } from '@react-navigation/native';
import type { ComponentType } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useFontFaces } from '@/kit';
import { BooksScreen } from './books/BooksScreen';
import { BibleLoader } from './look/BibleLoader';
import { bibleColors, fontFaces } from './look/theme';
import { ReaderScreen, type ReaderProps } from './reader/ReaderScreen';
import { SearchScreen } from './search/SearchScreen';

/**
 * Has to be called at module level, as below: a call during render would make a new component type
 * each time, and React would mount the screen anew and lose its state.
 */
const inBibleLook = <Props extends object>(Screen: ComponentType<Props>) =>
  function BibleScreen(props: Props) {
    // The screen isn't mounted before this is true, so its effects wait as well.
    const hasFonts = useFontFaces(fontFaces);
    return <View style={styles.screen}>{hasFonts ? <Screen {...props} /> : <BibleLoader />}</View>;
  };

export const MyCustomScreen = inBibleLook(BooksScreen);
export const SearchResults = inBibleLook(SearchScreen);
/**
 * useIsFocused is a hook, so it needs a component of its own to run in.
 */
export const InfiniteScroll = inBibleLook(function WithFocus(props: Omit<ReaderProps, 'isFocused'>) {
  return <ReaderScreen {...props} isFocused={useIsFocused()} />;
});
export const Verses = () => <Text style={styles.alone}>hello versus</Text>;

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: bibleColors.white },
  alone: { margin: 'auto' },
});
