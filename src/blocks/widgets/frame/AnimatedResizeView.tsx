import { useState, type ComponentType, type ReactNode } from 'react';
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

/** Takes its children's first height at once, and slides to every later one. */
export function AnimatedResizeView({ children }: { children: ReactNode }) {
  const [firstHeight, setFirstHeight] = useState<number>();
  const firstLayout = firstHeight === undefined;
  const height = useSharedValue<number | undefined>(undefined);
  const motion = useAnimatedStyle(() => (height.value === undefined ? {} : { height: height.value }));

  const follow = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    // A screen that is covered has no size in the browser.
    if (!layout.width) return;
    height.set(firstLayout ? layout.height : withTiming(layout.height, { duration: 200 }));
    if (firstLayout) setFirstHeight(layout.height);
  };
  return (
    <Animated.View style={[styles.outer, { height: firstHeight }, motion]}>
      <View onLayout={follow} style={!firstLayout && styles.inner}>
        {children}
      </View>
    </Animated.View>
  );
}

export const withAnimatedResize =
  () =>
  <Props extends object>(Component: ComponentType<Props>) =>
    function WithAnimatedResize(props: Props) {
      return (
        <AnimatedResizeView>
          <Component {...props} />
        </AnimatedResizeView>
      );
    };

const styles = StyleSheet.create({
  outer: { overflow: 'hidden' },
  // It keeps its own height while the outer one moves.
  inner: { position: 'absolute', top: 0, start: 0, width: '100%' },
});
