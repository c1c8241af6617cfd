import { Image } from 'expo-image';
import type { ComponentType } from 'react';
import type { ImageProps } from 'react-native';

interface CachedImageProps extends Omit<ImageProps, 'onLoad' | 'onError'> {
  /** While it stays the same the last picture is shown until the next is there. */
  recyclingKey?: string;
  onLoad?: () => void;
  onError?: () => void;
}

/** An image as React Native's own, which keeps on the phone what it has loaded. */
export const CachedImage: ComponentType<CachedImageProps> = Image as ComponentType<any>;
