/*
 * Lays out rows of cells, each cell drawn as a paragraph block. With a fixed width the columns are
 * equal; otherwise they follow the given widths, or their texts when there are none. When a
 * callback is passed, every cell reports its layout into a shared ref, and the callback gets the
 * column widths once the last cell has reported.
 */
import { useRef } from 'react';
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';
import type { AppPageBlock, BlockStyle } from '@/api/records';
import { withoutEmpty } from '@/ui/blockStyles';
import { DEVICE_WIDTH, FontWeights } from '@/ui/theme';
import { BlockFrame } from '../frame/BlockFrame';
import { itemsOf, textColorOf } from '../frame/layout';
import { inInk, inkOnGround } from '../layout/ink';
import type { BlockRenderProps } from '../renderer/types';
import { ParagraphBlock } from '../text/ParagraphBlock';

export interface TableRow {
  style?: { 'background-color'?: string; is_head?: boolean };
  /** Each cell is a paragraph. */
  columns?: AppPageBlock[];
}

interface Props {
  of: BlockRenderProps;
  rows: TableRow[];
  /** Equal columns share this width. Without it, they are as wide as `columnWidths` says or as their texts. */
  fixedWidth?: number;
  /**
   * Indexed by column, and ignored where `fixedWidth` is set.
   */
  columnWidths?: number[];
  /** Gets the width of each column's widest cell, once all are laid out. */
  onMeasured?: (widths: number[]) => void;
}

/**
 * Limits a text only while the grid measures. On a screen 400 wide a long text is laid out at up
 * to 320, and its column is then cut to 280, where the text wraps in the next pass.
 */
const WIDEST_TEXT = 0.8 * DEVICE_WIDTH;
const WIDEST_COLUMN = 0.7 * DEVICE_WIDTH;

/** Unlike in other blocks, the parent's style wins. */
const cellTextOf = (style?: BlockStyle): BlockStyle => {
  const { color, textTransform, fontSize, fontWeight, letterSpacing, textDecoration } = {
    ...style,
    ...style?.parent_style,
  };
  return withoutEmpty({ color, textTransform, fontSize, fontWeight, letterSpacing, textDecoration });
};

/**
 * The ref comes before the early return because hooks must run in the same order in both passes,
 * with the callback and without it.
 */
function useMeasuring({ rows, onMeasured }: Props) {
  // A ref and not a state, so that a report from one cell doesn't draw the grid again. As a set of
  // "row column" keys, `cells` counts a cell once even if it is laid out twice.
  const found = useRef({ cells: new Set<string>(), widths: [] as number[] });
  if (!onMeasured) return undefined;
  // Rows may differ in length: one of three cells and one of two make five reports to wait for.
  const count = rows.reduce((sum, row) => sum + itemsOf(row.columns).length, 0);

  return (row: number, column: number) =>
    ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
      // A screen that is covered has no size in the browser.
      if (!layout.width) return;
      const { cells, widths } = found.current;
      // With a point to spare, since a text wraps at the least shortfall.
      widths[column] = Math.min(Math.max(widths[column] ?? 0, Math.ceil(layout.width) + 1), WIDEST_COLUMN);
      // The callback gets a copy, since later layouts still write into the ref's own array.
      if (cells.add(`${row} ${column}`).size === count) onMeasured([...widths]);
    };
}

export function TableGrid(grid: Props) {
  const { of: props, rows, fixedWidth, columnWidths } = grid;
  const { style } = props.block;
  const measure = useMeasuring(grid);
  const text = cellTextOf(style);
  // A table that names no layout has borders as well.
  const hasBorders = !style?.layout || style.layout === 'regular';
  const borderColor = textColorOf(text) ?? props.colors.blackColor;

  const renderRow = (row: TableRow, at: number) => {
    const cells = itemsOf(row.columns);
    const ground = row.style?.['background-color'];
    const theme = ground ? inInk(props, inkOnGround(ground, props.colors)) : undefined;
    // Spread last into the cell's style below, so a head row is bold whatever its cells say.
    const ofRow = withoutEmpty({
      fontWeight: row.style?.is_head ? FontWeights.bold : undefined,
      maxWidth: measure && WIDEST_TEXT,
    });
    // Every cell draws its end and bottom lines; the first column adds the start line and the
    // first row the top one, so neighbours share a single line. A fixed row gives up a point per
    // cell: 345 with three cells leaves 342, or 114 for each.
    return (
      <View
        key={`row-${at}`}
        style={[
          styles.row,
          { backgroundColor: ground, width: fixedWidth && fixedWidth - cells.length },
          hasBorders && at === 0 && { borderTopWidth: 1, borderColor },
        ]}
      >
        {cells.map((cell, column) => (
          <View
            key={`col-${column}`}
            onLayout={measure?.(at, column)}
            style={[
              styles.cell,
              fixedWidth ? styles.share : { width: columnWidths?.[column] },
              hasBorders && [styles.borders, { borderColor, borderStartWidth: column === 0 ? 1 : 0 }],
            ]}
          >
            <ParagraphBlock
              {...props}
              {...theme}
              block={{ ...cell, style: { ...text, ...cell.style, ...ofRow } }}
              wrapStyle={styles.text}
            />
          </View>
        ))}
      </View>
    );
  };
  return <BlockFrame gradient={style?.gradient}>{rows.map(renderRow)}</BlockFrame>;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  cell: { justifyContent: 'center', overflow: 'hidden' },
  share: { flex: 1 },
  borders: { borderEndWidth: 1, borderBottomWidth: 1 },
  text: { marginVertical: 10 },
});
