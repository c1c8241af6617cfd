import type { AnswerIndexes } from '../../answers/types';

export const cellOf = (placed: AnswerIndexes, value: number) =>
  Object.keys(placed).find((cell) => placed[cell] === value);

export const freeValue = (placed: AnswerIndexes, value: number): AnswerIndexes =>
  Object.fromEntries(Object.entries(placed).filter(([, lying]) => lying !== value));

/** What lay on the cell goes to where the value came from: another cell, or the tray. */
export function bindValue(placed: AnswerIndexes, cell: number, value: number): AnswerIndexes {
  const [from, displaced] = [cellOf(placed, value), placed[cell]];
  const swapped = from !== undefined && displaced !== undefined && { [from]: displaced };
  return { ...freeValue(placed, value), ...swapped, [cell]: value };
}

interface Span {
  pageY: number;
  height: number;
}

/** What a drop would do: bind to a cell, return to the tray, or neither. */
export interface Aim {
  preselectedCellIndex?: number;
  isStartPositionPreselected: boolean;
}

export function aimAt(y: number, cells: (Span | undefined)[], tray: Span | undefined): Aim {
  const cell = cells.findIndex((one) => one && y >= one.pageY && y < one.pageY + one.height);
  if (cell >= 0) return { preselectedCellIndex: cell, isStartPositionPreselected: false };
  return { isStartPositionPreselected: !!tray && y >= tray.pageY && y <= tray.pageY + tray.height };
}
