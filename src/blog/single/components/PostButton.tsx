/*
 * Draws a pressable icon with an optional count beside it. The handler and the accessibility
 * states come from the caller and go on to the Pressable, and the selected state also picks the
 * icon's colour.
 */
import { Pressable, StyleSheet, Text, type PressableProps } from 'react-native';
import { Icon, type IconRecord } from '@/ui/icons';
import { useTheme } from '@/ui/theme';

interface Props extends Pick<PressableProps, 'onPress' | 'aria-label' | 'aria-selected' | 'aria-busy'> {
  icon: IconRecord;
  count?: number;
}

/** An icon that does something with a post. A selected one has the link colour. */
export function PostButton({ icon, count, ...button }: Props) {
  const { global, colors } = useTheme();
  // A count of 0 shows nothing, and the ternary keeps a bare 0 from landing outside a Text.
  return (
    <Pressable role="button" {...button} style={styles.button}>
      <Icon icon={icon} size={22} tintColor={button['aria-selected'] ? colors.linkColor : colors.textIconColor} />
      {count ? <Text style={global.itemMeta}>{count}</Text> : null}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { minWidth: 44, minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
});
