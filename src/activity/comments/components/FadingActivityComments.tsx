/*
 * Draws count placeholder rows in the shape of a comment, an avatar beside two lines of text, and
 * marks them as busy for screen readers.
 */
import { StyleSheet, View } from 'react-native';
import { LoadingPlaceholder } from '@/ui/loaders';
import { GUTTER } from '@/ui/theme';

/** Stands where comments will be. */
export const FadingActivityComments = ({ count = 1, duration = 3000 }: { count?: number; duration?: number }) => (
  <View aria-busy testID="comments-loading" style={styles.rows}>
    {Array.from({ length: count }, (_, at) => (
      <View key={at} style={styles.row}>
        <LoadingPlaceholder type="avatar" size={32} duration={duration} />
        <View style={styles.lines}>
          <LoadingPlaceholder height={14} width="40%" duration={duration} />
          <LoadingPlaceholder height={14} width="70%" duration={duration} />
        </View>
      </View>
    ))}
  </View>
);

/**
 * The flex of lines gives that column its width, from which the 40% and 70% of the placeholders
 * are taken.
 */
const styles = StyleSheet.create({
  rows: { marginHorizontal: GUTTER },
  row: { flexDirection: 'row', gap: 8, marginVertical: GUTTER },
  lines: { flex: 1, gap: 8 },
});
