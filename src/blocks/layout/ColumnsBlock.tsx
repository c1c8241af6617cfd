import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import { innerListsOf } from '@/store/records/contentBlocks';
import { isTabletOrIPad } from '@/ui/device';
import { BlockFrame } from '../frame/BlockFrame';
import { INSET } from '../frame/layout';
import type { ContainerBlockProps } from '../renderer/types';

type Props = Pick<ContainerBlockProps, 'block' | 'viewWidth' | 'renderBlock'> & { position: number };

const inColumn = { paddingHorizontal: INSET };

/** Stacked on a phone, side by side on a tablet. */
export function ColumnsBlock({ block, position, viewWidth, renderBlock }: Props) {
  const { style } = block;
  const columns = innerListsOf(block);
  const isRow = isTabletOrIPad();
  // Each column has a share of the whole row, and keeps both its sides free.
  const width = isRow ? (viewWidth + 2 * INSET) / columns.length - 2 * INSET : viewWidth;
  const backgroundColor = style?.backgroundColor || style?.parent_style?.backgroundColor;

  return (
    <BlockFrame
      gradient={style?.gradient || style?.parent_style?.gradient}
      style={[{ backgroundColor }, isRow && styles.row]}
    >
      {columns.map((blocks, column) => (
        <View key={`column-item-${column}`} style={[position > 0 && styles.spaced, isRow && styles.share]}>
          {blocks.map((child) => (
            <Fragment key={child.generatedId}>{renderBlock(child, position, width, inColumn)}</Fragment>
          ))}
        </View>
      ))}
    </BlockFrame>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  share: { flex: 1 },
  // Blocks in a column have margins only at the top of a page.
  spaced: { gap: INSET, paddingBottom: INSET },
});
