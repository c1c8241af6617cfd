import { View } from 'react-native';
import type { BlockStyle } from '@/api/records';
import { nameOfAddress } from '@/lib/urls';
import { calculateBorderRadius, getSizeWithUnit } from '@/ui/blockStyles';
import { useImageSize } from '@/ui/images';
import { Caption } from '../frame/BlockHtml';
import { alignOf, INSET, textAlignOf, widthOf } from '../frame/layout';
import { LinkedBlockWrapper } from '../frame/LinkedBlockWrapper';
import type { BlockRenderProps } from '../renderer/types';
import { BlockPicture } from './BlockPicture';

/** The size that the author chose where it fits, else all the width there is. */
const sizeOf = (style: BlockStyle, available: number) => {
  const width = getSizeWithUnit(style.width, available);
  const height = getSizeWithUnit(style.height) ?? undefined;
  if (width && width <= available && style.alignSelf !== 'full') return { width, height };
  return { width: available, height: available * (width && height ? height / width : 1) };
};

/** The shape of a picture that has yet to load. */
const USUAL = { width: 16, height: 9 };

export function ImageBlock(props: BlockRenderProps) {
  const { block, parentStyle, wrapStyle, htmlHandleClicks } = props;
  const { src, alt, caption, linkSrc } = block.data ?? {};
  const style = block.style ?? {};
  const isFull = style.alignSelf === 'full';
  const available = widthOf(props, style.alignSelf);
  const size = sizeOf(style, available);
  // With a width alone the picture keeps its own proportions.
  const duotone = typeof style.color === 'object' ? style.color?.duotone : undefined;
  const natural = useImageSize(size.height ? undefined : src, !duotone) ?? USUAL;

  return (
    <View style={[!isFull && { paddingHorizontal: INSET }, wrapStyle]}>
      <LinkedBlockWrapper linkSrc={linkSrc} htmlHandleClicks={htmlHandleClicks}>
        <View style={{ alignItems: alignOf(parentStyle?.align || style.alignSelf) }}>
          <BlockPicture
            uri={src}
            // A link that shows nothing else is read by where it leads.
            label={alt || (linkSrc && !caption ? nameOfAddress(linkSrc) : undefined)}
            resizeMode="contain"
            duotone={duotone}
            style={{
              ...size,
              ...(!size.height && { aspectRatio: natural.width / natural.height }),
              // A column or a quote may have less room than it says.
              ...(isFull ? { alignSelf: 'center' } : { maxWidth: '100%' }),
              borderRadius: style.image_style === 'rounded' ? available / 2 : 0,
              ...calculateBorderRadius(style.border?.radius, { base: available }),
            }}
          />
          <Caption
            of={props}
            html={caption}
            style={{ marginVertical: 8, marginHorizontal: isFull ? INSET : 0 }}
            textStyle={{ textAlign: textAlignOf(style.alignSelf) ?? 'auto' }}
          />
        </View>
      </LinkedBlockWrapper>
    </View>
  );
}
