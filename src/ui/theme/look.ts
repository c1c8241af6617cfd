import { useTranslation, type Translate } from '@/i18n';
import { useTheme, type GlobalStyles, type ThemeColors } from './index';

/** What shared parts draw with. Whoever shows them may give their own. */
export interface Look {
  global?: GlobalStyles;
  colors?: ThemeColors;
  t?: Translate;
}

export const useLook = (given: Look = {}): Required<Look> => {
  const theme = useTheme();
  const { t } = useTranslation();
  return { global: given.global ?? theme.global, colors: given.colors ?? theme.colors, t: given.t ?? t };
};
