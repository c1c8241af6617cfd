import { getExternalCodeSetup } from '@/hooks';
import { useScreenProps } from '@/navigation';
import { isColorDark } from '@/lib/colors';

/**
 * The pages of the social login stand on the site's main colour. On most sites buttons, texts and fields are white
 * there; the style "light-content" gives them colours of their own.
 */
export const useSocialLook = () => {
  const { config, colors } = useScreenProps(['config', 'colors']);
  const { auth, customColors } = getExternalCodeSetup().cssApi;
  const backgroundColor = customColors.authBg ?? colors.primaryColor;
  const isWhite = (auth.style ?? config.styles.auth.style) !== 'light-content';
  const color = isWhite || isColorDark(backgroundColor) ? '#ffffff' : colors.authTextColor;
  return { backgroundColor, isWhite, color };
};
