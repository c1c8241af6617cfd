/*
 * Renders one selectable row with optional icons, a title and a subtitle. The end of the row holds
 * a single element: the spinner while loading, else the given right icon, else the arrow if asked
 * for. It keeps no state, so the parent decides which row is selected.
 */
import type { ReactNode } from 'react';
import {
  ActivityIndicator,
  StyleSheet,
  Text,
  View,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Icon } from '@/ui/icons';
import { GUTTER, useTheme } from '@/ui/theme';

interface Props {
  title: string;
  subtitle?: string;
  leftIcon?: ReactNode;
  rightIcon?: ReactNode;
  loading?: boolean;
  showRightArrow?: boolean;
  /** For screen readers. */
  isSelected?: boolean;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  titleBoxStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
}

export function SelectListItem({ title, subtitle, leftIcon, rightIcon, loading, showRightArrow, ...props }: Props) {
  const { global, colors } = useTheme();
  // Without showRightArrow this is false or undefined, which React renders as nothing.
  const arrow = showRightArrow && (
    <Icon fontIconName="angle-right" weight={400} size={22} tintColor={colors.descLightTextColor} />
  );
  // The row is announced as a radio button, so isSelected has no visual effect here; a visible
  // mark must come from an icon or a style.
  return (
    <DebouncedTouchable
      accessibilityRole="radio"
      aria-checked={props.isSelected}
      onPress={props.onPress}
      style={[global.bottomBorder, styles.row, { backgroundColor: colors.bodyFrontBg }, props.style]}
    >
      {leftIcon}
      <View style={[styles.texts, props.titleBoxStyle]}>
        <Text style={[global.text, props.titleStyle]}>{title}</Text>
        {subtitle ? <Text style={global.itemMeta}>{subtitle}</Text> : null}
      </View>
      {loading ? <ActivityIndicator size="small" /> : rightIcon || arrow}
    </DebouncedTouchable>
  );
}

/**
 * The texts take all the width that is left, which pushes the last element to the edge.
 */
const styles = StyleSheet.create({
  row: { minHeight: 60, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: GUTTER },
  texts: { flex: 1, paddingVertical: 8 },
});
