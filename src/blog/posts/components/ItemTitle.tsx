import { Text, type TextProps } from 'react-native';
import { linesOf } from '@/ui/react/useHasLargeText';
import type { GlobalStyles } from '@/ui/theme';

/** The title of a list's row. */
export const ItemTitle = ({ global, style, ...text }: TextProps & { global: GlobalStyles }) => (
  <Text numberOfLines={linesOf(2)} {...text} style={[global.itemTitle, style]} />
);
