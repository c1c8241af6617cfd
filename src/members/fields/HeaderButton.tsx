import { ActivityIndicator, StyleSheet, Text } from 'react-native';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { GUTTER, useTheme } from '@/ui/theme';

interface Props {
  label: string;
  onPress: () => unknown;
  /** A spinner stands in its place. */
  isBusy?: boolean;
  debounce?: number;
}

/** A word to press in a header. */
export const HeaderButton = ({ label, onPress, isBusy, debounce = 300 }: Props) => {
  const { global, colors } = useTheme();
  if (isBusy) return <ActivityIndicator color={colors.headerIconColor} style={styles.button} />;
  return (
    <DebouncedTouchable key={label} debounce={debounce} onPress={onPress} style={styles.button}>
      <Text numberOfLines={1} style={global.headerText}>
        {label}
      </Text>
    </DebouncedTouchable>
  );
};

const styles = StyleSheet.create({ button: { minHeight: 44, justifyContent: 'center', paddingHorizontal: GUTTER } });
