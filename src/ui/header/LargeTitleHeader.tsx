/*
 * Draws a screen's title in large type, with an optional subtitle above and an action beside it,
 * and fades the whole block by the scroll position. The title is drawn through a hook component,
 * so a customer's own can take its place and gets the same props. The block is memoized on a few
 * props, while the fade follows the shared scroll value without a new render.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import Animated, { Easing, useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { isRtl } from '@/platform/layoutDirection';
import { capitalizeString } from '@/lib/text';
import { GuestAuthWrapper, type GuestAuthWrapperProps } from '../featureParts';
import { useHasLargeText } from '../react/useHasLargeText';
import { SCROLL_RANGE, useTheme, type GlobalStyles } from '../theme';
import type { AnimatedNumber } from './motion';

export interface LargeTitleHeaderProps {
  title?: string;
  subTitle?: string;
  /** Stands at the end of the title's row; guests see the way to the login in its place. */
  renderAction?: () => ReactNode;
  scrollY: AnimatedNumber;
  style?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  authWrapperProps?: GuestAuthWrapperProps;
}

interface TitleProps {
  title?: string;
  global: GlobalStyles;
  titleStyle?: StyleProp<TextStyle>;
}

/**
 * A long title shrinks to fit its one line, down to 0.7 of its size, or to 0.4 where the system's
 * text is large, and is cut only after that.
 */
const Title = ({ title, global, titleStyle }: TitleProps) => (
  <View style={styles.titleArea}>
    <Text
      role="heading"
      numberOfLines={1}
      adjustsFontSizeToFit
      minimumFontScale={useHasLargeText() ? 0.4 : 0.7}
      style={[global.iosStyleScreenTitle, !isRtl() && styles.roomForSlantedLetters, titleStyle]}
    >
      {title}
    </Text>
  </View>
);

/** The screen's name in large type, which is gone as soon as the page scrolls. */
const LargeTitle = ({ title, subTitle, renderAction, scrollY, ...look }: LargeTitleHeaderProps) => {
  const { global } = useTheme();
  // The scroll position only picks the target, 1 below `SCROLL_RANGE` and 0 from there on; the
  // timing then runs for 300 ms by itself. Only the opacity changes, so the block keeps its room
  // in the layout.
  const motion = useAnimatedStyle(() => ({
    opacity: withTiming(scrollY.value < SCROLL_RANGE ? 1 : 0, { duration: 300, easing: Easing.linear }),
  }));
  return (
    <Animated.View style={[look.style, motion]}>
      {subTitle ? <Text style={global.iosStyleScreenSubtitle}>{capitalizeString(subTitle)}</Text> : null}
      <View style={styles.row}>
        <HookComponent
          Default={Title}
          Custom={getExternalCodeSetup().indexScreenApiHooks.AnimatedListHeaderTitleComponent}
          title={title}
          subtitle={subTitle}
          global={global}
          titleStyle={look.titleStyle}
        />
        {typeof renderAction === 'function' && (
          <GuestAuthWrapper actionOnGuestLogin="showUserIconPressAuthScreen" {...look.authWrapperProps}>
            {renderAction()}
          </GuestAuthWrapper>
        )}
      </View>
    </Animated.View>
  );
};

/**
 * A change of `style`, `titleStyle`, `authWrapperProps` or the `scrollY` object alone draws
 * nothing anew. `renderAction` is compared by identity, so a function made afresh in each render
 * of the parent undoes the saving.
 */
export const LargeTitleHeader = memo(
  LargeTitle,
  (before, after) =>
    before.title === after.title && before.subTitle === after.subTitle && before.renderAction === after.renderAction,
);

/**
 * In `roomForSlantedLetters` the margin of -5 and the padding of 5 cancel out: the text stays put
 * while its box reaches 5 further left.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  titleArea: { flex: 1, alignSelf: 'stretch', justifyContent: 'flex-end' },
  roomForSlantedLetters: { marginLeft: -5, paddingLeft: 5 },
});
