/*
 * Draws a full-width press target with the translated label, kept clear of the screen's unsafe
 * edges at the left, right and bottom. While `loading` is set it adds a spinner and reports itself
 * busy, but a press still calls `onPress`, so whoever passes the handler decides what a repeated
 * press does.
 */
import { ActivityIndicator, StyleSheet, Text, TouchableWithoutFeedback, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import type { Look } from '../theme/look';

interface Props extends Required<Look> {
  loading?: boolean;
  /**
   * Adds a margin of 20 below the button.
   */
  isRenderedInMainNavigator?: boolean;
  onPress?: () => unknown;
}

/** Brings the next page where a list doesn't load it by itself. */
export const LoadMoreButton = ({ global, colors, t, loading, isRenderedInMainNavigator, onPress }: Props) => (
  <SafeAreaView edges={['left', 'right', 'bottom']}>
    <TouchableWithoutFeedback
      accessibilityRole="button"
      accessibilityLabel={t('list:loadMore')}
      aria-busy={loading}
      onPress={() => void onPress?.()}
    >
      <View style={[global.loadMoreButton, isRenderedInMainNavigator && styles.aboveTabBar]}>
        <Text style={global.loadMoreButtonText}>{t('list:loadMore')}</Text>
        {loading && <ActivityIndicator size="small" color={colors.primaryButtonColor} style={styles.spinner} />}
      </View>
    </TouchableWithoutFeedback>
  </SafeAreaView>
);

/**
 * The spinner is placed absolutely, so the label doesn't shift when it appears.
 */
const styles = StyleSheet.create({
  aboveTabBar: { marginBottom: 20 },
  spinner: { position: 'absolute', end: 30 },
});
