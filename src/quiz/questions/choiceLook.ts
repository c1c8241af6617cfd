import type { RadioListProps } from '@/content/html/RadioList';
import { isColorDark } from '@/lib/colors';
import { useTheme } from '@/ui/theme';

export const slideHorizontalPadding = { paddingHorizontal: 20 };

/** Rows and boxes are white, and so is the card on many sites. */
export const outline = { borderWidth: 1, borderColor: 'rgba(128,128,128,0.22)' };
export const rowStyle = { ...slideHorizontalPadding, ...outline };

/** How a question's options look: props for `RadioList`. */
export function useChoiceLook() {
  const { global, colors } = useTheme();
  return {
    uncheckedColor: colors.descTextColor,
    checkedColor: isColorDark(colors.bodyFrontBg) ? colors.textColor : 'rgba(18, 43, 70, 1)',
    checkedIconColor: colors.highlightColor,
    checkedIcon: { fontIconName: 'check', weight: 100 },
    uncheckedIcon: { fontIconName: 'circle', weight: 400 },
    iconStyle: { width: 22, height: 22 },
    elevateSelected: true,
    backgroundColor: colors.bodyFrontBg,
    itemStyle: rowStyle,
    textStyle: global.quizQuestionText,
    rowDirection: 'column',
  } satisfies Partial<RadioListProps>;
}
