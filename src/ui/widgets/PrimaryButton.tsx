/*
 * Draws an `AppButton` in the theme's primary colours, with `title` as its label. The caller's
 * styles come last and so win, and a passed `spinnerColor` replaces the default too.
 */
import { AppButton, type AppButtonProps } from '../buttons';
import { useTheme } from '../theme';

interface Props extends Omit<AppButtonProps, 'label'> {
  title: string;
}

/** The one button that a screen is about. */
export const PrimaryButton = ({ title, style, labelStyle, ...button }: Props) => {
  const { primaryButtonBg, primaryButtonColor } = useTheme().colors;
  return (
    <AppButton
      label={title}
      spinnerColor={primaryButtonColor}
      {...button}
      style={[{ backgroundColor: primaryButtonBg }, style]}
      labelStyle={[{ color: primaryButtonColor }, labelStyle]}
    />
  );
};
