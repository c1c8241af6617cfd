import { View, type ViewStyle } from 'react-native';
import type { AppPageBlock } from '@/api/records';
import type { ContainerBlockProps } from '../renderer/types';
import { itemsOf } from './layout';

interface Props {
  /** The props of the block that holds them. */
  of: ContainerBlockProps;
  blocks?: AppPageBlock[];
  /** Of the view around each. */
  style?: ViewStyle;
  /** The first one gets no margin above. */
  isNested?: boolean;
}

/** The blocks within a quote, a cover or a group, drawn as they would be on the page. */
export function NestedBlocks({ of: parent, blocks, style, isNested }: Props) {
  const { block, viewWidth, wrapStyle, plexarnWrapStyle, renderBlock } = parent;
  return itemsOf(blocks).map((child, at, { length }) => (
    <View key={child.generatedId ?? `${block.generatedId}${at}`} style={style}>
      {renderBlock(child, at, viewWidth, wrapStyle, plexarnWrapStyle, at === length - 1, block.style, isNested)}
    </View>
  ));
}
