import { useEffect, useEffectEvent, useRef, useState, type ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Animated, {
  Easing,
  useAnimatedReaction,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withTiming,
  type AnimatedProps,
  type SharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { isIos } from '@/platform/os';
import { IconButton } from '@/ui/icons';
import { useWhenSet } from '@/ui/react/useWhenSet';
import { useLook, type Look } from '@/ui/theme/look';

type AnimatedStyle = AnimatedProps<ViewProps>['style'];

interface Props extends Pick<Look, 'colors'> {
  children?: ReactNode;
  /** Collapsed and expanded. */
  minHeight: number;
  maxHeight: number;
  /** Whether it can be dragged, and shows its drag bar and its button. */
  enable?: boolean;
  onOpen?: () => void;
  onClose?: () => void;
  /** It collapses when this ends. */
  createLoading?: boolean;
  /** And when this takes a new value. */
  collapseOn?: string;
  replyHeader?: () => ReactNode;
  wrapperStyle?: AnimatedStyle;
  /** Receives every height that is shown. */
  animatedCallbackRef?: SharedValue<number>;
  /** An animated style for the button. Custom code relies on this spelling. */
  expendButtonAnimatedProp?: AnimatedStyle;
}

/** A shorter drag springs back. */
const SNAP_DISTANCE = 50;
const timing = { duration: 200, easing: Easing.out(Easing.quad) };

/** The area around an editor, which is dragged up to be tall and down again to one line. */
export function ExpandableEditor(props: Props) {
  const { minHeight, maxHeight, enable = false, createLoading, collapseOn, animatedCallbackRef } = props;
  const { t, colors } = useLook(props);
  const [expanded, setExpanded] = useState(false);
  const targetHeight = expanded ? maxHeight : minHeight;

  const currentHeight = useSharedValue(minHeight);
  const textModalDragY = useSharedValue(0);
  const calculatedHeight = useDerivedValue(() => Math.max(minHeight, currentHeight.get() - textModalDragY.get()));
  useEffect(() => currentHeight.set(withTiming(targetHeight, timing)), [currentHeight, targetHeight]);
  useAnimatedReaction(
    () => calculatedHeight.get(),
    (value) => animatedCallbackRef?.set(value),
  );

  const moveTo = (isOpen: boolean) => {
    setExpanded(isOpen);
    if (isOpen) props.onOpen?.();
    else props.onClose?.();
  };
  const collapse = useEffectEvent(() => moveTo(false));
  useWhenSet(!createLoading, () => moveTo(false));
  const collapsedFor = useRef(collapseOn);
  useEffect(() => {
    if (collapsedFor.current !== collapseOn) collapse();
    collapsedFor.current = collapseOn;
  }, [collapseOn]);

  const pan = usePanGesture({
    enabled: enable,
    activeOffsetY: [-5, 5],
    // From the drag bar to a little below the top edge. Further down a finger scrolls the text.
    hitSlop: { top: 15, height: 55 },
    testID: 'expandable-editor',
    onUpdate: ({ translationY }) => textModalDragY.set(translationY),
    onDeactivate: ({ translationY }) => {
      const isSnapping = Math.abs(translationY) > SNAP_DISTANCE;
      const snapped = translationY < 0 ? maxHeight : minHeight;
      currentHeight.set(calculatedHeight.get());
      textModalDragY.set(0);
      currentHeight.set(withTiming(isSnapping ? snapped : targetHeight, timing));
      if (isSnapping) scheduleOnRN(moveTo, translationY < 0);
    },
  });

  const growing = useAnimatedStyle(() => ({ minHeight: calculatedHeight.get() }));
  const appearing = useAnimatedStyle(() => ({
    opacity: (calculatedHeight.get() - minHeight) / Math.max(1, maxHeight - minHeight),
  }));

  return (
    <GestureDetector gesture={pan}>
      <View collapsable={false}>
        {enable && (
          <Animated.View
            // The bar lies outside of its parent, where iPhones find only views that the finger hits.
            hitSlop={isIos ? 10 : undefined}
            style={[styles.dragBar, { backgroundColor: colors.bodyFrontBg }, appearing]}
          />
        )}
        {props.replyHeader?.()}
        <Animated.View style={props.wrapperStyle}>
          <Animated.View style={[styles.row, growing]}>
            <View style={styles.content}>{props.children}</View>
            {enable && (
              <Animated.View style={[styles.button, props.expendButtonAnimatedProp]}>
                <IconButton
                  aria-label={t(expanded ? 'editor:collapse' : 'editor:expand')}
                  icon={{ fontIconName: expanded ? 'merge' : 'expand', weight: 400 }}
                  size={17}
                  tintColor={colors.textIconColor}
                  hitSlop={10}
                  touchableStyle={styles.touchable}
                  pressHandler={() => moveTo(!expanded)}
                />
              </Animated.View>
            )}
          </Animated.View>
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  dragBar: { position: 'absolute', top: -15, alignSelf: 'center', width: 50, height: 5, borderRadius: 3 },
  row: { flexDirection: 'row' },
  content: { flex: 1 },
  button: { width: 32, marginEnd: -10 },
  touchable: { paddingVertical: 2 },
});
