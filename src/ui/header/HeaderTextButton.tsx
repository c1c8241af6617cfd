import { ActivityIndicator, StyleSheet, Text, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { DebouncedTouchable, type DebouncedTouchableProps } from '../buttons/DebouncedTouchable';
import { GUTTER, useTheme } from '../theme';

interface Props extends Omit<DebouncedTouchableProps, 'style'> {
  label: string;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /** It stands at the start of the bar. */
  isFirst?: boolean;
  /** A spinner stands in its place. */
  isBusy?: boolean;
}

/**
 * A word to press in a header, such as "Save". Its children stand before the word. It is as large as a finger needs,
 * unless a `hitSlop` sees to that.
 */
export const HeaderTextButton = ({ label, textStyle, isFirst, isBusy, style, children, ...touchable }: Props) => {
  const { global, colors } = useTheme();
  const box = [styles.button, !touchable.hitSlop && styles.target, isFirst && styles.first, style];
  if (isBusy) return <ActivityIndicator color={colors.headerIconColor} style={box} />;
  return (
    <DebouncedTouchable debounce={0} {...touchable} style={box}>
      {children}
      <Text numberOfLines={1} style={[global.headerTextButton, styles.label, textStyle]}>
        {label}
      </Text>
    </DebouncedTouchable>
  );
};

const styles = StyleSheet.create({
  button: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
  target: { minWidth: 44, minHeight: 44 },
  first: { justifyContent: 'flex-start', paddingStart: GUTTER - 6 },
  label: { flexShrink: 1 },
});
