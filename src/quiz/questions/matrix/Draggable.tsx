import { useRef, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import { useSharedValue, type SharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { isRtl } from '@/platform/layoutDirection';
import { MeasureView, type MeasureViewHandle, type MeasureViewProps } from './MeasureView';

/** What a floating copy needs of the part that is dragged. */
export interface DragSource {
  view: MeasureViewHandle;
  /** How far the finger has moved. */
  getPan: () => SharedValue<{ x: number; y: number }>;
}

export interface DragHandlers {
  onDragStart: (source: DragSource) => void;
  onDrag: (pageY: number) => void;
  /** The system may take the touch away, which is no drop. */
  onDragEnd: (isDropped: boolean) => void;
}

interface Props extends DragHandlers, Omit<MeasureViewProps, 'ref' | 'children'> {
  /** With it, only the part's grip, which ends there, starts a drag; the rest of it scrolls. */
  xDragLocation?: number;
  children: ReactNode;
}

/** Reports a drag. It stays in its place itself: a copy follows the finger, above everything that could clip it. */
export function Draggable({ onDragStart, onDrag, onDragEnd, xDragLocation, children, ...box }: Props) {
  const view = useRef<MeasureViewHandle>(null);
  const origin = useSharedValue({ x: 0, y: 0 });
  const pan = useSharedValue({ x: 0, y: 0 });
  const start = () => view.current && onDragStart({ view: view.current, getPan: () => pan });

  const gesture = usePanGesture({
    testID: box.testID,
    // Less than the card needs to start scrolling.
    minDistance: 2,
    onBegin: ({ absoluteX, absoluteY }) => {
      origin.set({ x: absoluteX, y: absoluteY });
      pan.set({ x: 0, y: 0 });
    },
    onActivate: () => scheduleOnRN(start),
    onUpdate: ({ absoluteX, absoluteY }) => {
      pan.set({ x: absoluteX - origin.get().x, y: absoluteY - origin.get().y });
      scheduleOnRN(onDrag, absoluteY);
    },
    onDeactivate: ({ canceled }) => scheduleOnRN(onDragEnd, !canceled),
  });

  const isByGrip = xDragLocation !== undefined;
  return (
    <MeasureView {...box} ref={view}>
      {isByGrip && children}
      <GestureDetector gesture={gesture}>
        <View
          collapsable={false}
          style={isByGrip && [styles.grip, { width: isRtl() ? 44 : Math.max(44, xDragLocation) }]}
        >
          {!isByGrip && children}
        </View>
      </GestureDetector>
    </MeasureView>
  );
}

const styles = StyleSheet.create({ grip: { position: 'absolute', top: 0, bottom: 0, insetInlineStart: 0 } });
