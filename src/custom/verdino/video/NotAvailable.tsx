/*
 * Shows a fixed message over a dimmed area, for use in place of a video.
 */
import { StyleSheet, View } from 'react-native';
import { VerdinoText } from '../kit/VerdinoText';

export const NOT_AVAILABLE = 'This video is not available.';

/** Covers the place of a video that failed. */
export const NotAvailable = () => (
  <View style={styles.cover}>
    <VerdinoText text={NOT_AVAILABLE} color="#fff" style={styles.text} />
  </View>
);

/**
 * Being absolute, the cover fills its parent without moving what is beside it.
 */
const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.6)' },
  text: { fontSize: 16, textAlign: 'center' },
});
