import { StyleSheet, View, type ViewStyle } from 'react-native';

// React Native's types know no such style, browsers do.
const blur = { backdropFilter: 'blur(20px)' } as ViewStyle;

export const Blur = (_props: { isDark: boolean }) => <View style={[StyleSheet.absoluteFill, blur]} />;
