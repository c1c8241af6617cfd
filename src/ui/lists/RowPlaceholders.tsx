import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { LoadingPlaceholder } from '../loaders';
import { GUTTER, useTheme } from '../theme';

interface Props {
  rows?: number;
  /** Of the face or picture at the start of each row; 0 for rows without one. */
  avatarSize?: number;
  /** Below the title. */
  lines?: number;
}

/** Uneven, as texts are. */
const widths = ['62%', '45%', '70%', '54%'] as const;

/** The outline of rows that are on their way. */
export const RowPlaceholders = ({ rows = 8, avatarSize = 50, lines = 1 }: Props) => {
  const { global } = useTheme();
  const navigation = useNavigation();
  return (
    <View accessible role="progressbar" aria-busy>
      {Array.from({ length: rows }, (_, row) => (
        <View key={row} style={[global.listItem, styles.row]}>
          {avatarSize > 0 && <LoadingPlaceholder type="avatar" size={avatarSize} navigation={navigation} />}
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
      ))}
    </View>
  );
};

const styles = StyleSheet.create({
  row: { alignItems: 'center', gap: 12, paddingHorizontal: GUTTER },
  texts: { flex: 1, gap: 9 },
});
