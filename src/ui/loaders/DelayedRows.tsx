import { StyleSheet, View, type DimensionValue } from 'react-native';
import { GUTTER, useTheme } from '../theme';
import { LoadingPlaceholder } from './LoadingPlaceholder';
import { Outlines } from './Outlines';

interface Props {
  /** Without it there is one row, which keeps its separator: more rows follow it. */
  count?: number;
  /** In milliseconds; without one the rows show at once. */
  delay?: number;
  avatarSize: number;
  /** Makes the picture a square with such corners. */
  cornerRadius?: number;
  /** The widths of the text lines. */
  lines?: DimensionValue[];
  /** Added to the gutter. */
  indent?: number;
}

/** The outline of a few rows with a picture and texts, whose separators begin beside the picture. */
export const DelayedRows = ({ count, delay, avatarSize, cornerRadius, lines = ['40%', '80%'], indent = 0 }: Props) => {
  const { colors } = useTheme();
  const separator = { borderBottomWidth: StyleSheet.hairlineWidth, borderColor: colors.borderColor };
  return (
    <Outlines count={count} delay={delay} style={{ paddingStart: GUTTER + indent }}>
      {(row) => (
        <View style={styles.row}>
          <LoadingPlaceholder
            type="image"
            width={avatarSize}
            height={avatarSize}
            borderRadius={cornerRadius ?? avatarSize / 2}
          />
          <View style={[styles.texts, { minHeight: avatarSize + 24 }, row + 1 !== count && separator]}>
            {lines.map((width, line) => (
              <LoadingPlaceholder key={line} width={width} />
            ))}
          </View>
        </View>
      )}
    </Outlines>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, justifyContent: 'center', gap: 6, paddingEnd: GUTTER },
});
