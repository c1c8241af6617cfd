/*
 * Draws a cover as layers in one clipped box: the picture, the tint over it, and the nested blocks
 * on top. The first two fill the box absolutely, so the nested blocks alone can stretch it beyond
 * its least height.
 */
import { StyleSheet, View } from 'react-native';
import type { BlockStyle } from '@/api/records';
import { AppImage } from '@/ui/images';
import { BlockFrame } from '../frame/BlockFrame';
import { alignOf, INSET, widthOf } from '../frame/layout';
import { NestedBlocks } from '../frame/NestedBlocks';
import type { ContainerBlockProps } from '../renderer/types';
import { overlayOf } from './ink';

/** Where the picture is held as it covers its box. A focal point counts from the left in every language. */
const heldAt = (focalPoint: BlockStyle['focalPoint']) => {
  // "50%" and "50" both give "50%". A missing point, a text without a leading number or a value
  // that isn't a text gives "0%".
  const percent = (value: unknown) => `${(typeof value === 'string' && Number.parseFloat(value)) || 0}%` as const;
  return { left: percent(focalPoint?.x), top: percent(focalPoint?.y) };
};

export function CoverBlock(props: ContainerBlockProps) {
  const { block, colors, viewWidth, wrapStyle } = props;
  const style = block.style ?? {};
  const uri: string | undefined = block.data?.url;
  // The gradient is split off because the frame takes it as a prop, while opacity and background
  // colour go into its style.
  const { gradient, ...overlay } = overlayOf(block, colors);
  // With much on it, it grows.
  const box = { width: widthOf(props, style.align), minHeight: Number(style.minHeight) || 500 };

  return (
    <View style={[{ paddingHorizontal: INSET }, wrapStyle]}>
      <View style={[styles.box, box, { alignSelf: alignOf(style.align) ?? 'center' }]}>
        <AppImage
          source={{ uri }}
          resizeMode="cover"
          contentPosition={heldAt(style.focalPoint)}
          style={StyleSheet.absoluteFill}
        />
        <BlockFrame gradient={gradient} style={[StyleSheet.absoluteFill, overlay]} />
        <View style={{ alignItems: alignOf(style.contentAlign) ?? 'center' }}>
          <NestedBlocks of={props} style={{ width: viewWidth }} />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { justifyContent: 'center', overflow: 'hidden' },
});
