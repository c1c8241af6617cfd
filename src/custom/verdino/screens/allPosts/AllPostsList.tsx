/*
 * Lays out a full page of posts: a coloured header with back button, title and search, then the
 * category filter, then the list itself. It keeps no state of its own. What useAllPosts returns
 * arrives as props, and typing, choosing a category or pulling to refresh calls back into it,
 * after which new data comes down again.
 */
import { colord } from 'colord';
import { FlatList, StyleSheet, View } from 'react-native';
import { BARHEIGHT, RefreshControl } from '@/kit';
import type { MapData } from '../../kit/seeAll';
import { useStatusBar } from '../../kit/useStatusBar';
import { VerdinoText } from '../../kit/VerdinoText';
import { cardFor, GenericBlockAll } from './cards';
import { FilterView } from './FilterView';
import type { useAllPosts } from './list';
import { Back, Empty, listBehaviour, Loading, SearchBar, type ScreenProps } from './parts';

/**
 * Built on the return type of useAllPosts, so a field added to that hook is required here too and
 * lands in `list` below.
 */
interface Props extends ScreenProps, ReturnType<typeof useAllPosts> {
  mapData: MapData;
  title?: string;
  /** The rows of a dynamic block, in place of cards. */
  isGeneric: boolean;
}

export function AllPostsList({ mapData, title, bStyles, isGeneric, goBack, handlePress, ...list }: Props) {
  // Held in one variable because the header and the status bar must agree on it.
  const backgroundColor = bStyles?.nav_bar_bg_color || '#FF8966';
  const fontFamily = bStyles?.app_heading?.family;
  // cardFor gives undefined when the endpoint holds none of its words; renderItem then returns
  // null for each post.
  const Card = isGeneric ? GenericBlockAll : cardFor(mapData.rest_endpoint);
  // Icons contrast with the header: the fallback #FF8966 has a brightness of about 0.66, which
  // colord doesn't count as dark, so the icons turn dark.
  useStatusBar(colord(backgroundColor).isDark() ? 'light' : 'dark', backgroundColor);

  // Header and filter stay outside the loading switch, so the search field isn't unmounted, and
  // keeps its focus, while new data loads.
  return (
    <View style={styles.screen}>
      <View style={[styles.header, { backgroundColor }]}>
        <Back size={30} color={bStyles?.nav_bar_link_color || 'white'} onPress={goBack} />
        <VerdinoText
          accessibilityRole="header"
          numberOfLines={2}
          style={styles.title}
          text={title}
          color={bStyles?.nav_bar_text_color}
          fontFamily={bStyles?.nav_bar_title?.family}
        />
        <SearchBar searchText={list.searchText} onChange={list.onSearch} fontFamily={fontFamily} />
      </View>
      <FilterView
        selectedCategory={list.selectedCategory}
        categories={list.categories}
        onSelect={list.onSelectCategory}
        borderColor={bStyles?.border_color}
        filterTextColor={bStyles?.body_text_color}
        fontFamily={fontFamily}
      />
      {list.isLoading ? (
        <Loading />
      ) : (
        <FlatList
          {...listBehaviour}
          data={list.data}
          initialNumToRender={10}
          renderItem={({ item }) => (Card ? <Card post={item} mapData={mapData} handlePress={handlePress} /> : null)}
          ListEmptyComponent={<Empty text="No Post Found!" />}
          refreshControl={<RefreshControl refreshing={list.isRefreshing} onRefresh={list.onRefresh} />}
          contentContainerStyle={styles.items}
        />
      )}
    </View>
  );
}

/**
 * flexGrow lets the content fill the list's height when there are few rows or none.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#F5F5F5' },
  header: { paddingTop: BARHEIGHT, paddingHorizontal: 20, paddingBottom: 20 },
  title: {
    marginBottom: 16,
    fontFamily: 'FiraSans-Bold',
    fontSize: 34,
    fontWeight: 'bold',
    lineHeight: 41,
    color: 'white',
  },
  items: { flexGrow: 1, paddingTop: 12, paddingHorizontal: 20, paddingBottom: 34 },
});
