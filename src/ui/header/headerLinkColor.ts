import { isColorDark } from '@/lib/colors';
import type { ThemeColors } from '../theme';

/** For a word in a header that is drawn as a link. On a header that would hide it, it takes the colour of the icons. */
export const headerLinkColor = ({ headerBg, headerIconColor, linkColor }: ThemeColors) =>
  isColorDark(linkColor) === isColorDark(headerBg) ? headerIconColor : linkColor;
