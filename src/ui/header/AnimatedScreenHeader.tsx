/*
 * Draws a screen's navigation bar and lets its contents appear as the page scrolls. The scroll
 * position switches one animated value between 0 and 1, and the styles for fading, sinking and
 * widening are computed from it. Title, left part and right part are built here and handed to
 * ScrollHeaderBackground as slots, along with the background settings. Custom code can supply its
 * own title component in place of the default one. The exported component is memoized on a short
 * list of props, so changes to the others wait for the next redraw.
 */
import { useRoute } from '@react-navigation/native';
import { memo, type ComponentProps, type ReactNode } from 'react';
import {
  ActivityIndicator,
  Image,
  StyleSheet,
  Text,
  View,
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
  type TextStyle,
} from 'react-native';
import Animated, { useAnimatedStyle, useDerivedValue, withTiming } from 'react-native-reanimated';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { builtKey, useTranslation, type Translate } from '@/i18n';
import { hasNotch, isIos } from '@/platform/os';
import { sourceFromConfigImage } from '@/store/config';
import { backArrow, type BackButtonProps } from '../buttons/backButton';
import { isMainNavigator } from '../tabBar';
import { DEVICE_WIDTH, SCROLL_RANGE, useTheme, type GlobalStyles } from '../theme';
import { eased, type AnimatedNumber } from './motion';
import { ScrollHeaderBackground } from './ScrollHeaderBackground';

/** What a screen says of its navigation bar. */
export interface HeaderProps {
  /**
   * Takes precedence over the route's icon and the translated title; an empty value falls through
   * to them.
   */
  headerTitle?: ReactNode | (() => ReactNode);
  /**
   * Replaces the back arrow, on the main navigator's screens too. The width is a limit for the
   * text that the left part may contain.
   */
  getHeaderLeft?: (inputs: { textMaxWidth: number }) => ReactNode;
  /** Off, the left part comes and goes with the title. */
  alwaysShowHeaderLeft?: boolean;
  headerRight?: ReactNode;
  alwaysShowHeaderRight?: boolean;
  /**
   * Unless this is false, the right part also grows from no width. It has no effect when that part
   * is always shown.
   */
  withWidthAnimation?: boolean;
  showHeaderBottomBorder?: boolean;
  /** For list screens whose title area brings its own margins. */
  noFilterHeader?: boolean;
  /**
   * Screens may pass further settings, which are accepted without a check of their type.
   */
  [setting: string]: unknown;
}

export interface AnimatedScreenHeaderProps {
  headerProps?: HeaderProps;
  /** A translation key. */
  screenTitle?: string;
  screenSubtitle?: string;
  loadingDeepLink?: boolean;
  navigation?: BackButtonProps['navigation'];
  scrollY: AnimatedNumber;
  disabled?: boolean;
  disableBlur?: boolean;
  headerBgColor?: string;
  headerTitleStyle?: StyleProp<TextStyle>;
  iconColor?: string;
  withUnderlay?: boolean;
  backgroundSource?: ImageSourcePropType;
  /** Shows title and buttons at any scroll position. */
  disableContentAnimation?: boolean;
  disableBackgroundAnimation?: boolean;
  /**
   * The title's threshold, SCROLL_RANGE if left out; the background gets the same setting.
   */
  scrollRange?: number;
  /**
   * The full width of a part that widens, the left one included.
   */
  rightButtonsWidth?: number;
}

/** How far the title sinks as it appears. */
const TITLE_DROP = 3;

interface RouteParams {
  titleIcon?: Parameters<typeof sourceFromConfigImage>[0];
  item?: { label?: string };
}

interface TitleProps {
  headerProps: HeaderProps;
  screenTitle?: string;
  screenSubtitle?: string;
  headerTitleStyle?: StyleProp<TextStyle>;
  global: GlobalStyles;
  t: Translate;
}

const Title = ({ headerProps, screenTitle, screenSubtitle, headerTitleStyle, global, t }: TitleProps) => {
  // The hook stands before the early returns, so that it runs on every render.
  const { titleIcon, item }: RouteParams = useRoute().params ?? {};
  const { headerTitle } = headerProps;
  if (headerTitle) return typeof headerTitle === 'function' ? headerTitle() : headerTitle;
  if (titleIcon) {
    const { iconStyle } = getExternalCodeSetup().blockScreenHooksApi;
    return (
      <Image
        source={sourceFromConfigImage(titleIcon)}
        resizeMode="contain"
        style={[styles.titleIcon, iconStyle as StyleProp<ImageStyle>]}
      />
    );
  }
  // Only screenTitle is a key to translate; the label of the route's item is shown as it is, and a
  // screen with neither gets an empty title. A subtitle goes in front: 'Ada' and 'Photos' become
  // 'Ada - Photos'.
  const title = screenTitle ? t(builtKey(screenTitle)) : (item?.label ?? '');
  return (
    <Text role="heading" numberOfLines={1} style={[global.appHeaderTitle, headerTitleStyle]}>
      {screenSubtitle ? `${screenSubtitle} - ${title}` : title}
    </Text>
  );
};

