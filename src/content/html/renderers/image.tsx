import type { ImageResizeMode, ImageStyle } from 'react-native';
import { AppImage } from '@/ui/images';
import { isSvgUrl } from '@/ui/sharing/fileTypes';
import { AutoSizeImage } from '@/ui/widgets/AutoSizeImage';
import type { ElementProps, ElementRenderer } from '../types';
import { addressOf } from './address';

/** A picture runs nothing, so it may also be written into the HTML or lie among the downloads. */
export const pictureOf = (element: ElementProps) => {
  const { src } = element.tnode.attributes;
  return src && /^(data:image\/|file:)/.test(src) ? src : addressOf(element);
};

export const imgRenderer =
  (extraStyle?: ImageStyle, resizeMode: ImageResizeMode = 'contain', noVerticalMargin = false): ElementRenderer =>
  (element) => {
    const url = pictureOf(element);
    if (!url) return null;
    const { marginTop, marginBottom, ...style } = element.style as ImageStyle;
    const hasFixedHeight = extraStyle?.height !== undefined;
    // The width that its tag names belongs to another height.
    if (hasFixedHeight && style.width === Number(element.tnode.attributes.width)) delete style.width;
    return (
      <AutoSizeImage
        url={url}
        alt={element.tnode.attributes.alt}
        resizeMode={resizeMode}
        wrapperStyle={noVerticalMargin ? { marginTop: 0, marginBottom: 0 } : { marginTop, marginBottom }}
        // A given height holds, whatever the picture's proportions.
        style={[style, extraStyle, hasFixedHeight && { aspectRatio: undefined }]}
      />
    );
  };

/** Draws vector pictures, too. */
export const imgRendererSvg: typeof imgRenderer = (extraStyle, ...look) => {
  const raster = imgRenderer(extraStyle, ...look);
  return (element) => {
    const uri = addressOf(element);
    const { alt, 'aria-label': label, ...attributes } = element.tnode.attributes;
    const width = Number(attributes.width);
    const height = Number(attributes.height);
    const size = { ...(width > 0 && { width }), ...(height > 0 && { height }) };
    const style = { maxWidth: '100%', ...(element.style as ImageStyle), ...extraStyle, ...size } as const;
    // One whose height isn't given gets it from its shape, as a photo does.
    if (!uri || !isSvgUrl(uri) || style.height === undefined) return raster(element);
    return <AppImage source={{ uri }} alt={alt} aria-label={label} resizeMode="contain" style={style} />;
  };
};
