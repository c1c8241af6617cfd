/*
 * Draws a question whose values are put onto cells, and turns every placement into a new
 * `answerIndexes`, a map from the index of a cell to the index of the value on it. Drags on the
 * board and the actions of a screen reader both end in `place`, which hands the current map to
 * `bindValue` or `freeValue` and stores what comes back. `MatrixDragBoard` gets the map to draw,
 * and small render functions for titles, values and placeholders.
 */
import { useTranslation } from '@/i18n';
import { plainTitle } from '@/lib/text';
import { announce } from '@/platform/screenReader';
import { readerActions } from '@/ui/react/readerActions';
import type { AnswerIndexes } from '../../answers/types';
import { rowStyle } from '../choiceLook';
import type { QuestionProps } from '../types';
import { isLocked, useAnswer } from '../useAnswer';
import { MatrixDragBoard } from './MatrixDragBoard';
import { MatrixCellTitle, MatrixPlaceholder, MatrixValue } from './MatrixValue';
import { bindValue, cellOf, freeValue } from './placing';

/** Values that are dragged onto the cells where they belong. */
export function MatrixSortQuestion(props: QuestionProps) {
  const { object, onDragStart, onDragging, onDragEnd, scrollOffset, autoScrollBufferDistanceBasedOnFreeOptions } =
    props;
  const [{ answerIndexes = {} }, changeAnswer] = useAnswer(props);
  // The change works on the answer that `changeAnswer` passes in, not on the `answerIndexes` of
  // this render, so two placements in a row build on each other. An answer without a map counts as
  // an empty one.
  const place = (change: (placed: AnswerIndexes) => AnswerIndexes) =>
    changeAnswer((now) => ({ answerIndexes: change(now.answerIndexes ?? {}) }));

  const { t } = useTranslation();
  // The number tells cells apart whose titles are equal, or pictures.
  const cellLabels = object.options.map(({ title }, cell) => `${cell + 1}. ${plainTitle(title)}`);
  // Gives a value its label and one action per cell, plus the way back while it lies on a cell. In
  // a locked question the spread of `false` adds nothing, so the label stays and the actions are
  // gone.
  const readerPropsOf = (value: number) => {
    const name = plainTitle(object.matrixValues[value]?.title);
    const cells = cellLabels.map((label, cell) => {
      const choose = () => {
        place((placed) => bindValue(placed, cell, value));
        announce(`${name}: ${label}`);
      };
      return { label, onPress: choose };
    });
    // `freeValue` drops the value's cell from the map, and a value that no cell holds lies in the
    // tray.
    const back = { label: t('common:reset'), onPress: () => place((placed) => freeValue(placed, value)) };
    const isPlaced = cellOf(answerIndexes, value) !== undefined;
    return {
      accessible: true,
      accessibilityLabel: name || undefined,
      ...(!isLocked(props) && readerActions(isPlaced ? [...cells, back] : cells)),
    };
  };
  return (
    <MatrixDragBoard
      cells={object.options}
      options={object.matrixValues}
      answerIndexes={answerIndexes}
      onItemSelected={(cell, value) => place((placed) => bindValue(placed, cell, value))}
      backToStartPosition={(value) =>
        cellOf(answerIndexes, value) !== undefined && place((placed) => freeValue(placed, value))
      }
      isLocked={isLocked(props)}
      renderFooter={props.renderFooter}
      readerPropsOf={readerPropsOf}
      rowStyle={rowStyle}
      renderCellTitle={({ cell, backgroundColor }) => (
        <MatrixCellTitle title={cell.title} backgroundColor={backgroundColor} />
      )}
      renderFreeOption={(inputs) => <MatrixValue {...inputs} />}
      renderBoundOption={(inputs) => <MatrixValue {...inputs} bound />}
      renderOptionBackground={() => <MatrixPlaceholder />}
      hookApi="quizAnswersApi"
      {...{ onDragStart, onDragging, onDragEnd, scrollOffset, autoScrollBufferDistanceBasedOnFreeOptions }}
    />
  );
}
