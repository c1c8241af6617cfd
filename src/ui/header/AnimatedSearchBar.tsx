/*
 * Draws a search box that keeps what is typed in its own state and commits it to the owner after a
 * pause. Focus drives one animated value, which slides "Cancel" in, makes room for it and folds
 * the advanced search control away. A second value, supplied by the caller, can set the height of
 * the box and fade its contents. Clearing and cancelling only empty the typed text; the owner
 * learns of it through the same delayed commit.
 */
import { useCallback, useEffect, useEffectEvent, useState, type ComponentProps, type ReactNode } from 'react';
import {
  Keyboard,
  StyleSheet,
  Text,
  TextInput,
  type StyleProp,
  type TextInputProps,
  type TextStyle,
} from 'react-native';
import Animated, { useAnimatedStyle, useDerivedValue, withTiming } from 'react-native-reanimated';
import { getExternalCodeSetup } from '@/hooks';
import { isRtl } from '@/platform/layoutDirection';
import { DebouncedTouchable } from '../buttons/DebouncedTouchable';
import { Icon } from '../icons';
import { useLook, type Look } from '../theme/look';
import { MAX_SCALE_IN_BARS, type ThemeColors } from '../theme';
import { usePrevious } from '../react/usePrevious';
import { between, eased, type AnimatedNumber } from './motion';
import { SearchClearButton } from './SearchClearButton';

/**
 * Also the height at which the contents of a box revealed by a pull are fully opaque.
 */
export const SEARCH_HEIGHT = 36;

/**
 * In milliseconds, counted from the last change of the text.
 */
const COMMIT_DELAY = 300;
const CANCEL_TOUCH_MARGIN = 20;

export interface SearchInputProps extends TextInputProps {
  searchOpenedCallback?: () => unknown;
  searchClosedCallback?: () => unknown;
}

export interface AnimatedSearchBarProps extends Look {
  /** The committed term: what is typed becomes it once the typing pauses. */
  searchTerm: string;
  /**
   * Also called once after mounting, with the initial text, as the first render starts the timer
   * too.
   */
  setSearchTerm: (term: string) => unknown;
  searchToggled?: boolean;
  /**
   * Spread over the defaults, so a caller can change the placeholder or the return key. Focus
   * handlers are called along with the bar's own, and a style given here is replaced.
   */
  inputProps?: SearchInputProps;
  containerStyle?: ComponentProps<typeof Animated.View>['style'];
  renderAdvancedSearch?: (() => ReactNode) | null;
  /** Of the box, where a pull reveals it. */
  animatedHeight?: AnimatedNumber;
  autoFocus?: boolean;
  innerRef?: ComponentProps<typeof TextInput>['ref'];
  onDone?: () => unknown;
  /** For dark headers. */
  lightStyle?: boolean;
  /**
   * On unless it is false.
   */
  dismissKeyboardOnCancel?: boolean;
  cancelSearchTextStyle?: StyleProp<TextStyle>;
}

/**
 * Colours set by custom code win in both variants, but the box's own colour comes from the theme
 * alone.
 */
const searchColors = (colors: ThemeColors, isLight?: boolean) => {
  const { searchColor, searchPlaceholderColor } = getExternalCodeSetup().cssApi.customColors;
  return isLight
    ? {
        text: searchColor || colors.lightSearchColor,
        placeholder: searchPlaceholderColor || colors.searchPlaceholderLightColor,
        box: colors.lightSearchBg,
      }
    : {
        text: searchColor || colors.searchColor,
        placeholder: searchPlaceholderColor || colors.searchPlaceholderColor,
        box: colors.searchBgColor,
      };
};

/** What is being typed, handed on once nothing was typed for a moment. */
const useDelayedCommit = (text: string, commit: (text: string) => unknown) => {
  // Reads the latest callback when the timer fires, so a new function from the owner doesn't
  // restart the wait.
  const handOn = useEffectEvent(commit);
  useEffect(() => {
    const timer = setTimeout(() => handOn(text), COMMIT_DELAY);
    // Each change cancels the timer before it: with 'a' typed at 0 ms and 'ab' at 200 ms, only
    // 'ab' is committed, at about 500 ms. Unmounting drops a commit that is still waiting.
    return () => clearTimeout(timer);
  }, [text]);
};

