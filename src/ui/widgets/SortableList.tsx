import { Fragment, lazy, Suspense, type ReactNode } from 'react';
import { ScrollView, type StyleProp, type ViewStyle } from 'react-native';

const SortableRows = lazy(() => import('./SortableRows'));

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
  const rows = data.map((row, index) => <Fragment key={index}>{renderRow({ data: row, index })}</Fragment>);
  return (
    <ScrollView style={style} contentContainerStyle={contentContainerStyle}>
      <Suspense fallback={rows}>
        <SortableRows
          rows={rows}
          onDragStart={() => void onActivateRow?.()}
          onDragEnd={(order) => {
            onReleaseRow?.();
            onChangeOrder?.(order);
          }}
        />
      </Suspense>
    </ScrollView>
  );
};
