import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import Animated, { useAnimatedStyle, useDerivedValue } from 'react-native-reanimated';
import { backButton, type BackButtonProps } from '../buttons/backButton';
import type { GuestAuthWrapperProps } from '../featureParts';
import { between, type AnimatedNumber } from '../header';
import { FakeHeader } from '../header/FakeHeader';
import { useLook, type Look } from '../theme/look';
import { isMainNavigator } from '../tabBar';
import { BARHEIGHT, DEVICE_WIDTH, HEADERHEIGHT } from '../theme';
import { AnimatedCoverImage, type AnimatedCoverImageProps } from './AnimatedCoverImage';

/** Of a plain header with the status bar above it. */
export const MIN_HEADER_HEIGHT = HEADERHEIGHT + BARHEIGHT;

/** The solid header comes in over the last stretch of the scroll range. */
const FADE = 20;

interface HeaderRight {
  headerColor: string;
  withUnderlay: boolean;
  underlayTheme: 'dark' | 'light';
  underlayColor: string;
  /** Of the solid header. */
  opacity: AnimatedNumber;
}

export interface CoverImageHeaderProps extends AnimatedCoverImageProps, Omit<Look, 't'> {
  /** How far the page is scrolled when the solid header is there; by default, until only it is left of the cover. */
  scrollRange?: number;
  title?: string;
  renderTitle?: (title: { opacity: AnimatedNumber }) => ReactNode;
  renderHeaderRight?: (right: HeaderRight) => ReactNode;
  headerRightAuthWrapperProps?: GuestAuthWrapperProps;
  /** Leaves only the cover. */
  hideNavigationHeader?: boolean;
  navigation?: BackButtonProps['navigation'];
  route?: { params?: object };
}

const Layers = (props: CoverImageHeaderProps & { opacity: AnimatedNumber }) => {
  const { opacity, title, renderTitle, renderHeaderRight, navigation, source, backgroundColor } = props;
  const { global, colors } = useLook(props);
  const { headerIconColor, headerBg } = colors;
  const fading = useAnimatedStyle(() => ({ opacity: opacity.value, display: opacity.value > 0 ? 'flex' : 'none' }));

  const renderLayer = (isSolid: boolean) => {
    const hasCover = Boolean(source || backgroundColor);
    const underlayTheme = hasCover && !isSolid ? 'light' : 'dark';
    const back = {
      navigation,
      headerColor: headerIconColor,
      colors,
      styles: styles.arrow,
      delay: true,
      withUnderlay: isSolid ? undefined : true,
      underlayTheme,
    } as const;
    const right = { headerColor: headerIconColor, withUnderlay: !isSolid, underlayTheme, opacity } as const;
    return {
      global,
      headerLeft: isMainNavigator(props.route) ? null : backButton(back),
      headerRight: renderHeaderRight?.({ ...right, underlayColor: headerBg }),
      headerRightStyle: styles.right,
      headerRightAuthWrapperProps: props.headerRightAuthWrapperProps,
    };
  };

  const shownTitle = renderTitle ? (
    renderTitle({ opacity })
  ) : (
    <Text numberOfLines={1} style={global.appHeaderTitle}>
      {title}
    </Text>
  );
  return (
    <>
      <FakeHeader {...renderLayer(false)} style={[styles.layer, styles.clear]} />
      {/* The same buttons again, to be seen only: a press goes through to those below. */}
      <Animated.View aria-hidden pointerEvents="none" style={[styles.layer, styles.solid, fading]}>
        <FakeHeader
          {...renderLayer(true)}
          headerTitle={shownTitle}
          titleStyle={styles.title}
          headerBgColor={headerBg}
          style={[styles.line, { borderBottomColor: colors.borderColor }]}
        />
      </Animated.View>
    </>
  );
};

/** A cover under a clear header, which becomes a plain one as the page scrolls over the cover. */
export const CoverImageHeader = (props: CoverImageHeaderProps) => {
  const { y, height, source, backgroundColor, enableGradient, children } = props;
  const range = props.scrollRange || height - MIN_HEADER_HEIGHT;
  const opacity = useDerivedValue(() => between(y.value, [range - FADE, range], [0, 1]));
  return (
    <>
      {source || backgroundColor || enableGradient ? (
        <AnimatedCoverImage {...props}>{children}</AnimatedCoverImage>
      ) : null}
      {!props.hideNavigationHeader && <Layers {...props} opacity={opacity} />}
    </>
  );
};

const styles = StyleSheet.create({
  layer: { position: 'absolute', top: 0, start: 0, end: 0 },
  // The same arrow and icon stand at the same place in both, so that only their discs fade.
  clear: { zIndex: 2, paddingStart: 20 },
  solid: { zIndex: 3 },
  line: { paddingStart: 15, borderBottomWidth: StyleSheet.hairlineWidth },
  arrow: { marginLeft: 0, height: 28 },
  // Leaves room for an arrow before it and a button after it.
  title: { maxWidth: 0.6 * DEVICE_WIDTH },
  right: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
});
