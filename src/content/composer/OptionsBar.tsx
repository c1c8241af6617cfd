/*
 * Draws the bar at the bottom of a composer and the list of mentions that replaces it or ends
 * above it. `useBarMotion` supplies the lift that moves both and the spacer that fills the bar's
 * end. Each layout of the bar goes two ways: at once into a shared value that positions a
 * full-page list, and through `measure` to the parent, which returns it as `bottomOffset`. The
 * picker's callbacks set `mentionActive`, which fades the bar out unless the list takes the full
 * page.
 */
import { useEffect, useRef, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { getExternalCodeSetup } from '@/hooks';
import { HookComponent } from '@/hooks/HookComponent';
import { useLook } from '@/ui/theme/look';
import { MentionPicker } from '../mentions/MentionPicker';
import { BAR_PADDING } from './sizes';
import { KeyboardOptions } from './toolbar/KeyboardOptions';
import type { ComposerProps, KeyboardOptionsApi } from './types';
import { useBarMotion } from './useBarMotion';

/**
 * Milliseconds for which a height must stay unchanged before the parent hears of it.
 */
const SETTLING = 200;

/**
 * It is a component, not a plain call, so that `HookComponent` can put a custom one in its place.
 */
const ToolbarHeader = ({ renderToolBarHeader }: { renderToolBarHeader: () => ReactNode }) => renderToolBarHeader();
const nothing = () => null;

/**
 * A custom renderer wins even when media are disabled. Otherwise one enabled kind is enough, so a
 * composer with only GIFs still gets the toolbar. Null also takes away the bar's fill and border.
 */
function toolbarOf({ renderKeybordOptions, disableMedia }: ComposerProps, api: KeyboardOptionsApi) {
  if (renderKeybordOptions) return renderKeybordOptions(api);
  if (disableMedia || !(api.photosEnabled || api.videosEnabled || api.gifsEnabled)) return null;
  // Its buttons stay usable, to add more of the same kind.
  return <KeyboardOptions {...api} mediaActive={false} videoActive={false} fileActive={false} />;
}

interface Props {
  composer: ComposerProps;
  api: KeyboardOptionsApi;
  /** The bar's height, once it has settled. */
  bottomOffset: number;
  onHeight: (height: number) => void;
}

/** What lies over the bottom of a composer's page and moves with the keyboard: the bar, and the list of mentions. */
export function OptionsBar({ composer, api, bottomOffset, onHeight }: Props) {
  const { hookApi, fullPageMentions, renderToolBarHeader = nothing } = composer;
  const { t, global, colors } = useLook();
  const { lift, spacer } = useBarMotion(composer);
  const [mentionActive, setMentionActive] = useState(false);
  // A full-page list ends above the bar, so the bar stays visible and usable beside it.
  const isCovered = mentionActive && !fullPageMentions;

  // The first "@" may make the bar taller, so the list of mentions can't wait for the height to settle.
  const barHeight = useSharedValue(0);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Without this, a pending timer could call `onHeight` after the bar is gone.
  useEffect(() => () => clearTimeout(timer.current), []);
  // While `bottomOffset` is 0, a height of 50 is reported at once. Later, a change to 80 and then
  // to 60 within 200 ms reports only 60, because each layout cancels the timer before it.
  const measure = (height: number) => {
    barHeight.set(height);
    clearTimeout(timer.current);
    // Until its first height is known, the page would take the bar's place.
    if (bottomOffset === 0) onHeight(height);
    else timer.current = setTimeout(() => onHeight(height), SETTLING);
  };

  // Vertical positions grow downwards, so a lift of 300 becomes -300 to move the view up.
  const rising = useAnimatedStyle(() => ({ transform: [{ translateY: -lift.get() }] }));
  // The faded bar keeps its place and goes on being measured. Opacity alone would leave it open to
  // touches, which is why `pointerEvents` changes along with it.
  const fading = useAnimatedStyle(() => ({ opacity: withTiming(isCovered ? 0 : 1, { duration: 200 }) }), [isCovered]);
  // With a lift of 300 and a bar of 50, the list ends 350 above the bottom.
  const endingAbove = useAnimatedStyle(() => ({ bottom: lift.get() + barHeight.get() }));

  const toolbar = toolbarOf(composer, api);
  const look = toolbar
    ? [styles.filled, { backgroundColor: colors.bodyFrontBg, borderTopColor: colors.borderColor }]
    : null;
  return (
    <>
      <Animated.View
        pointerEvents={isCovered ? 'none' : 'box-none'}
        onLayout={({ nativeEvent }) => measure(nativeEvent.layout.height)}
        style={[styles.atBottom, styles.bar, look, composer.keyboardOptionsBarStyle, rising, fading]}
      >
        <HookComponent
          Default={ToolbarHeader}
          Custom={hookApi === 'addActivityScreenApi' ? getExternalCodeSetup()[hookApi].ToolbarHeader : undefined}
          {...{ t, renderToolBarHeader, globalStyles: global, colors, navigation: composer.navigation }}
        />
        {toolbar}
        {composer.renderToolBarFooter?.()}
        {spacer > 0 && <View style={[styles.spacer, { height: spacer }, composer.bottomSafeAreaStyle]} />}
      </Animated.View>
      {composer.mentionsEnabled && (
        <Animated.View
          pointerEvents="box-none"
          style={fullPageMentions ? [StyleSheet.absoluteFill, endingAbove] : [styles.atBottom, rising]}
        >
          <MentionPicker
            textInputRef={composer.textInputRef}
            groupInfo={composer.groupInfo}
            plainText={composer.plainText}
            fullPage={fullPageMentions}
            bottomOffset={fullPageMentions ? 0 : spacer}
            style={composer.mentionContainerStyle}
            onActive={() => setMentionActive(true)}
            onInActive={() => setMentionActive(false)}
          />
        </Animated.View>
      )}
    </>
  );
}

/**
 * The spacer's negative margin cancels the bar's padding, so its background reaches both screen
 * edges.
 */
const styles = StyleSheet.create({
  atBottom: { position: 'absolute', start: 0, end: 0, bottom: 0 },
  bar: { paddingHorizontal: BAR_PADDING },
  filled: { borderTopWidth: StyleSheet.hairlineWidth },
  spacer: { marginHorizontal: -BAR_PADDING },
});
