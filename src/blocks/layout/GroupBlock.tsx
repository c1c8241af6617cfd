/*
 * Draws the nested blocks in a frame, which gets room above and the parent's wrap style only if
 * the group has a colour or gradient whose edges would show.
 */
import { BlockFrame, isGradient } from '../frame/BlockFrame';
import { INSET } from '../frame/layout';
import { NestedBlocks } from '../frame/NestedBlocks';
import type { ContainerBlockProps } from '../renderer/types';

export function GroupBlock(props: ContainerBlockProps) {
  const { backgroundColor, gradient } = props.block.style ?? {};
  // Its children keep their room below themselves only.
  const onGround = Boolean(backgroundColor || isGradient(gradient)) && [{ paddingTop: INSET }, props.wrapStyle];
  return (
    <BlockFrame gradient={gradient} style={[{ backgroundColor }, onGround]}>
      <NestedBlocks of={props} isNested />
    </BlockFrame>
  );
}
