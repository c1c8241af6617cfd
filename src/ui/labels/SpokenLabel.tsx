import { StyleSheet, View } from 'react-native';

/**
 * What others see by a dot or a colour, for screen readers. It stands in an element that is read as one; it has that
 * element's size, since Android leaves out what has none.
 */
export const SpokenLabel = ({ children }: { children: string }) => (
  <View role="img" aria-label={children} pointerEvents="none" style={StyleSheet.absoluteFill} />
);
