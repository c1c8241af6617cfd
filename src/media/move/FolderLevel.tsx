/*
 * Draws the entries of one folder level as pressable rows, or a text when there are none. It holds
 * no state: the caller decides which entries belong here, whether an entry has children and what
 * entering one does.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { FolderEntry } from '@/api/records';
import { titleTrim } from '@/lib/text';
import { Icon, type GlyphName } from '@/ui/icons';
import { useTheme } from '@/ui/theme';

interface Props {
  /**
   * Drawn in the order given. Ids must be unique, as they are the row keys.
   */
  entries: readonly FolderEntry[];
  glyph: GlyphName;
  emptyText: string;
  /** The folder that is being moved. */
  dimmedId?: number;
  /**
   * Decides only whether the row gets an arrow; a row without children can be entered too.
   */
  hasChildren: (entry: FolderEntry) => boolean;
  /**
   * Called for the dimmed row too, so the caller has to handle entering the folder that is being
   * moved.
   */
  onEnter: (entry: FolderEntry) => void;
}

/** The folders or albums of one level. */
export const FolderLevel = ({ entries, glyph, emptyText, dimmedId, hasChildren, onEnter }: Props) => {
  const { global, colors } = useTheme();
  if (!entries.length) return <Text style={[global.itemMeta, styles.empty]}>{emptyText}</Text>;
  return (
    <View>
      {entries.map((entry, index) => (
        <Pressable
          key={entry.id}
          role="button"
          onPress={() => onEnter(entry)}
          style={[
            styles.row,
            index > 0 && { borderTopWidth: StyleSheet.hairlineWidth, borderColor: colors.borderColor },
            entry.id === dimmedId && styles.dimmed,
          ]}
        >
          <Icon icon={{ fontIconName: glyph, weight: 400 }} tintColor="#aaa" rtlStyleFix="handled" />
          <Text numberOfLines={2} style={[global.text, styles.title]}>
            {titleTrim(entry.title)}
          </Text>
          {hasChildren(entry) && (
            <Icon icon={{ fontIconName: 'angle-right', weight: 400 }} size={22} tintColor="#aaa" />
          )}
        </Pressable>
      ))}
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 14, minHeight: 56 },
  title: { flex: 1 },
  dimmed: { opacity: 0.5 },
  empty: { marginTop: 40, fontSize: 15, textAlign: 'center' },
});
