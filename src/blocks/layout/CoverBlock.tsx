import { StyleSheet, View } from 'react-native';
import type { BlockStyle } from '@/api/records';
import { AppImage } from '@/ui/images';
import { BlockFrame, isGradient } from '../frame/BlockFrame';
import { alignOf, INSET, widthOf } from '../frame/layout';
import { NestedBlocks } from '../frame/NestedBlocks';
import type { ContainerBlockProps } from '../renderer/types';

/** Where the picture is held as it covers its box. A focal point counts from the left in every language. */
const heldAt = (focalPoint: BlockStyle['focalPoint']) => {
  const percent = (value: unknown) => `${(typeof value === 'string' && Number.parseFloat(value)) || 0}%` as const;
  return { left: percent(focalPoint?.x), top: percent(focalPoint?.y) };
};

export function CoverBlock(props: ContainerBlockProps) {
  const { block, colors, viewWidth, wrapStyle } = props;
  const style = block.style ?? {};
  const uri: string | undefined = block.data?.url;
  const box = { width: widthOf(props, style.align), height: Number(style.minHeight) || 500 };
  const gradient = style.gradient || style.customGradient;
  const overlay = {
    // The editor leaves out the ratio that a new cover has.
    opacity: (style.dimRatio ?? (uri ? 50 : 100)) / 100,
    backgroundColor: isGradient(gradient) ? undefined : style.overlayColor || colors.blackColor,
  };

  return (
    <View style={[{ paddingHorizontal: INSET }, wrapStyle]}>
      <View style={[box, { alignSelf: alignOf(style.align) ?? 'center', overflow: 'hidden' }]}>
        <AppImage
          source={{ uri }}
          resizeMode="cover"
          contentPosition={heldAt(style.focalPoint)}
          style={StyleSheet.absoluteFill}
        />
        <BlockFrame gradient={gradient} style={[StyleSheet.absoluteFill, overlay]} />
        <View style={[styles.content, { alignItems: alignOf(style.contentAlign) ?? 'center' }]}>
          <NestedBlocks of={props} style={{ width: viewWidth }} />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { ...StyleSheet.absoluteFill, justifyContent: 'center' },
});
