/*
 * Draws a small label with an icon, or whatever is passed as children, before one line of text,
 * and reacts to presses if it has a handler.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, type TextStyle } from 'react-native';
import { FilterLabel } from '@/ui/filters/FilterLabel';
import { Icon, type IconRecord } from '@/ui/icons';
import { withChoice } from '@/ui/pickers';
import { MAX_SCALE_IN_BARS, useTheme } from '@/ui/theme';

interface Props {
  /** What is chosen here, for a screen reader. */
  name?: string;
  label: string;
  icon?: IconRecord;
  /** Stands in the icon's place. */
  children?: ReactNode;
  /**
   * Leaving this out disables the pill.
   */
  onPress?: () => unknown;
  /**
   * Applied last, so it overrides the pill's own limits: GroupSelect replaces the maximum width of
   * 140 with one that depends on the device.
   */
  labelStyle?: TextStyle;
}

export function Pill({ name, label, icon, children, onPress, labelStyle }: Props) {
  const { global, colors } = useTheme();
  return (
    <FilterLabel
      aria-label={name && withChoice(name, label)}
      onPress={onPress}
      disabled={!onPress}
      style={pillStyles.container}
    >
      {children ?? <Icon icon={icon} tintColor={colors.textIconColor} styles={pillStyles.icon} />}
      <Text
        numberOfLines={1}
        maxFontSizeMultiplier={MAX_SCALE_IN_BARS}
        style={[global.textAlt, pillStyles.label, { color: colors.textColor }, labelStyle]}
      >
        {label}
      </Text>
    </FilterLabel>
  );
}

/**
 * Exported because PostInSelector also hands these to a custom button, which may rely on the names
 * of the keys.
 */
export const pillStyles = StyleSheet.create({
  container: { gap: 4, paddingStart: 6, paddingEnd: 9, marginEnd: 4 },
  icon: { width: 18, height: 18 },
  label: { maxWidth: 140 },
});
