import type { JSX } from 'react';
import Sortable from 'react-native-sortables';

interface Props {
  rows: JSX.Element[];
  onDragStart: () => void;
  onDragEnd: (order: number[]) => void;
}

/** The part of `SortableList` that needs the large library, which loads when a list is first shown. */
export default function SortableRows({ rows, onDragStart, onDragEnd }: Props) {
  return (
    <Sortable.Grid
      columns={1}
      activeItemScale={1.02}
      overDrag="vertical"
      enableActiveItemSnap={false}
      data={rows.map((_, index) => index)}
      keyExtractor={String}
      renderItem={({ item: index }) => rows[index]!}
      onDragStart={onDragStart}
      onDragEnd={({ data: order }) => onDragEnd(order)}
    />
  );
}
