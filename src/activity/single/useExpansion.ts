import { StyleSheet } from 'react-native';
import { interpolate, useAnimatedStyle, useDerivedValue, useSharedValue } from 'react-native-reanimated';
import { EDITOR_MAX_HEIGHT, EDITOR_MIN_HEIGHT } from './sizes';

const HAIRLINE = StyleSheet.hairlineWidth;

function topEdge(opened: number) {
  'worklet';
  const radius = 10 * opened;
  return { borderTopWidth: HAIRLINE * (1 - opened), borderTopLeftRadius: radius, borderTopRightRadius: radius };
}

/** As the editor is dragged open, the page dims and the bar turns into a sheet with round corners. */
export function useExpansion() {
  const height = useSharedValue(0);
  const opened = useDerivedValue(() =>
    interpolate(height.get(), [EDITOR_MIN_HEIGHT, EDITOR_MAX_HEIGHT], [0, 1], 'clamp'),
  );
  return {
    /** Receives the editor's height. */
    height,
    backdrop: useAnimatedStyle(() => ({ opacity: opened.get() })),
    bar: useAnimatedStyle(() => topEdge(opened.get())),
    replyHeader: useAnimatedStyle(() => ({ ...topEdge(opened.get()), paddingVertical: 8 + 3 * opened.get() })),
    editor: useAnimatedStyle(() => ({ marginTop: 10 * opened.get() })),
  };
}

export type Expansion = ReturnType<typeof useExpansion>;
