import { useRef, type JSX } from 'react';
import type Animated from 'react-native-reanimated';
import type { AnimatedRef } from 'react-native-reanimated';
import Sortable from 'react-native-sortables';

interface Props {
  /** Each has a key. */
  rows: JSX.Element[];
  isEnabled: boolean;
  /** What the rows scroll in. */
  scrollRef?: AnimatedRef<Animated.ScrollView>;
  /** Scrolls that when a row is dragged to its edge. */
  autoScroll: boolean;
  activeScale: number;
  onDragMove?: (moveY: number) => void;
  onDragStart: (key: string) => void;
  /** `keys` only if the row took another place on its way, even if it was put back. */
  onDragEnd: (keys: string[] | undefined, draggedKey: string) => void;
}

const keyOf = ({ key }: JSX.Element) => String(key);

/** The part of `SortableList` that needs the large library, which loads when a list is first shown. */
export default function SortableRows(props: Props) {
  const { rows, isEnabled, scrollRef, autoScroll, activeScale, onDragStart, onDragMove, onDragEnd } = props;
  const hasMoved = useRef(false);
  return (
    <Sortable.Grid
      columns={1}
      activeItemScale={activeScale}
      dragActivationDelay={120}
      // Switched off, it would no longer keep the row under the finger while somebody else scrolls.
      autoScrollMaxVelocity={autoScroll ? 1000 : 0}
      overDrag="vertical"
      enableActiveItemSnap={false}
      sortEnabled={isEnabled}
      scrollableRef={scrollRef}
      data={rows}
      keyExtractor={keyOf}
      renderItem={({ item }) => item}
      onDragStart={({ key }) => {
        hasMoved.current = false;
        onDragStart(key);
      }}
      onOrderChange={() => {
        hasMoved.current = true;
      }}
      onDragMove={onDragMove && (({ touchData }) => onDragMove(touchData.absoluteY))}
      onDragEnd={({ data, key }) => onDragEnd(hasMoved.current ? data.map(keyOf) : undefined, key)}
    />
  );
}
