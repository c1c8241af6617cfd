/*
 * Turns an image from the config into a source that React Native can show, and picks the best of
 * several sizes of an image. A bundled asset's number is used as it is, then an address or
 * embedded data is tried, then the name of a bundled picture; undefined means there is nothing to
 * show.
 */
import type { ImageSourcePropType } from 'react-native';
import type { ConfigImage } from '@/api/records';

/**
 * The bundler resolves require only for literal paths, so a staticName works only when it is
 * listed here.
 */
const staticImages: Record<string, number> = {
  'logo.png': require('build-artwork/logo.png'),
  'small-logo.png': require('build-artwork/small-logo.png'),
  'splash_screen.png': require('build-artwork/splash_screen.png'),
  'loginbg.png': require('build-artwork/loginbg.png'),
};

const addressOf = (image: ConfigImage): string | undefined => {
  if (typeof image === 'string') return image.startsWith('http') ? image : undefined;
  if (typeof image !== 'object' || !image) return undefined;
  // An address wins over embedded data. Data needs its format too: format "png" with data "AAAA"
  // gives "data:image/png;base64,AAAA".
  if (image.url) return image.url;
  return image.data && image.format ? `data:image/${image.format};base64,${image.data}` : undefined;
};

export function sourceFromConfigImage(
  image: ConfigImage,
  height?: number,
  width?: number,
): ImageSourcePropType | undefined {
  if (typeof image === 'number') return image;
  const uri = addressOf(image);
  if (uri) return { uri, height, width };
  return typeof image === 'object' && image?.staticName ? staticImages[image.staticName] : undefined;
}

/** The image nearest to the wanted size (each key is a size). On a tie the first wins. */
export function getBestImageVariant<Image>(
  variants: Record<string, Image> | null | undefined,
  size: number,
): Image | undefined {
  if (typeof variants !== 'object' || !variants) return undefined;
  // Only the leading digits of a key count, so "150x150" is read as 150.
  const distance = (key: string) => Math.abs(Number.parseInt(key, 10) - size);
  const [first, ...others] = Object.keys(variants);
  if (first === undefined) return undefined;
  // Whole-number keys are listed in ascending order, so with keys 100 and 200 and a wanted size of
  // 150, both 50 away, the variant under 100 is returned.
  return variants[others.reduce((best, key) => (distance(key) < distance(best) ? key : best), first)];
}
