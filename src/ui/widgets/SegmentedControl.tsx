/*
 * Draws a row of equally wide tabs with a highlight box behind the selected one. The measured
 * width of the control gives the width of a segment, and that times the selected index gives the
 * place the box slides to. A press only reports its index through `onChange`; the box moves once
 * the owner passes a new `selectedIndex`.
 */
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { MAX_SCALE_IN_BARS } from '../theme';
import { isRtl } from '@/platform/layoutDirection';

const MARGIN = 2;
const SLIDE = 250;

interface Props {
  /**
   * Must differ from one another, as each text also serves as the key of its segment.
   */
  values: string[];
  /**
   * A negative index selects nothing, and the box is not drawn.
   */
  selectedIndex: number;
  onChange: (event: { nativeEvent: { selectedSegmentIndex: number } }) => unknown;
  fontStyle?: StyleProp<TextStyle>;
  /** Laid over `fontStyle`. */
  activeFontStyle?: StyleProp<TextStyle>;
  /** Of the box behind the selected value. */
  itemBgColor?: string;
  backgroundColor?: string;
  fontSizeAdjustment?: number;
}

/** A few choices side by side, one of them selected. Its owner decides on each press. */
export const SegmentedControl = (props: Props) => {
  const { values, selectedIndex, onChange, fontStyle, fontSizeAdjustment = 0 } = props;
  const [width, setWidth] = useState(0);
  // The padding on both sides is taken off first: 304 wide with three values gives (304 - 4) / 3 =
  // 100. Index 2 then lies at 200, or at -200 right to left, where the box starts from the right
  // edge. Before the first layout the width is 0 and the result is meaningless, which is why the
  // box waits for a real width.
  const segmentWidth = (width - 2 * MARGIN) / values.length;
  const place = selectedIndex * segmentWidth * (isRtl() ? -1 : 1);

  const slide = useSharedValue(place);
  // Runs after a new selection and also after a new width, since both change `place`.
  useEffect(() => {
    slide.value = withTiming(place, { duration: SLIDE });
  }, [slide, place]);
  const moved = useAnimatedStyle(() => ({ transform: [{ translateX: slide.value }] }));

  return (
    <View
      role="tablist"
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[styles.control, { minHeight: 28 + fontSizeAdjustment, backgroundColor: props.backgroundColor }]}
    >
      {width > 0 && selectedIndex >= 0 && (
        <Animated.View style={[styles.highlight, { width: segmentWidth, backgroundColor: props.itemBgColor }, moved]} />
      )}
      {values.map((value, selectedSegmentIndex) => {
        const isSelected = selectedSegmentIndex === selectedIndex;
        return (
          <Pressable
            key={value}
            role="tab"
            aria-selected={isSelected}
            hitSlop={{ top: 8, bottom: 8 }}
            onPress={() => void onChange({ nativeEvent: { selectedSegmentIndex } })}
            style={styles.segment}
          >
            <Text
              numberOfLines={1}
              maxFontSizeMultiplier={MAX_SCALE_IN_BARS}
              style={[fontStyle, isSelected && props.activeFontStyle]}
            >
              {value}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
};

const styles = StyleSheet.create({
  control: { flexDirection: 'row', padding: MARGIN, borderRadius: 8 },
  highlight: { position: 'absolute', top: MARGIN, bottom: MARGIN, start: MARGIN, borderRadius: 7 },
  segment: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 4 },
});
