/*
 * Turns the gestures on draggable values into placements on a matrix board. `lift` measures the
 * board, its tray and its cells and lets the value float, `move` records the finger and updates
 * the aim, and `drop` ends both and reports the cell or the tray. The `fingers` map decides
 * whether a value is held, since it changes at once while React state waits for a render.
 * `handlersOf` wraps the three steps for the gesture code.
 */
import { useRef, useState } from 'react';
import type { LayoutRectangle } from 'react-native';
import { useAnimatedReaction, type SharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { getExternalCodeSetup } from '@/hooks';
import { isEqual } from '@/lib/equality';
import type { QuestionProps } from '../types';
import type { Option } from '../viewModel';
import type { DragHandlers, DragSource } from './Draggable';
import type { MeasureViewHandle } from './MeasureView';
import { aimAt, type Aim } from './placing';

export interface MatrixDragProps extends Pick<
  QuestionProps,
  'onDragStart' | 'onDragging' | 'onDragEnd' | 'scrollOffset'
> {
  options: Option[];
  onItemSelected: (cell: number, value: number) => void;
  backToStartPosition: (value: number) => void;
  hookApi: 'quizAnswersApi';
}

/** A value in the air. */
export interface Floating {
  value: number;
  /** Where it lay, from the middle of the board's top edge, which is the same point in both writing directions. */
  frame: LayoutRectangle;
  pan: SharedValue<{ x: number; y: number }>;
  /** The card's scroll offset when it was lifted. */
  liftedAt: number;
}

const noAim: Aim = { isStartPositionPreselected: false };

/** Runs the drags of a board. Everything is measured when a drag starts; from then on only the card's scrolling moves it. */
export function useMatrixDrag(props: MatrixDragProps) {
  const { options, scrollOffset, hookApi } = props;
  const board = useRef<MeasureViewHandle>(null);
  const tray = useRef<MeasureViewHandle>(null);
  const cells = useRef<(MeasureViewHandle | null)[]>([]);
  const measuredAt = useRef(0);
  /** For each value that is held, the finger's last y. */
  const fingers = useRef(new Map<number, number | undefined>());
  const [floating, setFloating] = useState<Floating[]>([]);
  const [aim, setAim] = useState(noAim);

  const scrolled = () => scrollOffset?.get() ?? 0;
  function aimOf(y = 0) {
    // A value that was lifted but not moved has no y yet, and the default of 0 ends here too.
    if (y <= 0) return noAim;
    const spans = cells.current.map((cell) => cell?.getLastMeasureResult());
    // The spans belong to the scroll offset at the lift, so the finger is shifted by what was
    // scrolled since. Lifted at offset 100 and now at 160, a finger at y 300 is compared as 360.
    return aimAt(y + scrolled() - measuredAt.current, spans, tray.current?.getLastMeasureResult());
  }
  function showAim() {
    // Setting a key again keeps its place in a `Map`, so with several held values this is the one
    // lifted last, not the one moved last.
    const next = aimOf([...fingers.current.values()].pop());
    // The finger moves far more often than its target changes, so equal aims cause no render.
    if (!isEqual(next, aim)) setAim(next);
  }
  const isDragging = floating.length > 0;
  useAnimatedReaction(
    () => (isDragging ? scrollOffset?.get() : undefined),
    (offset) => {
      // The reaction runs on the UI thread, while `showAim` needs refs and state of the React
      // Native thread. It covers a finger that rests while the card scrolls, when no `move` comes.
      if (offset !== undefined) scheduleOnRN(showAim);
    },
  );

  async function lift(value: number, { view, getPan }: DragSource) {
    // Has to happen before the wait below, so that a drop in the meantime can be noticed.
    fingers.current.set(value, undefined);
    props.onDragStart?.();
    const liftedAt = (measuredAt.current = scrolled());
    const views = [view, board.current, tray.current, ...cells.current];
    await Promise.all(views.map(async (one) => one?.forceMeasuresLayout()));
    const [place, around] = [view.getLastMeasureLayoutResult(), board.current?.getLastMeasureResult()];
    // Measuring takes time. If the value was dropped meanwhile, floating it now would leave it in
    // the air with no drop to come.
    if (!place || !around || !fingers.current.has(value)) return;
    // The distance between the two middles: a value 100 wide at x 20 on a board 300 wide gets 20 +
    // (100 - 300) / 2 = -80.
    const frame = { ...place, x: place.x + (place.width - around.width) / 2 };
    setFloating((others) => [
      { value, frame, pan: getPan(), liftedAt },
      ...others.filter((one) => one.value !== value),
    ]);
  }

  function move(value: number, y: number) {
    if (!fingers.current.has(value)) return;
    fingers.current.set(value, y);
    props.onDragging?.(y);
    showAim();
  }

  function drop(value: number, isDropped: boolean) {
    // The aim is worked out first, because it needs the y that the next line deletes. A cancelled
    // drag aims at nothing.
    const { preselectedCellIndex, isStartPositionPreselected } = isDropped ? aimOf(fingers.current.get(value)) : noAim;
    // `delete` gives false for a value that isn't held, so a second end of the same drag reports
    // nothing.
    if (!fingers.current.delete(value)) return;
    props.onDragEnd?.();
    setAim(noAim);
    setFloating((all) => all.filter((one) => one.value !== value));
    if (preselectedCellIndex !== undefined) props.onItemSelected(preselectedCellIndex, value);
    else if (isStartPositionPreselected) props.backToStartPosition(value);
  }

  /** Custom code may take over each step, and goes on with the function that it is given. */
  function handlersOf(index: number): DragHandlers {
    const slots = getExternalCodeSetup()[hookApi];
    const about = { index, item: options[index] };
    return {
      onDragStart(source) {
        const dragStart = () => void lift(index, source);
        (slots.matrixItemOnDragStartCallback ?? dragStart)({ dragStart, ...about });
      },
      onDrag(y) {
        const dragging = () => move(index, y);
        (slots.matrixItemOnDraggingCallback ?? dragging)({ dragging, ...about });
      },
      onDragEnd(isDropped) {
        const dragEnd = () => drop(index, isDropped);
        (slots.matrixItemOnDragEndCallback ?? dragEnd)({ dragEnd, ...about });
      },
    };
  }

  // React passes null when a cell unmounts. The entry stays in the array, so the other cells keep
  // their indexes, and measuring skips it.
  const keepCell = (index: number) => (view: MeasureViewHandle | null) => {
    cells.current[index] = view;
  };
  return { board, tray, keepCell, floating, isDragging, handlersOf, ...aim };
}
