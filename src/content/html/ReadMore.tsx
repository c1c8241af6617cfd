import { Pressable, StyleSheet, Text, type StyleProp, type TextStyle } from 'react-native';
import { useLook, type Look } from '@/ui/theme/look';

interface Props extends Look {
  isExpanded?: boolean;
  /** Without it this is only the label, for a button of the caller's. */
  onPress?: () => void;
  style?: StyleProp<TextStyle>;
}

/** Shows the rest of a long text, or only its beginning again. */
export function ReadMore({ isExpanded = false, onPress, style, ...look }: Props) {
  const { t, global } = useLook(look);
  const label = <Text style={[global.readMore, style]}>{t(isExpanded ? 'common:readLess' : 'common:readMore')}</Text>;
  if (!onPress) return label;
  return (
    <Pressable accessibilityRole="button" onPress={onPress} hitSlop={12} style={styles.toggle}>
      {label}
    </Pressable>
  );
}

const styles = StyleSheet.create({ toggle: { alignSelf: 'flex-start', paddingVertical: 2 } });
