/*
 * Reduces the site's palette to the few colours that a form's fields are drawn with. Each getter
 * spreads what inkOf derives from one text colour, then adds label, border and background colours
 * from its own palette entries; the login and registration getters share one fixed line colour.
 */
import { shadeColor } from '@/lib/colors';
import type { ThemeColors } from '../theme';

/** What a form's fields are drawn with. */
export interface FormTheme {
  labelColor?: string;
  textColor?: string;
  borderColor?: string;
  backgroundColor?: string;
  placeholderColor?: string;
  inactiveTint?: string;
  tint?: string;
}

/**
 * One colour gives all the ink: '#102030' makes placeholders 'rgba(16,32,48,0.5)', while typed
 * text and the active tint keep it unshaded.
 */
const inkOf = (textColor: string | undefined): FormTheme => ({
  textColor,
  placeholderColor: shadeColor(textColor, 0.5),
  inactiveTint: shadeColor(textColor, 0.7),
  tint: textColor,
});

const faintLine = 'rgba(255,255,255,0.2)';

export const getFormTheme = (colors: ThemeColors): FormTheme => ({
  ...inkOf(colors.textColor),
  labelColor: colors.headingsColor,
  borderColor: colors.borderColor,
  backgroundColor: colors.bodyBg,
});

/** For the login's screens. */
export const getAuthFormTheme = (colors: ThemeColors): FormTheme => ({
  ...inkOf(colors.authFieldTextColor),
  labelColor: colors.authTextColor,
  borderColor: faintLine,
  backgroundColor: colors.authFieldBgColor,
});

/** For the registration's screens. */
export const getRegFormTheme = (colors: ThemeColors): FormTheme => ({
  ...inkOf(colors.regFieldTextColor),
  labelColor: colors.regTextColor,
  borderColor: faintLine,
  backgroundColor: colors.regFieldBgColor,
});
