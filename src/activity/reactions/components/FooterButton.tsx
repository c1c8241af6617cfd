/*
 * Draws the pressable icon and label that the like and comment buttons share. The size picks the
 * label's font and the gap; the icon comes ready-made, so the caller has to size it from
 * buttonSizes itself.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';
import { shadeColor } from '@/lib/colors';
import { useTheme } from '@/ui/theme';

export const buttonSizes = { small: { icon: 24, label: 15, gap: 5 }, large: { icon: 28, label: 18, gap: 7 } };
export type ButtonSize = keyof typeof buttonSizes;

/**
 * Pressable's style may be a function, but here it is a plain one, since the button merges it with
 * its own pressed state.
 */
interface Props extends Omit<PressableProps, 'style'> {
  size: ButtonSize;
  icon?: ReactNode;
  label?: string;
  color?: string;
  style?: StyleProp<ViewStyle>;
}

/** An icon with a label, as under a post. */
export function FooterButton({ size, icon, label, color, style, ...pressable }: Props) {
  const { global, colors } = useTheme();
  const { label: fontSize, gap } = buttonSizes[size];
  // The fixed colour is used when shadeColor gives no result. The highlight comes last in the
  // styles, so it wins over the caller's background.
  const highlight = { backgroundColor: shadeColor(colors.borderColor, 0.6) ?? '#fafafa' };
  return (
    <Pressable
      role="button"
      aria-label={label}
      {...pressable}
      style={({ pressed }) => [styles.button, { gap }, style, pressed && highlight]}
    >
      {icon}
      <Text numberOfLines={1} style={[global.activityButtonLabel, styles.label, { fontSize, color }]}>
        {label}
      </Text>
    </Pressable>
  );
}

/**
 * The label may shrink, so a long one is cut to its single line instead of pushing the icon out.
 */
const styles = StyleSheet.create({
  button: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    userSelect: 'none',
  },
  label: { flexShrink: 1, marginTop: 0 },
});
