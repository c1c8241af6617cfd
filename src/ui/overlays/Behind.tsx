import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

interface Props {
  isCovered: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/**
 * What lies behind a layer: screen readers skip it while it is covered. On a phone the layer can't see to that itself.
 * Were the view collapsable, each change would take all that it holds off the screen and put it back, and a field or a
 * screen reader would lose its focus.
 */
export const Behind = ({ isCovered, style, children }: Props) => (
  <View aria-hidden={isCovered} collapsable={false} style={[styles.fill, style]}>
    {children}
  </View>
);

const styles = StyleSheet.create({ fill: { flex: 1 } });
