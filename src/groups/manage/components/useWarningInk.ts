import { isColorDark } from '@/lib/colors';
import { useTheme } from '@/ui/theme';

/** The colour of a label that deletes something. The warning colour can't be read on a dark button. */
export const useWarningInk = () => {
  const { colors } = useTheme();
  return isColorDark(colors.secondaryButtonBg) ? colors.secondaryButtonColor : colors.warningColor;
};
