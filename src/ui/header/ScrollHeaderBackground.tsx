/*
 * Pins a `FakeHeader` over the top of a screen and fades a background in behind it as the page
 * scrolls. Two motions work apart from each other: the background's opacity follows the scroll
 * position, while the whole bar slides and fades with `disabled`. The background comes first in
 * the tree, so the header's content lies on top of it. Without a `scrollY` there is no background
 * at all.
 */
import { useEffect, type ComponentProps } from 'react';
import { StyleSheet, View, type ImageSourcePropType } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { isAndroid } from '@/platform/os';
import type { WithSettings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { BlurLayer } from '../overlays/BlurLayer';
import { AppImage } from '../images';
import { DEVICE_HEIGHT, GUTTER, NAV_HEIGHT, SCROLL_RANGE, useTheme, type ThemeColors } from '../theme';
import { SEARCH_HEIGHT } from './AnimatedSearchBar';
import { FakeHeader } from './FakeHeader';
import { between, eased, type AnimatedNumber } from './motion';

/** Where rows begin to pass under the bar. */
const BORDER_AT = SEARCH_HEIGHT + 2 * GUTTER;

interface BackgroundProps {
  colors?: ThemeColors;
  scrollY: AnimatedNumber;
  disableAnimation?: boolean;
  disableBlur?: boolean;
  backgroundSource?: ImageSourcePropType;
  /** Where the background is fully there. */
  scrollRange?: number;
  showHeaderBottomBorder?: boolean;
}

const Background = ({ scrollY, disableAnimation, showHeaderBottomBorder = true, ...look }: BackgroundProps) => {
  const theme = useTheme();
  const { colors = theme.colors, scrollRange = 2 * SCROLL_RANGE } = look;
  const isBlurOn = useAppSelector(({ settings }: WithSettings) => settings.settings?.branding?.enableHeaderBlur);
  // Blur needs a platform other than Android, the site's setting and no `disableBlur`. A setting
  // that is absent counts as off, and the bar then gets the solid header colour.
  const isPlain = isAndroid || look.disableBlur || !isBlurOn;

  // The fade starts 5 before `SCROLL_RANGE`, so a `scrollRange` passed in has to be greater than
  // that.
  const motion = useAnimatedStyle(() => ({
    opacity: disableAnimation ? 1 : between(scrollY.value, [SCROLL_RANGE - 5, scrollRange], [0, 1]),
  }));
  // With `showHeaderBottomBorder` set to false the line is only put off until the page has
  // scrolled to `BORDER_AT`. It lies inside the background, so it is never more visible than that.
  const borderMotion = useAnimatedStyle(() => {
    const isShown = showHeaderBottomBorder || scrollY.value >= BORDER_AT;
    return { opacity: withTiming(isShown ? 1 : 0, eased()) };
  });

  return (
    <Animated.View style={[styles.background, isPlain && { backgroundColor: colors.headerBg }, motion]}>
      {!isPlain && <BlurLayer over={colors.headerBg} />}
      {look.backgroundSource && (
        <AppImage source={look.backgroundSource} style={[StyleSheet.absoluteFill, { height: DEVICE_HEIGHT }]} />
      )}
      <Animated.View style={[styles.border, { backgroundColor: colors.borderColor }, borderMotion]} />
    </Animated.View>
  );
};

export interface ScrollHeaderBackgroundProps
  extends Omit<BackgroundProps, 'scrollY'>, ComponentProps<typeof FakeHeader> {
  scrollY?: AnimatedNumber;
  /** Slides the bar out of the way, as while somebody searches. */
  disabled?: boolean;
}

/** A screen's navigation bar, whose ground appears once something scrolls under it. */
export const ScrollHeaderBackground = ({
  scrollY,
  disabled = false,
  disableAnimation,
  disableBlur,
  backgroundSource,
  scrollRange,
  showHeaderBottomBorder,
  colors,
  ...header
}: ScrollHeaderBackgroundProps) => {
  // Starts at its end value, so a bar that is mounted disabled is out of sight at once instead of
  // sliding away.
  const shown = useSharedValue(disabled ? 0 : 1);
  useEffect(() => {
    shown.value = withTiming(disabled ? 0 : 1);
  }, [disabled, shown]);
  // Halfway, at 0.5, the bar is half transparent and moved up by half of `NAV_HEIGHT`.
  const motion = useAnimatedStyle(() => ({
    opacity: shown.value,
    transform: [{ translateY: between(shown.value, [0, 1], [-NAV_HEIGHT, 0]) }],
  }));
  // What is undefined here falls back to the defaults in `Background`, such as the theme's colours
  // and a border that is shown.
  const background = { disableAnimation, disableBlur, backgroundSource, scrollRange, showHeaderBottomBorder, colors };

  // The bar stays mounted while disabled, hence `aria-hidden` for screen readers. "box-none" keeps
  // the wrapping views from taking touches themselves, while their children still can.
  return (
    <Animated.View aria-hidden={disabled} pointerEvents="box-none" style={[styles.bar, motion]}>
      {scrollY && <Background {...background} scrollY={scrollY} />}
      <View pointerEvents="box-none">
        <FakeHeader {...header} />
      </View>
    </Animated.View>
  );
};

const styles = StyleSheet.create({
  bar: { position: 'absolute', top: 0, start: 0, end: 0, zIndex: 2 },
  background: { position: 'absolute', top: 0, start: 0, end: 0, height: NAV_HEIGHT, overflow: 'hidden' },
  border: { position: 'absolute', bottom: 0, start: 0, end: 0, height: StyleSheet.hairlineWidth },
});
