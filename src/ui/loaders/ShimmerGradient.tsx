/*
 * Draws a strip 120 wide, filled with a gradient of two shades of `base`, alike at both ends; a
 * passed `style` can override its measures.
 */
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { shadeColor } from '@/lib/colors';

/** The highlight that runs over shimmering placeholders. */
export const ShimmerGradient = ({ base, style }: { base: string; style?: StyleProp<ViewStyle> }) => {
  const edge = shadeColor(base, 0.05);
  const backgroundImage = `linear-gradient(to left, ${edge}, ${shadeColor(base, 0.14)}, ${edge})`;
  return <View style={[{ height: '100%', width: 120, backgroundImage }, style]} />;
};
