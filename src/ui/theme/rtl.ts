import type { TextStyle, ViewStyle } from 'react-native';
import { isRtl } from '@/platform/layoutDirection';

/** Lets a text be written from right to left in a language that does; otherwise gives the fallback. */
export const textRTLStyleFix = (style: TextStyle = {}, fallback: TextStyle = {}): TextStyle =>
  isRtl() ? { writingDirection: 'rtl', ...style } : fallback;

/** Mirrors what points sideways, such as an arrow. */
export const viewRTLStyleFix = (style: ViewStyle = {}, fallback: ViewStyle = {}): ViewStyle =>
  isRtl() ? { transform: [{ scaleX: -1 }], ...style } : fallback;

export const gradientViewRTLFix = <Point>({ start, end }: { start: Point; end: Point }) =>
  isRtl() ? { start: end, end: start } : { start, end };
