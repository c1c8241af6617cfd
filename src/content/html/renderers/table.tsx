import type { TNode } from '@native-html/render';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { ElementRenderer } from '../types';

/** Seen on light and on dark sites. */
export const TABLE_LINE = 'rgba(128,128,128,0.4)';
const NARROWEST_COLUMN = 100;

const countColumns = ({ tagName, children }: TNode): number =>
  tagName === 'tr' ? children.length : children.reduce((most, child) => Math.max(most, countColumns(child)), 0);

/** A table as wide as the text. One with too many columns for that scrolls sideways. */
export const tableRenderer: ElementRenderer = ({ tnode, style, TNodeChildrenRenderer }) => (
  <ScrollView horizontal bounces={false} style={styles.scroller} contentContainerStyle={styles.content}>
    <View testID="table" style={[styles.table, style, { width: countColumns(tnode) * NARROWEST_COLUMN }]}>
      <TNodeChildrenRenderer tnode={tnode} />
    </View>
  </ScrollView>
);

const styles = StyleSheet.create({
  scroller: { flexGrow: 0, marginVertical: 4 },
  content: { flexGrow: 1 },
  table: { flexGrow: 1, borderWidth: StyleSheet.hairlineWidth, borderBottomWidth: 0, borderColor: TABLE_LINE },
});
