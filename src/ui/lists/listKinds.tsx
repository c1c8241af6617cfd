import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import { useCallback, useMemo, useState, type ComponentType, type ReactElement, type Ref } from 'react';
import { View, type ViewProps, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { hasNativeDriver } from '@/platform/animation';
import { ListRowContext } from '../react/listRow';
import { makeSeenRows, RowPlaceContext, SeenRowsContext } from '../react/rowInView';

export interface ListSection<Item = any> {
  data: readonly Item[];
  [field: string]: any;
}

/** What a list of either kind is drawn with. */
export interface ListKindProps<Item = any> extends Omit<FlashListProps<Item>, 'renderItem' | 'data'> {
  data?: readonly Item[];
  renderItem?: (row: any) => ReactElement | null;
  sections?: readonly ListSection<Item>[];
  renderSectionHeader?: (section: { section: ListSection<Item> }) => ReactElement | null;
  stickySectionHeadersEnabled?: boolean;
  ref?: Ref<FlashListRef<Item>>;
}
export type ListKind = ComponentType<ListKindProps>;

const noRow = () => null;

/** The library places a column by `left`, which the phones mirror for right-to-left languages and browsers don't. */
const ColumnCell = ({ style: { left, ...style }, ...cell }: Omit<ViewProps, 'style'> & { style: ViewStyle }) => (
  <View {...cell} style={{ ...style, start: left }} />
);

const viewabilityConfig = { minimumViewTime: 0 };

const identityOf = (item: any): unknown => item?.id ?? item;

/** Draws the rows that are seen, however many there are. */
export const VirtualizedList = ({ renderItem = noRow, data = [], ...others }: ListKindProps) => {
  const [seenRows] = useState(() => makeSeenRows());
  const [viewabilityPairs] = useState([{ viewabilityConfig, onViewableItemsChanged: seenRows.onViewableItemsChanged }]);
  // The library draws every row anew when this is another function.
  const renderRow = useCallback(
    (row: { item: unknown; index: number }) => (
      <ListRowContext value={identityOf(row.item)}>
        <RowPlaceContext value={row.index}>{renderItem(row)}</RowPlaceContext>
      </ListRowContext>
    ),
    [renderItem],
  );
  return (
    <SeenRowsContext value={seenRows}>
      <FlashList
        CellRendererComponent={(others.numColumns ?? 1) > 1 ? ColumnCell : undefined}
        viewabilityConfigCallbackPairs={viewabilityPairs}
        {...others}
        data={data}
        renderItem={renderRow}
      />
    </SeenRowsContext>
  );
};

type Row<Item> = { section: ListSection<Item> } & (
  | { isHeader: true }
  | { isHeader?: false; item: Item; index: number }
);

const rowsOf = <Item,>(sections: readonly ListSection<Item>[]) =>
  sections.flatMap((section): Row<Item>[] => [
    { section, isHeader: true },
    ...section.data.map((item, index) => ({ section, item, index })),
  ]);

/** A list with a header above each section's rows, which stays on the screen while they pass. */
export const SectionList = ({
  sections = [],
  renderItem = noRow,
  renderSectionHeader = noRow,
  keyExtractor,
  stickySectionHeadersEnabled = true,
  data: _flat,
  ...others
}: ListKindProps) => {
  const rows = useMemo(() => rowsOf(sections), [sections]);
  const headers = useMemo(() => rows.flatMap((row, at) => (row.isHeader ? [at] : [])), [rows]);
  const renderRow = useCallback(
    ({ item: row }: { item: Row<unknown> }) =>
      row.isHeader ? (
        renderSectionHeader(row)
      ) : (
        <ListRowContext value={identityOf(row.item)}>{renderItem(row)}</ListRowContext>
      ),
    [renderItem, renderSectionHeader],
  );
  return (
    <FlashList<Row<unknown>>
      {...others}
      data={rows}
      renderItem={renderRow}
      keyExtractor={(row, at) =>
        row.isHeader
          ? `section${at}`
          : (keyExtractor?.(row.item, row.index) ?? String(at)) + sections.indexOf(row.section)
      }
      getItemType={(row) => (row.isHeader ? 'header' : 'row')}
      stickyHeaderIndices={stickySectionHeadersEnabled ? headers : undefined}
      stickyHeaderConfig={{ useNativeDriver: hasNativeDriver, ...others.stickyHeaderConfig }}
    />
  );
};

// The library knows them by their scroll views; its types know class components only.
const animated = (Kind: ListKind) => Animated.createAnimatedComponent(Kind) as unknown as ListKind;

/** Both take a scroll handler that runs beside the app's own code. */
export const AnimatedVirtualizedList = animated(VirtualizedList);
export const AnimatedSectionList = animated(SectionList);
