/*
 * Lays a blurring view over its whole parent; `isDark` changes nothing here.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native';

const blurred = { backdropFilter: 'blur(24px)' } as ViewStyle;

export const AppBlurView = (_props: { isDark: boolean }) => <View style={[StyleSheet.absoluteFill, blurred]} />;
