import { StyleSheet, Text, View } from 'react-native';

/** Android's short message at the bottom of the screen. */
export const SystemToast = ({ text }: { text: string }) => (
  <View role="status" style={styles.place}>
    <Text style={styles.toast}>{text}</Text>
  </View>
);

const styles = StyleSheet.create({
  place: {
    // The page has it, phones don't.
    position: 'fixed' as 'absolute',
    bottom: 90,
    start: 24,
    end: 24,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  toast: {
    paddingVertical: 12,
    paddingHorizontal: 20,
    borderRadius: 24,
    overflow: 'hidden',
    backgroundColor: '#303030',
    color: '#fff',
    fontSize: 14,
    lineHeight: 19,
    textAlign: 'center',
  },
});
