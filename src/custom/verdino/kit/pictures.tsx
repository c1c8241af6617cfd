import { StyleSheet, View, type ViewProps } from 'react-native';
import { AppImage, GradientView } from '@/kit';

/** A frame that the picture fills, under its children. Without a picture the frame stays, in its own colour. */
export const Picture = ({ uri, style, children, ...frame }: ViewProps & { uri?: string }) => (
  <View {...frame} style={[styles.frame, style]}>
    <AppImage source={{ uri }} resizeMode="cover" style={StyleSheet.absoluteFill} />
    {children}
  </View>
);

/** Covers its parent, from top to bottom unless a CSS direction is given. */
export const Gradient = ({ colors, direction = 'to bottom' }: { colors: string[]; direction?: string }) => (
  <GradientView style={styles.cover} gradientString={`linear-gradient(${direction}, ${colors.join(', ')})`} />
);

/** Covers its parent in one colour. */
export const Overlay = ({ color }: { color: string }) => <View style={[styles.cover, { backgroundColor: color }]} />;

export const circle = (size: number) => ({ width: size, height: size, borderRadius: size / 2 });

const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  cover: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
