import type { TextStyle } from 'react-native';
import type { BlockStyle } from '@/api/records';
import { convertUnitLengthToNativeLength } from '@/ui/blockStyles';

/** What a block's style says of its letters. */
export const typeStyleOf = ({ fontSize, letterSpacing, textTransform, textDecoration }: BlockStyle): TextStyle => ({
  fontSize: convertUnitLengthToNativeLength(fontSize || undefined),
  letterSpacing: convertUnitLengthToNativeLength(letterSpacing || undefined),
  textTransform,
  textDecorationLine: textDecoration,
});
