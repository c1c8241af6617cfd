/*
 * Draws a table block with its caption. Rows without any content are dropped first, and the
 * block's layout then picks one of two ways. A fixed layout goes straight to the grid with equal
 * columns. Otherwise the grid is drawn twice: once under a cover to report how wide its columns
 * are, and once more with those widths, which decide between stretching and scrolling.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { DEVICE_WIDTH } from '@/ui/theme';
import { FadingScrollView } from '@/ui/widgets/FadingScrollView';
import { Caption } from '../frame/BlockHtml';
import { INSET, itemsOf } from '../frame/layout';
import type { BlockRenderProps } from '../renderer/types';
import { TableGrid, type TableRow } from './TableGrid';

interface Props {
  of: BlockRenderProps;
  rows: TableRow[];
  width: number;
}

/** Measures its columns first: a wide table then scrolls, and a narrow one is stretched. */
function MeasuredTable({ of: props, rows, width }: Props) {
  const { bodyFrontBg, textIconColor } = props.colors;
  const [columnWidths, setColumnWidths] = useState<number[]>();
  const ready = columnWidths !== undefined;
  // Columns of 100, 120 and 80 add up to 300 and fit in 345, so the grid gets the whole width and
  // shares it out equally. Three of 200 make 600, so they keep their measured widths and scroll.
  const fits = ready && columnWidths.reduce((sum, column) => sum + column, 0) <= width;

  return (
    <>
      <FadingScrollView
        color={bodyFrontBg}
        disableGradient={fits}
        scrollViewProps={{ horizontal: true, bounces: false, contentContainerStyle: styles.scrolled }}
      >
        <TableGrid
          of={props}
          rows={rows}
          fixedWidth={fits ? width : undefined}
          columnWidths={columnWidths}
          onMeasured={ready ? undefined : setColumnWidths}
        />
      </FadingScrollView>
      {!ready && (
        <View pointerEvents="none" style={[styles.overlay, { backgroundColor: bodyFrontBg }]}>
          <ActivityIndicator color={textIconColor} />
        </View>
      )}
    </>
  );
}

export function TableBlock(props: BlockRenderProps) {
  const { block, viewWidth, wrapStyle } = props;
  // Filtered before measuring, so the grid's row numbers and its count of cells refer to the kept
  // rows only.
  const rows = itemsOf<TableRow>(block.data?.rows).filter((row) => itemsOf(row?.columns).some(({ render }) => render));
  const width = block.style?.align === 'full' ? DEVICE_WIDTH : viewWidth;
  // The caption goes too when no row is left.
  if (rows.length === 0) return null;

  return (
    <View style={wrapStyle}>
      <View style={[styles.table, { width }]}>
        {block.style?.hasFixedLayout ? (
          <TableGrid of={props} rows={rows} fixedWidth={width} />
        ) : (
          <MeasuredTable of={props} rows={rows} width={width} />
        )}
      </View>
      <Caption of={props} html={block.data?.caption} style={styles.caption} />
    </View>
  );
}

const styles = StyleSheet.create({
  table: { alignSelf: 'center', marginBottom: 8 },
  scrolled: { flexDirection: 'column' },
  overlay: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', opacity: 0.9 },
  caption: { marginHorizontal: INSET },
});
