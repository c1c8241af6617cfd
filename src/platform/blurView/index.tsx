import { BlurView } from 'expo-blur';
import { StyleSheet } from 'react-native';

/** Blurs what lies behind, as far as its parent reaches. */
export const AppBlurView = ({ isDark }: { isDark: boolean }) => (
  <BlurView intensity={60} tint={isDark ? 'dark' : 'light'} style={StyleSheet.absoluteFill} />
);
