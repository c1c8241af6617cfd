import { getColorBrightness } from '@/lib/colors';
import type { ThemeColors } from '../theme';

/** Two colours of less difference in brightness are hard to tell apart. */
const LEAST_DIFFERENCE = 50;

/** For the icons of a header that has the page's background. Light ones, made for a dark header, would be lost there. */
export const headerIconOnPage = ({ headerIconColor, headerBg, bodyFrontBg }: ThemeColors) => {
  const page = getColorBrightness(bodyFrontBg);
  const [icon, header] = [headerIconColor, headerBg].map((color) => Math.abs(getColorBrightness(color) - page));
  return icon! < LEAST_DIFFERENCE && header! > icon! ? headerBg : headerIconColor;
};
