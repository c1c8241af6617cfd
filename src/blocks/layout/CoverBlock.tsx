import { StyleSheet, View } from 'react-native';
import type { BlockStyle } from '@/api/records';
import type { ImageSize } from '@/platform/images';
import { leftToRight } from '@/platform/layoutDirection';
import { AppImage, useImageSize } from '@/ui/images';
import { BlockFrame, isGradient } from '../frame/BlockFrame';
import { alignOf, INSET, widthOf } from '../frame/layout';
import { NestedBlocks } from '../frame/NestedBlocks';
import type { ContainerBlockProps } from '../renderer/types';

const shareOf = (percent: unknown) => (typeof percent === 'string' && Number.parseFloat(percent) / 100) || 0;

/** The picture just large enough to cover the box, and shifted so that its focal point stays in view. */
export function coveringPicture(natural: ImageSize | undefined, box: ImageSize, focalPoint: BlockStyle['focalPoint']) {
  if (!natural) return box;
  const scale = Math.max(box.width / natural.width, box.height / natural.height);
  const [width, height] = [natural.width * scale, natural.height * scale];
  return {
    width,
    height,
    marginLeft: shareOf(focalPoint?.x) * (box.width - width),
    marginTop: shareOf(focalPoint?.y) * (box.height - height),
  };
}

export function CoverBlock(props: ContainerBlockProps) {
  const { block, colors, viewWidth, wrapStyle } = props;
  const style = block.style ?? {};
  const uri: string | undefined = block.data?.url;
  const box = { width: widthOf(props, style.align), height: Number(style.minHeight) || 500 };
  const picture = coveringPicture(useImageSize(uri), box, style.focalPoint);
  const gradient = style.gradient || style.customGradient;
  const overlay = {
    // The editor leaves out the ratio that a new cover has.
    opacity: (style.dimRatio ?? (uri ? 50 : 100)) / 100,
    backgroundColor: isGradient(gradient) ? undefined : style.overlayColor || colors.blackColor,
  };

  return (
    <View style={[{ paddingHorizontal: INSET }, wrapStyle]}>
      <View style={[box, { alignSelf: alignOf(style.align) ?? 'center', overflow: 'hidden' }]}>
        <View style={[StyleSheet.absoluteFill, styles.behind]}>
          <AppImage source={{ uri }} resizeMode="cover" style={picture} />
        </View>
        <BlockFrame gradient={gradient} style={[StyleSheet.absoluteFill, overlay]} />
        <View style={[styles.content, { alignItems: alignOf(style.contentAlign) ?? 'center' }]}>
          <NestedBlocks of={props} style={{ width: viewWidth }} />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // A focal point counts from the left in every language.
  behind: leftToRight,
  content: { ...StyleSheet.absoluteFill, justifyContent: 'center' },
});
