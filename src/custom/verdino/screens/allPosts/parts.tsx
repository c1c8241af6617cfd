/*
 * Holds the pieces that the list and the grid of all posts share: the back button, the search
 * field with its bar, the loading and empty states, and the scrolling settings. They keep no
 * state, so the text that is typed goes up through `onChange` and comes back as `searchText`.
 */
import { ActivityIndicator, StyleSheet, TextInput, View, type TextInputProps } from 'react-native';
import { viewRTLStyleFix } from '@/kit';
import { useFieldFont } from '../../kit/fonts';
import { Touchable } from '../../kit/Touchable';
import { ChevronBack, SearchIcon } from '../../kit/VerdinoIcons';
import { VerdinoText } from '../../kit/VerdinoText';
import type { AppStyleSet } from '../../types';
import type { ListItem } from './list';

/** What the list and the grid both receive. */
export interface ScreenProps {
  goBack: () => void;
  isLoading: boolean;
  categories: string[];
  bStyles?: AppStyleSet;
  handlePress: (post: ListItem) => void;
}

/**
 * The side slop widens the 30 points of the button to a touch width of 70.
 */
export const Back = ({ size, color, onPress }: { size: number; color: string; onPress: () => void }) => (
  <Touchable accessibilityLabel="Back" style={styles.back} hitSlop={{ left: 20, right: 20 }} onPress={onPress}>
    <ChevronBack size={size} color={color} style={viewRTLStyleFix()} />
  </Touchable>
);

/**
 * The remaining props are spread last, so a caller can replace defaults such as the placeholder.
 * `style` is taken out first and merged instead; otherwise the spread would throw away the base
 * style and the font.
 */
export const SearchField = ({ style, fontFamily, ...props }: TextInputProps & { fontFamily?: string }) => (
  <TextInput
    accessibilityLabel="Search"
    placeholder="Search"
    returnKeyType="search"
    autoCorrect={false}
    style={[styles.field, useFieldFont(fontFamily), style]}
    {...props}
  />
);

interface SearchProps {
  searchText: string;
  onChange: (text: string) => void;
  fontFamily?: string;
}

/**
 * The field is controlled: unless the parent stores what `onChange` hands it, the typed text does
 * not stay.
 */
export const SearchBar = ({ searchText, onChange, fontFamily }: SearchProps) => (
  <View style={styles.bar}>
    <SearchIcon size={18} color="rgba(255, 255, 255, 0.8)" />
    <SearchField
      style={styles.white}
      fontFamily={fontFamily}
      placeholderTextColor="#FCFCFC"
      value={searchText}
      onChangeText={onChange}
    />
  </View>
);

export const Loading = () => <ActivityIndicator size="large" color="black" style={styles.belowTop} />;

/**
 * Shares its top margin with the spinner, so the text appears where the spinner was.
 */
export const Empty = ({ text }: { text: string }) => (
  <VerdinoText style={[styles.belowTop, styles.empty]} text={text} />
);

/** Taps reach the items while the keyboard is up. */
export const listBehaviour = {
  showsVerticalScrollIndicator: false,
  keyboardShouldPersistTaps: 'handled',
  keyboardDismissMode: 'on-drag',
} as const;

const styles = StyleSheet.create({
  back: { width: 30, height: 44, alignSelf: 'flex-start', paddingTop: 16, overflow: 'hidden' },
  bar: {
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderRadius: 16,
    backgroundColor: 'rgba(255, 255, 255, 0.3)',
  },
  field: { flex: 1, minWidth: 0, alignSelf: 'stretch', padding: 0, fontSize: 16, color: '#000' },
  white: { color: '#fff' },
  belowTop: { marginTop: 40 },
  empty: { fontSize: 16, textAlign: 'center' },
});
