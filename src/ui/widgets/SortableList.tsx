import { createContext, lazy, Suspense, use, useState, type ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useAnimatedRef, type AnimatedRef } from 'react-native-reanimated';
import { useTranslation } from '@/i18n';
import { announce } from '@/platform/screenReader';
import { readerActions } from '../react/readerActions';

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
  /** Told after a drag that changed the order which rows of `data` now follow each other. */
  onChangeOrder?: (order: number[]) => unknown;
  onActivateRow?: (index: number) => unknown;
  /** `moveY` is the finger's distance from the top of the window. */
  onRowMove?: (move: { moveY: number }) => unknown;
  onReleaseRow?: (index: number) => unknown;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
}

const RowMoves = createContext<ReturnType<typeof readerActions> | undefined>(undefined);

/** Lets a screen reader, which can't drag, move a row up and down: props of the part of the row that it reads. */
export const useRowMoves = () => {
  const moves = use(RowMoves);
  return moves && { ...moves, accessible: true };
};

/** Rows that are held and dragged into another order. */
export const SortableList = <Row,>(props: SortableListProps<Row>) => {
  const { data, order = [...data.keys()], keyExtractor, renderRow, onRowMove, style, contentContainerStyle } = props;
  const { sortingEnabled = true, scrollEnabled = true, activeScale = 1.05 } = props;
  const ownScrollRef = useAnimatedRef<Animated.ScrollView>();
  const [activeKey, setActiveKey] = useState<string>();
  const { t } = useTranslation();
  const movesOf = (at: number) => {
    const moveTo = (to: number) => () => {
      const others = order.filter((_, place) => place !== at);
      props.onChangeOrder?.([...others.slice(0, to), order[at]!, ...others.slice(to)]);
      announce(t('common:position', { current: to + 1, total: order.length }));
    };
    return readerActions([
      ...(at > 0 ? [{ label: t('common:moveUp'), onPress: moveTo(at - 1) }] : []),
      ...(at < order.length - 1 ? [{ label: t('common:moveDown'), onPress: moveTo(at + 1) }] : []),
    ]);
  };
  const keys = data.map((row, index) => String(keyExtractor?.(row) ?? index));
  const rows = order.flatMap((index, at) => {
    const [row, key] = [data[index], keys[index]];
    if (row === undefined) return [];
    return [
      <RowMoves key={key} value={sortingEnabled && props.onChangeOrder ? movesOf(at) : undefined}>
        {renderRow({ data: row, index, active: key === activeKey })}
      </RowMoves>,
    ];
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
            if (sorted) props.onChangeOrder?.(sorted.map((one) => keys.indexOf(one)));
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
