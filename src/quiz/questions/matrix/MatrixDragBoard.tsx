/*
 * Draws a matrix question as cells with a tray of unplaced values below, and lets values be
 * dragged between them. Where a value appears follows from answerIndexes alone: in its cell if it
 * has one, else in the tray. The drag itself is run by useMatrixDrag, which gets the refs of
 * board, tray and cells and says which values are floating. Such a value stays mounted in its
 * place, hidden, while a copy of it is drawn above everything else on the board.
 */
import { useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View, type AccessibilityProps, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, type SharedValue } from 'react-native-reanimated';
import { DelayedLoader } from '@/ui/loaders';
import type { AnswerIndexes } from '../../answers/types';
import type { QuestionProps } from '../types';
import type { Option } from '../viewModel';
import { Draggable } from './Draggable';
import { MeasureView } from './MeasureView';
import { cellOf } from './placing';
import { useMatrixDrag, type Floating, type MatrixDragProps } from './useMatrixDrag';

export interface OptionInputs {
  option: Option;
  optionIndex: number;
  /** It is the copy that follows the finger. */
  isDragging: boolean;
  /** Told where the value's grip ends. */
  xLocationCallback?: (x: number) => void;
}

interface Props
  extends MatrixDragProps, Pick<QuestionProps, 'renderFooter' | 'autoScrollBufferDistanceBasedOnFreeOptions'> {
  /** Nothing can be dragged any more. */
  isLocked: boolean;
  cells: Option[];
  /**
   * Read by the cell's index, it gives the value placed there, which is itself an index into
   * options.
   */
  answerIndexes: AnswerIndexes;
  rowStyle: ViewStyle;
  /** What a screen reader gets to know of a value, and can do with it in place of a drag. */
  readerPropsOf: (value: number) => AccessibilityProps;
  renderCellTitle: (inputs: { cell: Option; index: number; backgroundColor: string }) => ReactNode;
  renderFreeOption: (inputs: OptionInputs) => ReactNode;
  renderBoundOption: (inputs: OptionInputs) => ReactNode;
  /** What is left where a dragged value was. */
  renderOptionBackground: () => ReactNode;
}

/**
 * The overlay moves along when the card scrolls, so the distance scrolled since the lift is added
 * to keep the copy under the finger. With a frame at y 300, a pan of 40, and a scroll offset that
 * went from 100 to 160, the copy is moved to 300 + 40 + 160 - 100 = 400.
 */
function FloatingCopy(props: Floating & { scrollOffset?: SharedValue<number>; children: ReactNode }) {
  const { frame, pan, liftedAt, scrollOffset, children } = props;
  const follows = useAnimatedStyle(() => ({
    transform: [
      { translateX: frame.x + pan.get().x },
      { translateY: frame.y + pan.get().y + (scrollOffset?.get() ?? 0) - liftedAt },
    ],
  }));
  // A point wider, or rounding would wrap its last word.
  const size = { width: Math.ceil(frame.width) + 1, height: frame.height };
  return (
    <View style={styles.overlay}>
      <Animated.View testID="floating-value" style={[size, follows]}>
        {children}
      </Animated.View>
    </View>
  );
}

/**
 * Both the tray's height and the measure of whether its values overflow it, so the two can't drift
 * apart.
 */
const TRAY_HEIGHT = 150;
const CELL_COLOR = '#ffffff';

