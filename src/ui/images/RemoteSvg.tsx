import { useMemo } from 'react';
import type { ImageProps } from 'react-native';
import { btoa } from '@/lib/base64';
import { CachedImage } from '@/platform/cachedImage';
import type { ImageSize } from '@/platform/images';

type Side = number | `${number}%`;

interface Props extends Omit<ImageProps, 'source' | 'src' | 'width' | 'height' | 'onLoad' | 'onError'> {
  uri: string;
  width?: Side;
  height?: Side;
  /** The one colour that it is drawn in, else it has its own. */
  fill?: string;
  /** As in SVG: it shows whole and in the middle of its place unless this says otherwise. */
  preserveAspectRatio?: string;
  onLoad?: (drawn: ImageSize) => void;
}

const places = new Map([
  ['Min', '0%'],
  ['Max', '100%'],
] as const);

/**
 * A drawing from the site or elsewhere.
 *
 * Anybody may put one into a post. So it isn't built of native views, which is what react-native-svg does: there a path
 * that begins with a line, a size of "2rem" or an element that uses itself ends the app, and one can't list all such
 * cases. The phone's image library draws it like a photo: in the background, where whatever goes wrong only leaves the
 * picture out. It already gets the drawings whose addresses don't end in "svg", keeps what it has loaded, and takes less
 * than a web view for each icon.
 */
export const RemoteSvg = ({ uri, width, height, fill, preserveAspectRatio = '', style, ...image }: Props) => {
  const [, x, y, isCut] = /^x(Min|Mid|Max)Y(Min|Mid|Max)(\s+slice)?/.exec(preserveAspectRatio) ?? [];
  const placeOf = (side: string | undefined) => places.get(side as 'Min') ?? '50%';
  return (
    <CachedImage
      resizeMode={isCut ? 'cover' : 'contain'}
      contentPosition={{ left: placeOf(x), top: placeOf(y) }}
      {...image}
      source={{ uri }}
      recyclingKey={uri}
      tintColor={fill}
      style={[{ width, height }, style]}
    />
  );
};

/** A drawing that comes as text, in one colour. */
export const SvgText = ({ svg, size, fill }: { svg: string; size: number; fill: string }) => {
  const uri = useMemo(() => {
    // Within a page a drawing needs no namespace, by itself it does.
    const whole = /\sxmlns=/.test(svg) ? svg : svg.replace('<svg', '<svg xmlns="http://www.w3.org/2000/svg"');
    const ascii = whole.replace(/[^\0-\x7f]/gu, (character) => `&#${character.codePointAt(0)};`);
    return `data:image/svg+xml;base64,${btoa(ascii)}`;
  }, [svg]);
  return <RemoteSvg uri={uri} width={size} height={size} fill={fill} />;
};
