import { Fragment, lazy, Suspense, useState, type ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useAnimatedRef, type AnimatedRef } from 'react-native-reanimated';

const SortableRows = lazy(() => import('./SortableRows'));

export interface SortableListProps<Row> {
  data: Row[];
  /** The indexes of `data` as they are shown; without it, as they come. */
  order?: number[];
  /** For an owner who sorts `data` itself, as it was told. */
  keyExtractor?: (row: Row) => string | number;
  /** `index` counts in `data`; `active` is the row that is being dragged. */
  renderRow: (row: { data: Row; index: number; active: boolean }) => ReactNode;
  renderHeader?: () => ReactNode;
  renderFooter?: () => ReactNode;
  sortingEnabled?: boolean;
  /** False: the list stands in something else that scrolls, which `scrollRef` names. */
  scrollEnabled?: boolean;
  scrollRef?: AnimatedRef<Animated.ScrollView>;
  /** Of the row that is being dragged. */
  activeScale?: number;
  /** Told after a drag which rows of `data` now follow each other. */
  onChangeOrder?: (order: number[]) => unknown;
  onActivateRow?: (index: number) => unknown;
  /** `moveY` is the finger's distance from the top of the window. */
  onRowMove?: (move: { moveY: number }) => unknown;
  onReleaseRow?: (index: number) => unknown;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
}

/** Rows that are held and dragged into another order. */
export const SortableList = <Row,>(props: SortableListProps<Row>) => {
  const { data, order = [...data.keys()], keyExtractor, renderRow, onRowMove, style, contentContainerStyle } = props;
  const { sortingEnabled = true, scrollEnabled = true, activeScale = 1.05 } = props;
  const ownScrollRef = useAnimatedRef<Animated.ScrollView>();
  const [activeKey, setActiveKey] = useState<string>();
  const keys = data.map((row, index) => String(keyExtractor?.(row) ?? index));
  const rows = order.flatMap((index) => {
    const [row, key] = [data[index], keys[index]];
    if (row === undefined) return [];
    return [<Fragment key={key}>{renderRow({ data: row, index, active: key === activeKey })}</Fragment>];
  });

  const content = (
    <>
      {props.renderHeader?.()}
      <Suspense fallback={rows}>
        <SortableRows
          rows={rows}
          isEnabled={sortingEnabled}
          scrollRef={scrollEnabled ? ownScrollRef : props.scrollRef}
          autoScroll={scrollEnabled}
          activeScale={activeScale}
          onDragStart={(key) => {
            setActiveKey(key);
            props.onActivateRow?.(keys.indexOf(key));
          }}
          onDragMove={onRowMove && ((moveY) => void onRowMove({ moveY }))}
          onDragEnd={(sorted, key) => {
            setActiveKey(undefined);
            props.onReleaseRow?.(keys.indexOf(key));
            props.onChangeOrder?.(sorted.map((one) => keys.indexOf(one)));
          }}
        />
      </Suspense>
      {props.renderFooter?.()}
    </>
  );
  if (!scrollEnabled) return <View style={[style, contentContainerStyle]}>{content}</View>;
  return (
    <Animated.ScrollView ref={ownScrollRef} style={style} contentContainerStyle={contentContainerStyle}>
      {content}
    </Animated.ScrollView>
  );
};
