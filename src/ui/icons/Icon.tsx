/*
 * Draws an icon in one of three ways: as a glyph of the icon font, as an SVG loaded from an
 * address, or as a plain image. They are tried in that order, and a glyph name given as a prop
 * wins over whatever `icon` holds. The mirroring for right-to-left languages is settled once and
 * handed to whichever way is taken. With neither a glyph name nor an `icon`, nothing is drawn.
 */
import {
  Image,
  StyleSheet,
  View,
  type ImageResizeMode,
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { RemoteSvg } from '../images/RemoteSvg';
import { viewRTLStyleFix } from '../theme';
import { FontIcon, type GlyphName } from './FontIcon';
import { variantOfWeight, type IconVariant } from './variants';

export interface GlyphRecord {
  fontIconName?: GlyphName;
  fontIconVariant?: IconVariant;
  fontIconFamily?: string;
  weight?: number | string;
}

/** A glyph of the icon font, a picture at an address, or one that comes with the app. */
export type IconRecord = GlyphRecord | ImageSourcePropType;

export type IconStyle = StyleProp<ViewStyle | TextStyle | ImageStyle>;

export interface IconProps extends GlyphRecord {
  icon?: IconRecord | null;
  size?: number;
  styles?: IconStyle;
  tintColor?: string;
  /** Fills the inside of an outlined glyph. */
  foregroundColor?: string;
  forgroundContainerStyle?: StyleProp<ViewStyle>;
  forgroundOverlayStyle?: StyleProp<ViewStyle>;
  /** "handled" keeps the icon as it is in languages written from right to left; others are mirrored. */
  rtlStyleFix?: string;
  resizeMode?: ImageResizeMode;
  fadeDuration?: number;
}

/**
 * For glyphs only; pictures take their size from `styles` alone and ignore `size`.
 */
const USUAL_SIZE = 28;

/**
 * Pictures that come with the app are often plain numbers, on which `in` would throw, so the type
 * is checked first. An empty glyph name doesn't count as a glyph.
 */
const isGlyph = (icon: IconProps['icon']): icon is GlyphRecord =>
  typeof icon === 'object' && icon !== null && 'fontIconName' in icon && Boolean(icon.fontIconName);

/**
 * Only a single source with a `uri` that ends in lower-case "svg" qualifies; a number or a list of
 * sources gives undefined and is drawn as an image.
 */
const svgAddress = (icon: IconProps['icon']): string | undefined => {
  const uri = typeof icon === 'object' && icon !== null && 'uri' in icon ? icon.uri : undefined;
  return uri?.endsWith('svg') ? uri : undefined;
};

/**
 * Height goes before width, and sides that aren't numbers are skipped: a height of "100%" with a
 * width of 20 gives 20.
 */
const sizeIn = (style: { width?: unknown; height?: unknown }): number | undefined =>
  [style.height, style.width].find((side) => typeof side === 'number');

const Glyph = ({ icon, size, styles, tintColor, foregroundColor, direction, ...props }: DirectedProps) => {
  const glyph = isGlyph(icon) ? icon : {};
  // `||` lets a size of 0 fall through as well. With no `size` and styles of width 20 and height
  // 24, the side is 24.
  const side = size || sizeIn(StyleSheet.flatten(styles as StyleProp<ViewStyle>) ?? {}) || USUAL_SIZE;
  const drawn = (
    <FontIcon
      name={props.fontIconName || glyph.fontIconName}
      variant={props.fontIconVariant || glyph.fontIconVariant || variantOfWeight(props.weight || glyph.weight)}
      family={props.fontIconFamily || glyph.fontIconFamily}
      size={side}
      color={tintColor}
      style={[styles as StyleProp<TextStyle>, direction]}
    />
  );
  if (!foregroundColor) return drawn;

  // At 0.7 of the side the square is smaller than the glyph, 19.6 for a side of 28, which helps to
  // keep the fill within the outline. It is drawn before the glyph and so lies behind it.
  const square = { backgroundColor: foregroundColor, width: 0.7 * side, height: 0.7 * side };
  return (
    <View style={[looks.container, props.forgroundContainerStyle]}>
      <View style={[looks.behind, square, props.forgroundOverlayStyle]} />
      {drawn}
    </View>
  );
};

type DirectedProps = Omit<IconProps, 'rtlStyleFix'> & { direction: ViewStyle };

/** Every icon of the app. */
export const Icon = ({ rtlStyleFix = 'notHandled', ...props }: IconProps) => {
  const { icon, styles, tintColor, resizeMode = 'contain', fadeDuration = 100 } = props;
  // Comes last in the style lists below, so it wins over a `transform` in `styles`.
  const direction = rtlStyleFix === 'handled' ? {} : viewRTLStyleFix();

  if (props.fontIconName || isGlyph(icon)) return <Glyph {...props} direction={direction} />;
  if (!icon) return null;

  const svg = svgAddress(icon);
  // The drawing fills its wrapper, so `styles` has to give that a size.
  if (svg) {
    return (
      <View style={[styles as StyleProp<ViewStyle>, direction]}>
        <RemoteSvg uri={svg} width="100%" height="100%" fill={tintColor} />
      </View>
    );
  }
  return (
    <Image
      source={icon as ImageSourcePropType}
      fadeDuration={fadeDuration}
      resizeMode={resizeMode}
      style={[styles as StyleProp<ImageStyle>, tintColor ? { tintColor } : undefined, direction as ImageStyle]}
    />
  );
};

const looks = StyleSheet.create({
  container: { overflow: 'visible', position: 'relative', alignItems: 'center', justifyContent: 'center' },
  behind: { position: 'absolute', left: 5 },
});
