import type { ComponentProps } from 'react';
import { View } from 'react-native';
import type SortableRows from './SortableRows';

/**
 * For tests, since the library can't run on Reanimated's mock. A drag is `fireEvent(list, 'dragEnd', keys)`, with the
 * rows' keys in their new order, or without keys for a row that was only held.
 */
export default function FakeSortableRows(props: ComponentProps<typeof SortableRows>) {
  const { rows, isEnabled, onDragStart, onDragMove, onDragEnd } = props;
  return (
    <View testID="sortable-rows" {...(isEnabled && { onDragStart, onDragMove, onDragEnd })}>
      {rows}
    </View>
  );
}
