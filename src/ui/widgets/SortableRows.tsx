import type { JSX } from 'react';
import type Animated from 'react-native-reanimated';
import type { AnimatedRef } from 'react-native-reanimated';
import Sortable from 'react-native-sortables';

interface Props {
  /** Each has a key. */
  rows: JSX.Element[];
  isEnabled: boolean;
  /** Scrolled when a row is dragged to its edge. */
  scrollRef: AnimatedRef<Animated.ScrollView>;
  onDragStart: (key: string) => void;
  onDragEnd: (keys: string[]) => void;
}

const keyOf = ({ key }: JSX.Element) => String(key);

/** The part of `SortableList` that needs the large library, which loads when a list is first shown. */
export default function SortableRows({ rows, isEnabled, scrollRef, onDragStart, onDragEnd }: Props) {
  return (
    <Sortable.Grid
      columns={1}
      activeItemScale={1.05}
      overDrag="vertical"
      enableActiveItemSnap={false}
      sortEnabled={isEnabled}
      scrollableRef={scrollRef}
      data={rows}
      keyExtractor={keyOf}
      renderItem={({ item }) => item}
      onDragStart={({ key }) => onDragStart(key)}
      onDragEnd={({ data }) => onDragEnd(data.map(keyOf))}
    />
  );
}
