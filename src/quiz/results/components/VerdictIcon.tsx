/*
 * Holds the icons and colours that tell right from wrong, and the large icon that combines them.
 */
import { Icon, type IconStyle } from '@/ui/icons';
import { SUCCESS_COLOR, WARNING_COLOR } from '@/ui/theme';

export const correctIcon = { fontIconName: 'check', weight: 200 } as const;
export const inCorrectIcon = { fontIconName: 'times', weight: 200 } as const;

/**
 * An undefined verdict counts as not right, so it gets the warning colour, just as `VerdictIcon`
 * then shows the cross.
 */
export const verdictColor = (isRight: boolean | undefined) => (isRight ? SUCCESS_COLOR : WARNING_COLOR);

/** The large check or cross for a whole answer or quiz. */
export const VerdictIcon = ({ isRight, style }: { isRight: boolean | undefined; style?: IconStyle }) => (
  <Icon
    icon={isRight ? correctIcon : inCorrectIcon}
    size={50}
    tintColor={verdictColor(isRight)}
    styles={style}
    rtlStyleFix="handled"
  />
);
