import { Fragment, lazy, Suspense, useState, type ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, { useAnimatedRef } from 'react-native-reanimated';

const SortableRows = lazy(() => import('./SortableRows'));

interface Props<Row> {
  data: Row[];
  /** With keys, the owner decides on the order: it passes `data` sorted as it was told. */
  keyExtractor?: (row: Row) => string | number;
  /** `active` is the row that is being dragged. */
  renderRow: (row: { data: Row; index: number; active: boolean }) => ReactNode;
  renderFooter?: () => ReactNode;
  sortingEnabled?: boolean;
  /** Told after a drag which rows of `data` now follow each other. */
  onChangeOrder?: (order: number[]) => unknown;
  onActivateRow?: () => unknown;
  onReleaseRow?: () => unknown;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
}

/** Rows that are held and dragged into another order. */
export const SortableList = <Row,>(props: Props<Row>) => {
  const { data, keyExtractor, renderRow, renderFooter, sortingEnabled = true, style, contentContainerStyle } = props;
  const scrollRef = useAnimatedRef<Animated.ScrollView>();
  const [activeKey, setActiveKey] = useState<string>();
  const rows = data.map((row, index) => {
    const key = String(keyExtractor?.(row) ?? index);
    return <Fragment key={key}>{renderRow({ data: row, index, active: key === activeKey })}</Fragment>;
  });
  return (
    <Animated.ScrollView ref={scrollRef} style={style} contentContainerStyle={contentContainerStyle}>
      <Suspense fallback={rows}>
        <SortableRows
          rows={rows}
          isEnabled={sortingEnabled}
          scrollRef={scrollRef}
          onDragStart={(key) => {
            setActiveKey(key);
            props.onActivateRow?.();
          }}
          onDragEnd={(keys) => {
            setActiveKey(undefined);
            props.onReleaseRow?.();
            props.onChangeOrder?.(keys.map((key) => rows.findIndex((row) => row.key === key)));
          }}
        />
      </Suspense>
      {renderFooter?.()}
    </Animated.ScrollView>
  );
};
