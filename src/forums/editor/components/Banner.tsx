/*
 * Draws one row of icon, translated label and text. It keeps no state and handles no press, so a
 * caller that wants one, such as the forum picker, wraps it in a Pressable.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { TextKey } from '@/i18n';
import { Icon } from '@/ui/icons';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';

/** Says where the text will go: into which forum, or in answer to what. */
export function Banner({ icon, label, text }: { icon: 'comments' | 'reply'; label: TextKey; text: string }) {
  const { t, global, colors } = useLook();
  return (
    <View style={[global.bottomBorder, styles.row]}>
      <Icon fontIconName={icon} weight={400} size={20} tintColor={colors.descTextColor} />
      <Text style={[global.itemText, { color: colors.descTextColor }]}>{t(label)}</Text>
      <Text numberOfLines={1} style={[global.itemAuthorName, styles.text]}>
        {text}
      </Text>
    </View>
  );
}

/**
 * The text takes the width that icon and label leave, so a long name is cut short on its single
 * line.
 */
const styles = StyleSheet.create({
  row: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: GUTTER },
  text: { flex: 1 },
});
