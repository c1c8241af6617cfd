/*
 * Shows the full list behind a heading, with a search field and a switch between grid and rows.
 * The items come in with the route, so nothing is fetched here. On each render they are filtered
 * by visibility, brought into one shape and then searched by title. Only the layout and the search
 * text are state. A tap opens the details screen or, for a restricted item, calls the handler that
 * the wrapper at the end supplies.
 */
import { useState } from 'react';
import { FlatList, StyleSheet, TextInput, View } from 'react-native';
import { holdsText, select } from '@/kit';
import {
  isRestricted,
  withoutRestricted,
  withRestrictedAccess,
  type RestrictedAccessProps,
} from '../kit/restrictedAccess';
import { Touchable } from '../kit/Touchable';
import { useStatusBar } from '../kit/useStatusBar';
import { hex2rgb, listOf } from '../kit/utils';
import { FilterBlock, FilterList, SearchIcon } from '../kit/VerdinoIcons';
import type { AppStyleSet } from '../types';
import { BackButton } from '../video/BackButton';
import { titleOf } from '../video/VideoPlayer';
import { firstCategory, type ScreenProps, type StreamerRecord } from './records';
import { Error404, MovieSeeAllView } from './rows';

interface Params {
  movies?: StreamerRecord[];
  type?: string;
  appStyle?: AppStyleSet;
  /**
   * Only the exact value "hide" has an effect: restricted items are then left out. With another
   * value, or none, they are listed and a tap on one calls the handler.
   */
  directoryVisibility?: string;
}

/** A block's items, which have no date, get the shape of the site's records. */
const asRecords = (movies: StreamerRecord[]): StreamerRecord[] =>
  movies[0]?.date_gmt
    ? movies
    : movies.map((item) => ({
        ...item,
        title: { rendered: titleOf(item) },
        content: { rendered: item.short_description },
        categories: item.category,
      }));

/**
 * `name` is what the state holds and what each row gets as its layout. The list compares it with
 * "block" for two columns, and another name gives one.
 */
const layouts = [
  { name: 'block', label: 'Show as grid', Icon: FilterBlock },
  { name: 'list', label: 'Show as rows', Icon: FilterList },
];

function AllMovies({ navigation, route, handleRestrictedAccess }: ScreenProps<Params> & RestrictedAccessProps) {
  const { movies, type, appStyle, token, website, directoryVisibility } = route.params;
  // Also the key of the list. FlatList can't change `numColumns` while mounted, so a new key
  // mounts a fresh one, which starts at the top again.
  const [layout, setLayout] = useState('block');
  const [search, setSearch] = useState('');
  useStatusBar('dark');

  // `asRecords` looks at the first item only and treats the whole list alike, so a list must not
  // mix both shapes. An empty list stays empty.
  const base = asRecords(directoryVisibility === 'hide' ? withoutRestricted(listOf(movies)) : listOf(movies));
  // Filters without copying, so `indexOf` finds each item in `base` for its key. The key is the
  // place in the full list: if a search leaves only the third item, its key stays "2" and its row
  // is kept.
  const shown = base.filter((item) => holdsText(titleOf(item), search));
  const accent = appStyle?.accent_color || '#FF7361';
  // `type` travels on unchanged, since the details screen needs it to choose what its play button
  // starts.
  const open = (movie: StreamerRecord) =>
    isRestricted(movie)
      ? handleRestrictedAccess(movie)
      : navigation.navigate('video_details', { movie, type, token, website });

  return (
    <View style={styles.screen}>
      <View style={styles.back}>
        <BackButton
          goBack={() => navigation.goBack()}
          backgroundColor={appStyle?.nav_bar_bg_color}
          color={appStyle?.nav_bar_link_color}
        />
      </View>
      <View style={styles.header}>
        <View style={styles.search}>
          <SearchIcon size={18} />
          <TextInput
            aria-label="Search"
            placeholder="Search"
            placeholderTextColor="#757575"
            returnKeyType="done"
            autoCorrect={false}
            value={search}
            onChangeText={setSearch}
            style={styles.field}
          />
        </View>
        <View style={[styles.switch, { backgroundColor: hex2rgb(accent, 0.08) }]}>
          {layouts.map(({ name, label, Icon }) => (
            <Touchable
              key={name}
              accessibilityLabel={label}
              aria-selected={layout === name}
              onPress={() => setLayout(name)}
              style={styles.choice}
            >
              <Icon color={accent} />
            </Touchable>
          ))}
        </View>
      </View>
      <FlatList
        key={layout}
        data={shown}
        numColumns={layout === 'block' ? 2 : 1}
        keyExtractor={(item) => String(base.indexOf(item))}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        contentContainerStyle={styles.list}
        ListEmptyComponent={<Error404 fontFamily={appStyle?.app_heading?.family} />}
        renderItem={({ item }) => (
          <MovieSeeAllView
            layout={layout}
            title={titleOf(item)}
            genre={firstCategory(item.category) || firstCategory(item.categories) || 'Videos'}
            poster={item.featured_image || item.featured_image_url}
            content={(item.content ?? item.excerpt)?.rendered}
            appStyle={appStyle}
            onPress={() => open(item)}
          />
        )}
      />
    </View>
  );
}

/**
 * Wrapped once, when the module loads. Done during a render, it would make a new component each
 * time, and the search text would be lost.
 */
export const StreamerAll = withRestrictedAccess(AllMovies);

/**
 * The search box may shrink to leave room for the two buttons. On a screen 360 wide the header has
 * 312: 70% is 218.4, and with the gap of 8 and the buttons' 88 that makes 314.4, so the box gives
 * up 2.4.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, paddingTop: select({ ios: 60, android: 30 }), backgroundColor: '#fff' },
  back: { flexDirection: 'row', marginHorizontal: 24, marginBottom: 16 },
  header: { height: 56, flexDirection: 'row', justifyContent: 'space-between', gap: 8, marginHorizontal: 24 },
  search: {
    width: '70%',
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingStart: 16,
    borderRadius: 12,
    backgroundColor: '#F5F5F5',
  },
  field: { flex: 1, minWidth: 0, height: 56, fontSize: 16, color: '#000' },
  switch: { flexDirection: 'row', borderRadius: 16 },
  choice: { width: 44, alignItems: 'center', justifyContent: 'center' },
  list: { padding: 24 },
});
