import { Image, type ImageContentFit, type ImageContentPosition } from 'expo-image';
import type { ComponentType } from 'react';
import type { ImageProps, ImageResizeMode } from 'react-native';
import type { ImageSize } from '../images';

interface CachedImageProps extends Omit<ImageProps, 'onLoad' | 'onError'> {
  /** While it stays the same the last picture is shown until the next is there. */
  recyclingKey?: string;
  /** What stays in view of a picture that is larger than its place; its middle unless said. */
  contentPosition?: ImageContentPosition;
  onLoad?: (drawn: ImageSize) => void;
  onError?: () => void;
}

const fits: Record<ImageResizeMode, ImageContentFit> = {
  center: 'scale-down',
  contain: 'contain',
  cover: 'cover',
  none: 'none',
  repeat: 'cover',
  stretch: 'fill',
};

// The library takes React Native's props, though its types describe the sources and events in its own way.
const LibraryImage = Image as ComponentType<any>;

/** An image as React Native's own, which keeps on the phone what it has loaded. */
export const CachedImage = ({ resizeMode, fadeDuration, onLoad, ...props }: CachedImageProps) => (
  <LibraryImage
    {...props}
    contentFit={resizeMode && fits[resizeMode]}
    transition={fadeDuration}
    onLoad={({ source }: { source: ImageSize }) => onLoad?.(source)}
  />
);
