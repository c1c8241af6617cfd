import { View, type ViewStyle } from 'react-native';
import { nestedBlocksOf } from '@/store/records/contentBlocks';
import type { ContainerBlockProps } from '../renderer/types';

interface Props {
  /** The props of the block that holds them. */
  of: ContainerBlockProps;
  /** Of the view around each. */
  style?: ViewStyle;
  /** The first one gets no margin above. */
  isNested?: boolean;
}

/** The blocks within a quote, a cover or a group, drawn as they would be on the page. */
export function NestedBlocks({ of: parent, style, isNested }: Props) {
  const { block, viewWidth, wrapStyle, plexarnWrapStyle, renderBlock } = parent;
  return nestedBlocksOf(block).map((child, at, { length }) => (
    <View key={child.generatedId} style={style}>
      {renderBlock(child, at, viewWidth, wrapStyle, plexarnWrapStyle, at === length - 1, block.style, isNested)}
    </View>
  ));
}
