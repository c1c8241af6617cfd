/*
 * Draws a pulsing block shaped like the content it stands for. The type picks a function that
 * turns measures and theme styles into height, width and corners; the theme's colours give the two
 * ends of the pulse, and `FadeLoading` runs it.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet, type DimensionValue, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { isColorDark, lightenColor } from '@/lib/colors';
import { useTheme, type GlobalStyles, type ThemeColors } from '../theme';
import { FadeLoading } from './FadeLoading';

export type PlaceholderType = 'textLine' | 'metaTextLine' | 'avatar' | 'image';

interface Measures {
  height?: number;
  width?: DimensionValue;
  /** Of an avatar. */
  size?: number;
  borderRadius?: number;
}

export interface LoadingPlaceholderProps extends Measures {
  type?: PlaceholderType;
  colors?: ThemeColors;
  global?: GlobalStyles;
  /** Placeholders on a screen that isn't seen keep still. */
  navigation?: { isFocused: () => boolean };
  duration?: number;
  showLoader?: boolean;
  animated?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

type Shape = (measures: Measures, global: GlobalStyles) => ViewStyle;

/**
 * A line is as high as its font, with half of that as corner radius: a font size of 16 gives a
 * height of 16 and a radius of 8. Without a font size in the style, both are 0 unless passed in.
 */
const line =
  (style: 'text' | 'itemMeta', usualWidth: DimensionValue): Shape =>
  ({ height, width = usualWidth, borderRadius }, global) => {
    const { fontSize = 0 } = StyleSheet.flatten<TextStyle>(global[style]) ?? {};
    return { height: height ?? fontSize, width, borderRadius: borderRadius ?? fontSize / 2 };
  };

const shapes: Record<PlaceholderType, Shape> = {
  textLine: line('text', '100%'),
  metaTextLine: line('itemMeta', '50%'),
  // The radius is halved here, unlike in the other shapes: a size of 40 gives 20, a circle, and a
  // passed radius of 16 gives 8.
  avatar: ({ size, borderRadius }, global) => {
    const usual = StyleSheet.flatten<ViewStyle>(global.itemAvatar) ?? {};
    const width = size ?? Number(usual.width ?? 0);
    return { height: size ?? usual.height, width, borderRadius: (borderRadius ?? width) / 2 };
  },
  image: ({ height, width, borderRadius }) => ({ height, width, borderRadius }),
};

/**
 * The last two digits are the opacity, so the page shows through: black ink on light pages, white
 * on dark ones.
 */
const faint = { light: ['#00000009', '#00000017'], dark: ['#FFFFFF14', '#FFFFFF26'] } as const;

/** The site's own colour for them, else a breath of ink that is seen on its pages. */
const pulseColors = ({ contentLoaderColor, bodyFrontBg }: ThemeColors) =>
  contentLoaderColor
    ? ([contentLoaderColor, lightenColor(contentLoaderColor, 5)] as const)
    : faint[isColorDark(bodyFrontBg) ? 'dark' : 'light'];

/** Stands where a line of text, a face or a picture will be. */
export const LoadingPlaceholder = ({
  type = 'textLine',
  navigation,
  duration = 3000,
  showLoader = true,
  animated = true,
  style,
  children,
  ...look
}: LoadingPlaceholderProps) => {
  const theme = useTheme();
  const { colors = theme.colors, global = theme.global } = look;
  // Computed at the first render only. A later type, size or theme doesn't reach a mounted
  // placeholder; it takes a new `key` for that.
  const [shape] = useState(() => shapes[type](look, global));
  const [[primaryColor, secondaryColor]] = useState(() => pulseColors(colors));
  // `isFocused` is asked at each render but doesn't cause one, so the pulse stops or starts with
  // the next render after the focus has changed.
  return (
    <FadeLoading
      style={[shape, style]}
      primaryColor={primaryColor}
      secondaryColor={secondaryColor}
      duration={duration}
      visible={showLoader}
      animated={animated && (!navigation || navigation.isFocused())}
    >
      {children}
    </FadeLoading>
  );
};