/** A screen's navigation bar: title and buttons appear in it once the page has scrolled a little. */
const ScreenHeader = (props: AnimatedScreenHeaderProps) => {
  const { headerProps = {}, navigation, scrollY, disableContentAnimation, rightButtonsWidth = 25 } = props;
  const { screenTitle, screenSubtitle, headerTitleStyle, scrollRange } = props;
  const { colors, global } = useTheme();
  const { t } = useTranslation();
  const route = useRoute();
  // An empty string counts as no colour and gives way to the theme's.
  const iconColor = props.iconColor || colors.headerIconColor;

  // Scrolling past the threshold starts a timed change; the value doesn't follow the finger.
  // Exactly at the threshold the contents are still hidden.
  const shown = useDerivedValue(() => {
    const isShown = disableContentAnimation || scrollY.value > (scrollRange ?? SCROLL_RANGE);
    return withTiming(isShown ? 1 : 0, eased());
  });
  // Touches are let through until the fade is half done, so that buttons nobody can see yet don't
  // take them.
  const fading = useAnimatedStyle(() => ({ opacity: shown.value, pointerEvents: shown.value > 0.5 ? 'auto' : 'none' }));
  // The title's style lifts it by the same 3 points, so it starts 3 too high and ends at an offset
  // of 0.
  const sinking = useAnimatedStyle(() => ({ transform: [{ translateY: TITLE_DROP * shown.value }] }));
  // With the default of 25, a part is 12.5 wide halfway through; its hidden overflow cuts off the
  // rest.
  const widening = useAnimatedStyle(() => ({ width: shown.value * rightButtonsWidth }));

  const renderLeft = () => {
    const { getHeaderLeft, alwaysShowHeaderLeft } = headerProps;
    if (!getHeaderLeft) {
      if (isMainNavigator(route)) return null;
      return backArrow({ navigation, headerColor: iconColor, withUnderlay: props.withUnderlay, colors });
    }
    // The theme's header text may carry a narrower limit. Half the screen is used when it has
    // none, or when the contents are permanently shown.
    const { maxWidth: narrow } = StyleSheet.flatten<TextStyle>(global.headerText) ?? {};
    const half = Math.floor(DEVICE_WIDTH / 2);
    const left = getHeaderLeft({ textMaxWidth: disableContentAnimation ? half : Number(narrow ?? half) });
    // Leaving the setting out means always shown; only an explicit false makes the left part fade
    // and widen.
    if (alwaysShowHeaderLeft !== false) return left;
    return <Animated.View style={[styles.centred, fading, widening]}>{left}</Animated.View>;
  };

  const renderRight = () => {
    const { headerRight, alwaysShowHeaderRight, withWidthAnimation } = headerProps;
    if (!headerRight || alwaysShowHeaderRight) return headerRight;
    return (
      <Animated.View style={[styles.centred, fading, withWidthAnimation !== false && widening]}>
        {headerRight}
      </Animated.View>
    );
  };

  // Screen readers skip the title unless it is permanently shown, and this doesn't change with
  // scrolling. The spinner stands outside the animated right part, so it is visible at any scroll
  // position.
  return (
    <ScrollHeaderBackground
      {...pickBackground(props)}
      colors={colors}
      scrollY={scrollY}
      showHeaderBottomBorder={headerProps.showHeaderBottomBorder}
      titleStyle={!headerProps.getHeaderLeft && styles.besideArrow}
      headerTitle={
        <Animated.View aria-hidden={!disableContentAnimation} style={[styles.title, fading, sinking]}>
          <HookComponent
            Default={Title}
            Custom={getExternalCodeSetup().indexScreenApiHooks.ScrollHeaderTitleComponent}
            headerProps={headerProps}
            navigation={navigation}
            screenTitle={screenTitle}
            screenSubtitle={screenSubtitle}
            headerTitleStyle={headerTitleStyle}
            global={global}
            t={t}
          />
        </Animated.View>
      }
      headerLeft={renderLeft()}
      headerRight={
        <View style={global.row}>
          {props.loadingDeepLink && <ActivityIndicator size="small" color={iconColor} style={styles.spinner} />}
          {renderRight()}
        </View>
      }
    />
  );
};

/**
 * Leaves out settings that aren't given a slot of their own; disableBackgroundAnimation changes
 * its name on the way.
 */
const pickBackground = (props: AnimatedScreenHeaderProps): Partial<ComponentProps<typeof ScrollHeaderBackground>> => ({
  disabled: props.disabled,
  disableBlur: props.disableBlur,
  disableAnimation: props.disableBackgroundAnimation,
  headerBgColor: props.headerBgColor,
  backgroundSource: props.backgroundSource,
  scrollRange: props.scrollRange,
});

/**
 * These are compared by identity, so a headerProps object built anew on each render redraws the
 * bar each time. A new iconColor or navigation alone doesn't. Changes of theme, language or route
 * come through hooks and aren't held back by this.
 */
const redrawnFor = ['disabled', 'headerProps', 'loadingDeepLink', 'screenTitle', 'screenSubtitle'] as const;

export const AnimatedScreenHeader = memo(ScreenHeader, (before, after) =>
  redrawnFor.every((input) => before[input] === after[input]),
);

const styles = StyleSheet.create({
  // It sinks into line with the buttons.
  title: { maxWidth: '100%', top: -TITLE_DROP },
  // An arrow leaves more room than a name does.
  besideArrow: { maxWidth: 0.6 * DEVICE_WIDTH },
  centred: { alignItems: 'center', overflow: 'hidden' },
  spinner: { marginEnd: 10 },
  titleIcon: { width: 210, height: 34, bottom: isIos && hasNotch() ? 8 : 0 },
});
