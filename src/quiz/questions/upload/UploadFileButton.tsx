/*
 * Draws a pill that holds either a spinner or an icon and a title. `showLoading` wins over both,
 * yet the title stays as the accessibility label, so the busy button keeps its name for screen
 * readers.
 */
import { memo } from 'react';
import { ActivityIndicator, StyleSheet, Text, type StyleProp, type TextStyle } from 'react-native';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Icon, type IconRecord } from '@/ui/icons';
import { FontWeights, type GlobalStyles } from '@/ui/theme';

export interface UploadFileButtonProps {
  onPress: () => unknown;
  showIcon: boolean;
  showLoading: boolean;
  /**
   * An empty string draws no icon, even when `showIcon` is true.
   */
  icon?: IconRecord | '';
  title?: string;
  tintColor?: string;
  textStyle?: StyleProp<TextStyle>;
  global: GlobalStyles;
}

/**
 * Props are compared shallowly, so a new `onPress` function is enough to draw it again.
 */
export const UploadFileButton = memo((props: UploadFileButtonProps) => {
  const { onPress, showIcon, showLoading, icon, title, tintColor, textStyle, global } = props;
  return (
    <DebouncedTouchable accessibilityLabel={title} aria-busy={showLoading} onPress={onPress} style={styles.pill}>
      {showLoading && <ActivityIndicator size="small" color={tintColor} />}
      {!showLoading && showIcon && !!icon && <Icon icon={icon} size={20} tintColor={tintColor} rtlStyleFix="handled" />}
      {!showLoading && !!title && (
        <Text numberOfLines={1} style={[global.secondaryButtonLabel, styles.title, textStyle]}>
          {title}
        </Text>
      )}
    </DebouncedTouchable>
  );
});

/**
 * The radius is half the minimum height, 44 / 2 = 22, which makes the ends round.
 */
const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minWidth: 140,
    maxWidth: '100%',
    minHeight: 44,
    paddingHorizontal: 20,
    borderRadius: 22,
    backgroundColor: 'rgba(128,128,128,0.14)',
  },
  title: { flexShrink: 1, fontWeight: FontWeights.bold },
});
