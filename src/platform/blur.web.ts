/*
 * A style for browsers that blurs whatever lies behind its view.
 */
import type { ViewStyle } from 'react-native';

export const blurBehind = { backdropFilter: 'blur(24px)' } as ViewStyle;
