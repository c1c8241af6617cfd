import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { LoadingPlaceholder, Outlines } from '../loaders';
import { GUTTER, useTheme } from '../theme';

interface Props {
  /** Of the face or picture at the start of each row. */
  avatarSize?: number;
  /** Below the title. */
  lines?: number;
}

/** Uneven, as texts are. */
const widths = ['62%', '45%', '70%', '54%'] as const;

/** The outline of a page of the usual list rows. */
export const RowPlaceholders = ({ avatarSize = 50, lines = 1 }: Props) => {
  const { global } = useTheme();
  const navigation = useNavigation();
  return (
    <Outlines count={8}>
      {(row) => (
        <View style={[global.listItem, styles.row]}>
          <LoadingPlaceholder type="avatar" size={avatarSize} navigation={navigation} />
          <View style={styles.texts}>
            <LoadingPlaceholder width={widths[row % widths.length]} navigation={navigation} />
            {Array.from({ length: lines }, (_line, line) => (
              <LoadingPlaceholder
                key={line}
                type="metaTextLine"
                width={widths[(row + line + 2) % widths.length]}
                navigation={navigation}
              />
            ))}
          </View>
        </View>
      )}
    </Outlines>
  );
};

const styles = StyleSheet.create({
  row: { alignItems: 'center', gap: 12, paddingHorizontal: GUTTER },
  texts: { flex: 1, gap: 9 },
});
