/*
 * Draws a switch from a pressable, a track and a thumb laid over it, in the sizes that `select`
 * gives for the imitated phone. It keeps no state: a press only reports the opposite of `value`,
 * and the thumb moves once the parent passes the new one.
 */
import { Pressable, StyleSheet, View, type SwitchProps, type ViewStyle } from 'react-native';
import { select } from '../os';

const shapes = {
  ios: { width: 51, height: 31, track: 31, thumb: 27, inset: 2, off: '#e9e9ea', thumbColor: '#fff' },
  android: {
    width: 40,
    height: 20,
    track: 14,
    thumb: 20,
    inset: 0,
    off: 'rgba(120,120,120,0.4)',
    thumbColor: '#f4f4f4',
  },
};

/** Drawn as the imitated phone draws it. */
export const Switch = ({
  value = false,
  onValueChange,
  disabled,
  trackColor,
  thumbColor,
  style,
  ...others
}: SwitchProps) => {
  const shape = select(shapes);
  const { width, height, track, thumb, inset } = shape;
  // The default is taken for each state on its own, so `trackColor` may name just one.
  const backgroundColor = (value ? trackColor?.true : trackColor?.false) ?? (value ? '#34c759' : shape.off);
  // Distance from the start edge: on iOS 2 when off and 51 - 27 - 2 = 22 when on, on Android 0 and
  // 40 - 20 - 0 = 20.
  const moved = { start: value ? width - thumb - inset : inset, transitionProperty: 'all', transitionDuration: '0.2s' };
  return (
    <Pressable
      role="switch"
      aria-checked={value}
      aria-label={others['aria-label'] ?? others.accessibilityLabel}
      disabled={disabled ?? false}
      hitSlop={10}
      onPress={() => void onValueChange?.(!value)}
      style={[{ width, height }, styles.row, disabled && styles.faint, style]}
    >
      <View style={{ height: track, borderRadius: track / 2, backgroundColor }} />
      <View
        style={[
          styles.thumb,
          { width: thumb, height: thumb, top: (height - thumb) / 2, backgroundColor: thumbColor ?? shape.thumbColor },
          moved as ViewStyle,
        ]}
      />
    </Pressable>
  );
};

const styles = StyleSheet.create({
  row: { justifyContent: 'center' },
  faint: { opacity: 0.5 },
  thumb: { position: 'absolute', borderRadius: 14, boxShadow: '0 1px 3px rgba(0,0,0,0.3)' },
});
