/*
 * Draws a small spinner in the accent colour, centred in the space its parent leaves it.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { ACCENT } from './theme';

export const BibleLoader = () => (
  <View style={styles.room}>
    <ActivityIndicator size="small" color={ACCENT} />
  </View>
);

const styles = StyleSheet.create({ room: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
