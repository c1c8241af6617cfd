import type { ReactNode } from 'react';
import { ScrollView, type StyleProp, type ViewStyle } from 'react-native';
import Sortable from 'react-native-sortables';

interface Props<Row> {
  data: Row[];
  renderRow: (row: { data: Row; index: number }) => ReactNode;
  /** Told after a drag which rows of `data` now follow each other. */
  onChangeOrder?: (order: number[]) => unknown;
  onActivateRow?: () => unknown;
  onReleaseRow?: () => unknown;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
}

/** Rows that are held and dragged into another order. */
export const SortableList = <Row,>(props: Props<Row>) => {
  const { data, renderRow, onChangeOrder, onActivateRow, onReleaseRow, style, contentContainerStyle } = props;
  return (
    <ScrollView style={style} contentContainerStyle={contentContainerStyle}>
      <Sortable.Grid
        columns={1}
        activeItemScale={1.02}
        overDrag="vertical"
        enableActiveItemSnap={false}
        data={data.map((_, index) => index)}
        keyExtractor={String}
        renderItem={({ item: index }) => renderRow({ data: data[index]!, index }) as React.JSX.Element}
        onDragStart={() => void onActivateRow?.()}
        onDragEnd={({ data: order }) => {
          onReleaseRow?.();
          onChangeOrder?.(order);
        }}
      />
    </ScrollView>
  );
};