/** Tells the screen when its search opens, and when it is closed with nothing left in it. */
const useSearchCallbacks = (
  { searchTerm, searchToggled = false, inputProps = {} }: AnimatedSearchBarProps,
  text: string,
  isFocused: boolean,
) => {
  const wasToggled = usePrevious(searchToggled) ?? false;
  const { searchOpenedCallback, searchClosedCallback } = inputProps;
  // Focus and the committed term are read here as they are at that moment, without being triggers
  // themselves.
  const tell = useEffectEvent(() => {
    // Opening is checked first. Closing needs an empty, unfocused box and something to close: a
    // term still committed, or a search that was toggled on before. A bar that mounts empty and
    // untoggled therefore reports nothing.
    if (searchToggled && !wasToggled) searchOpenedCallback?.();
    else if (text === '' && !isFocused && (searchTerm !== '' || wasToggled)) searchClosedCallback?.();
  });
  // Losing the focus alone tells the screen nothing; the text or the toggle has to change.
  useEffect(() => tell(), [searchToggled, text]);
};

/** The search box; while it is typed in, "Cancel" stands beside it. */
export const AnimatedSearchBar = (props: AnimatedSearchBarProps) => {
  const { searchTerm, setSearchTerm, inputProps = {}, renderAdvancedSearch, animatedHeight, onDone } = props;
  // The two callbacks are taken out so that they aren't passed on to the TextInput.
  const {
    searchOpenedCallback: _opened,
    searchClosedCallback: _closed,
    onFocus,
    onBlur,
    ...textInputProps
  } = inputProps;
  const { colors, global, t } = useLook(props);
  const ink = searchColors(colors, props.lightStyle);

  // The term only seeds the text; a later change of it by the owner doesn't alter what stands in
  // the box.
  const [text, setText] = useState(searchTerm);
  const [isFocused, setIsFocused] = useState(false);
  // A provisional width until the layout reports the real one, which depends on the translation
  // and the font size.
  const [cancelWidth, setCancelWidth] = useState(100);
  useDelayedCommit(text, setSearchTerm);
  useSearchCallbacks(props, text, isFocused);

  // Dismissing takes the focus away, and the blur that follows sends "Cancel" back out.
  useEffect(() => {
    // Android's own button hides the keyboard, but leaves the cursor in the box.
    const subscription = Keyboard.addListener('keyboardDidHide', () => Keyboard.dismiss());
    return () => subscription?.remove();
  }, []);

  // The clear button depends on the committed term, so it stays until the emptied text has been
  // committed.
  const clear = useCallback(() => setText(''), []);
  // Where the keyboard is kept, the focus stays as well, and "Cancel" remains in sight.
  const cancel = () => {
    if (props.dismissKeyboardOnCancel !== false) Keyboard.dismiss();
    onDone?.();
    clear();
  };

  const active = useDerivedValue(() => withTiming(isFocused ? 1 : 0, eased(400)), [isFocused]);
  // translateX isn't mirrored for right-to-left layouts, whereas the style's "end" is, so the sign
  // has to be turned by hand.
  const towardsEnd = isRtl() ? -1 : 1;
  const boxMotion = useAnimatedStyle(() => ({
    height: animatedHeight ? animatedHeight.value : SEARCH_HEIGHT,
  }));
  // "Cancel" is positioned absolutely and takes no room itself. This empty neighbour shrinks the
  // box instead: a width of 60 makes it 70, which leaves a gap of 10.
  const roomForCancel = useAnimatedStyle(() => ({ width: between(active.value, [0, 1], [0, cancelWidth + 10]) }));
  // The contents show only in the last stretch of a pull: at a height of 33.5 they are half
  // opaque. A height of 0 counts as opaque, but the box then clips them entirely.
  const contentMotion = useAnimatedStyle(() => ({
    opacity: animatedHeight?.value ? between(animatedHeight.value, [31, SEARCH_HEIGHT], [0, 1]) : 1,
  }));
  // The control has faded by 0.3 and given up its 20 points of width by 0.5, before "Cancel"
  // begins to show.
  const advancedMotion = useAnimatedStyle(() => ({
    opacity: between(active.value, [0, 0.3, 1], [1, 0, 0]),
    width: between(active.value, [0, 0.5, 1], [20, 0, 0]),
  }));
  // With a width of 100 it starts 140 beyond its place, is 50 away at 0.8 and arrives at 1. It
  // stays transparent for the first half, then reaches an opacity of 0.5 at 0.75.
  const cancelMotion = useAnimatedStyle(() => ({
    opacity: between(active.value, [0, 0.5, 1], [0, 0, 1]),
    transform: [
      { translateX: towardsEnd * between(active.value, [0, 0.8, 1], [cancelWidth + 40, 0.5 * cancelWidth, 0]) },
    ],
  }));

  return (
    <Animated.View style={[styles.row, props.containerStyle]}>
      <Animated.View style={[styles.box, { backgroundColor: ink.box }, boxMotion]}>
        <Animated.View style={contentMotion}>
          <Icon fontIconName="search" weight={400} tintColor={ink.placeholder} styles={styles.icon} />
        </Animated.View>
        <Animated.View style={[styles.input, contentMotion]}>
          <TextInput
            ref={props.innerRef}
            value={text}
            onChangeText={setText}
            placeholder="Search"
            placeholderTextColor={ink.placeholder}
            autoCapitalize="none"
            autoCorrect
            autoFocus={props.autoFocus}
            returnKeyType="done"
            role="searchbox"
            // The box is as high as the headers' motion counts on.
            maxFontSizeMultiplier={MAX_SCALE_IN_BARS}
            {...textInputProps}
            onFocus={(event) => {
              // The caller's handler runs before the bar's own state changes, here and on blur.
              onFocus?.(event);
              setIsFocused(true);
            }}
            onBlur={(event) => {
              onBlur?.(event);
              setIsFocused(false);
            }}
            style={[global.searchBarText, { color: ink.text }, styles.text]}
          />
        </Animated.View>
        {searchTerm !== '' && <SearchClearButton size={9} color={ink.placeholder} onPress={clear} />}
        {typeof renderAdvancedSearch === 'function' && (
          <Animated.View style={[styles.advanced, advancedMotion]}>{renderAdvancedSearch()}</Animated.View>
        )}
      </Animated.View>
      <Animated.View style={roomForCancel} />
      <Animated.View
        aria-hidden={!isFocused}
        style={[styles.cancel, cancelMotion]}
        onLayout={({ nativeEvent }) => setCancelWidth(nativeEvent.layout.width)}
      >
        <DebouncedTouchable hitSlop={CANCEL_TOUCH_MARGIN} onPress={cancel}>
          <Text numberOfLines={1} style={[global.cancelSearch, props.cancelSearchTextStyle]}>
            {t('common:cancelSearch')}
          </Text>
        </DebouncedTouchable>
      </Animated.View>
    </Animated.View>
  );
};

/**
 * The input's text has no vertical padding, as the height of the box is fixed or animated from
 * outside.
 */
const styles = StyleSheet.create({
  // "Cancel" waits beyond the edge, where nothing may scroll to it.
  row: { flexDirection: 'row', alignItems: 'center', overflow: 'hidden' },
  box: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 10,
    paddingStart: 6,
    paddingEnd: 10,
    overflow: 'hidden',
  },
  icon: { width: 17, height: 16, marginStart: 3, marginEnd: 7 },
  input: { flex: 1, alignSelf: 'stretch' },
  text: { flex: 1, paddingVertical: 0 },
  advanced: { marginStart: 5, overflow: 'hidden' },
  cancel: { position: 'absolute', end: 0 },
});
