/*
 * Fills its parent with a view that blurs what is behind, whatever `isDark` says.
 */
import { StyleSheet, View } from 'react-native';
import { blurBehind } from './blur';

export const Blur = (_props: { isDark: boolean }) => <View style={[StyleSheet.absoluteFill, blurBehind]} />;
