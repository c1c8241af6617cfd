/*
 * Turns a customer's component for one item into a component for the block's whole list. The first
 * call fixes the data and the layout, the second takes the component. The items come from
 * `shownItems`, get their props from `itemRecord` and are then laid out by wrapper type. Since the
 * data is captured at wrapping, changed data needs a new wrap.
 */
import type { ComponentType } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { WithDeeplinkClickHandler, withNavigation } from '@/kit';
import { Strip } from '../../kit/Strip';
import { chunk, firstItems } from '../../kit/utils';
import { itemRecord } from './itemRecord';
import { shownItems } from './items';
import type { DynamicBlockData, DynamicBlockItem, ListProps, UserComponentEntry } from './types';

/**
 * Missing, 0 and NaN count as 1, 2.7 becomes 2 and -3 becomes 1, so `chunk` gets a whole number of
 * at least 1.
 */
const atLeastOne = (count?: number) => Math.max(Math.floor(count || 1), 1);

/** Makes a list of a block's items out of a customer's view of one. */
export const wrapUserComponent =
  (data: DynamicBlockData, wrapperType: UserComponentEntry['wrapperType'], numColumns?: number, numRows?: number) =>
  (component: ComponentType<any>) => {
    // Made once for each wrap. Inside `UserList` it would be a new component type on every render,
    // and React would remount the items and lose their state.
    const Item: ComponentType<ListProps> = withNavigation(WithDeeplinkClickHandler(component));
    // This list decides what is drawn. The `posts` prop is only passed through to the items.
    const all = shownItems(data);

    return function UserList({ handlePress, posts }: ListProps) {
      const draw = (post: DynamicBlockItem, at: number) => (
        <Item key={`key${at}`} handlePress={handlePress} posts={posts} {...itemRecord(post, data)} />
      );
      const items = firstItems(all, data.per_page).map(draw);

      switch (wrapperType) {
        case 'GridPosts':
          return (
            <View style={styles.grid}>
              {chunk(items, atLeastOne(numColumns)).map((row, at) => (
                <View key={at} style={styles.row}>
                  {row}
                </View>
              ))}
            </View>
          );
        // Here a chunk is a column, so `numRows` says how many items are stacked in it.
        case 'HorizontalGridPosts':
          return (
            <Strip inset={16}>
              {chunk(items, atLeastOne(numRows)).map((column, at) => (
                <View key={at}>{column}</View>
              ))}
            </Strip>
          );
        // Reads `all` and not `items`, so `per_page` plays no part. An empty list draws nothing.
        case 'SinglePost':
          return all[0] ? <View style={styles.centred}>{draw(all[0], 0)}</View> : null;
        case 'VerticalPostList':
          return (
            <ScrollView showsVerticalScrollIndicator={false}>
              {items.map((item) => (
                <View key={item.key} style={styles.spaced}>
                  {item}
                </View>
              ))}
            </ScrollView>
          );
        // Takes 'HorizontalSinglePost' and a missing wrapper type alike.
        default:
          return (
            <Strip pagingEnabled bounces inset={0}>
              {items}
            </Strip>
          );
      }
    };
  };

const styles = StyleSheet.create({
  grid: { width: '90%', alignSelf: 'center' },
  row: { flexDirection: 'row' },
  centred: { alignItems: 'center' },
  spaced: { marginBottom: 10 },
});
