import type { RadioListProps } from '@/content/html/RadioList';
import { isColorDark } from '@/lib/colors';
import { useTheme } from '@/ui/theme';

export const slideHorizontalPadding = { paddingHorizontal: 20 };

/** How a question's options look: props for `RadioList`. */
export function useChoiceLook() {
  const { global, colors } = useTheme();
  return {
    uncheckedColor: '#C3C5CA',
    checkedColor: isColorDark(colors.bodyFrontBg) ? colors.textColor : 'rgba(18, 43, 70, 1)',
    checkedIconColor: colors.highlightColor,
    checkedIcon: { fontIconName: 'check', weight: 100 },
    uncheckedIcon: { fontIconName: 'circle', weight: 400 },
    iconStyle: { width: 22, height: 22 },
    elevateSelected: true,
    backgroundColor: colors.bodyFrontBg,
    itemStyle: slideHorizontalPadding,
    textStyle: global.quizQuestionText,
    rowDirection: 'column',
  } satisfies Partial<RadioListProps>;
}