/** Cells, and under them a tray of the values that are still to be dragged onto them. */
export function MatrixDragBoard(props: Props) {
  const { cells, options, answerIndexes, rowStyle, renderFreeOption, renderBoundOption } = props;
  const { board, tray, keepCell, floating, isDragging, handlersOf, preselectedCellIndex } = useMatrixDrag(props);
  // One grip end serves all values in the tray: each reports its own, and the last report counts.
  const [xDragLocationForFreeOption, setGripEnd] = useState(0);
  const [trayScrolls, setTrayScrolls] = useState(false);
  // Put on the cells and the tray rather than on the board, so the footer between them can still
  // be pressed.
  const lock = props.isLocked && styles.locked;
  const isBound = (value: number) => cellOf(answerIndexes, value) !== undefined;
  // With three options, and values 2 and 0 in cells, only value 1 is left for the tray. The values
  // keep the order of options.
  const freeValues = [...options.keys()].filter((value) => !isBound(value));
  // A list, as more than one copy may be floating at once. It is split below by where each value
  // has its place.
  const lifted = floating.map(({ value }) => value);
  const draggingBoundOptionsIndexes = lifted.filter(isBound);
  const draggingOptionsIndexes = lifted.filter((value) => !isBound(value));

  // Used for a value in its place and for its floating copy alike, so both look as their current
  // place demands. An index without an option draws nothing.
  const draw = (optionIndex: number, inputs: Omit<OptionInputs, 'option' | 'optionIndex'>) => {
    const option = options[optionIndex];
    return option && (isBound(optionIndex) ? renderBoundOption : renderFreeOption)({ option, optionIndex, ...inputs });
  };

  // The lifted value is made transparent instead of being removed: it keeps its size, so nothing
  // around it shifts, and its Draggable stays mounted, as the running gesture needs. Only a free
  // value in an overflowing tray gets a grip; elsewhere the whole value starts a drag, since there
  // is no scrolling of the tray to leave room for.
  const renderValue = (value: number, dragging: number[]) => {
    const isLifted = dragging.includes(value);
    return (
      <Draggable
        key={value}
        testID={`matrix-value-${value}`}
        {...handlersOf(value)}
        {...props.readerPropsOf(value)}
        getMeasureComponentNode={() => board.current?.getNode()}
        xDragLocation={trayScrolls && !isBound(value) ? xDragLocationForFreeOption : undefined}
        style={styles.value}
      >
        <View style={isLifted && styles.hidden}>
          {draw(value, { isDragging: false, xLocationCallback: isBound(value) ? undefined : setGripEnd })}
        </View>
        {isLifted && <View style={styles.cover}>{props.renderOptionBackground()}</View>}
      </Draggable>
    );
  };

  const renderCell = (cell: Option, index: number) => {
    // Value 0 is a real option, so an empty cell is told by undefined and not by a falsy value.
    const value = answerIndexes[index];
    return (
      <MeasureView
        key={index}
        ref={keepCell(index)}
        testID={`matrix-cell-${index}`}
        style={[styles.cell, rowStyle, index === preselectedCellIndex && styles.raised, lock]}
      >
        <View style={styles.title}>
          <DelayedLoader loaderDelay={1000} showLoader renderChildrenDirectly>
            {props.renderCellTitle({ cell, index, backgroundColor: CELL_COLOR })}
          </DelayedLoader>
        </View>
        <View style={styles.place}>
          {value === undefined ? <View style={styles.gap} /> : renderValue(value, draggingBoundOptionsIndexes)}
        </View>
      </MeasureView>
    );
  };

  // The copies come last and have a higher zIndex than the raised cell, so they pass over cells,
  // footer and tray. They are outside the tray because it clips what leaves it.
  return (
    <MeasureView ref={board}>
      {cells.map(renderCell)}
      {props.renderFooter?.()}
      <MeasureView ref={tray} testID="matrix-tray" style={[styles.tray, lock]}>
        <ScrollView
          nestedScrollEnabled
          persistentScrollbar
          scrollEnabled={!isDragging}
          contentContainerStyle={styles.values}
          onContentSizeChange={(_, height) => {
            // One point of tolerance, so content of up to 151 in a tray of 150 doesn't switch the
            // values to their grips.
            setTrayScrolls(height > TRAY_HEIGHT + 1);
            // The second number is how many values are placed: of 5 options with 2 still free, 3.
            // It is told when the height of the tray's content changes, as when a value leaves and
            // a row disappears.
            props.autoScrollBufferDistanceBasedOnFreeOptions?.(
              height,
              options.length - freeValues.length,
              options.length,
            );
          }}
        >
          {freeValues.map((value) => renderValue(value, draggingOptionsIndexes))}
        </ScrollView>
      </MeasureView>
      {floating.map((one) => (
        <FloatingCopy key={one.value} {...one} scrollOffset={props.scrollOffset}>
          {draw(one.value, { isDragging: true })}
        </FloatingCopy>
      ))}
    </MeasureView>
  );
}

const styles = StyleSheet.create({
  cell: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 54,
    marginBottom: 8,
    borderRadius: 10,
    backgroundColor: CELL_COLOR,
  },
  locked: { pointerEvents: 'none' },
  raised: { zIndex: 1, boxShadow: '0 1px 14px rgba(0,0,0,0.14)' },
  title: { width: '50%', alignItems: 'flex-start', paddingEnd: 8 },
  place: { width: '50%', alignItems: 'flex-end', paddingVertical: 7 },
  tray: { height: TRAY_HEIGHT, marginTop: 17, borderRadius: 10, backgroundColor: '#EDEEF2', overflow: 'hidden' },
  values: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    padding: 7,
  },
  gap: { width: 96, height: 40, borderRadius: 20, backgroundColor: '#EDEEF2' },
  value: { maxWidth: '100%' },
  hidden: { opacity: 0 },
  cover: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  overlay: { position: 'absolute', inset: 0, zIndex: 2, alignItems: 'center', pointerEvents: 'none' },
});
