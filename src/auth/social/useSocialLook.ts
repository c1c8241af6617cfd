import { getExternalCodeSetup } from '@/hooks';
import { useScreenProps } from '@/navigation';
import { isColorDark } from '@/lib/colors';
import { sourceFromConfigImage } from '@/store/config';

/**
 * The pages of the social login stand on the site's main colour. On most sites buttons, texts and fields are white
 * there; the style "light-content" gives them colours of their own.
 */
export const useSocialLook = () => {
  const { config, colors } = useScreenProps(['config', 'colors']);
  const { auth, customColors } = getExternalCodeSetup().cssApi;
  const backgroundColor = customColors.authBg ?? colors.primaryColor;
  const isWhite = (auth.style ?? config.styles.auth.style) !== 'light-content';
  const wanted = isWhite || isColorDark(backgroundColor) ? '#ffffff' : colors.authTextColor;
  // A site with dark pages has a light main colour, on which light text is lost.
  const isLost =
    !sourceFromConfigImage(config.login_background_img) && !isColorDark(backgroundColor) && !isColorDark(wanted);
  const color = isLost ? '#000000' : wanted;
  return { backgroundColor, isWhite, color };
};
