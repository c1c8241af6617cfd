import { isColorDark } from '@/lib/colors';
import { DatePicker as PhonePicker, type DatePickerProps } from '@/platform/datePicker';
import { useLook } from '../theme/look';

export type Props = Omit<DatePickerProps, 'confirm' | 'cancel' | 'isDark' | 'accentColor'>;

/** The phone's own picker for a day or a time, in the app's colours. Browsers have none that looks like a phone's. */
export const DatePicker = (props: Props) => {
  const { t, colors } = useLook();
  return (
    <PhonePicker
      textColor={colors.textColor}
      {...props}
      isDark={isColorDark(colors.bodyFrontBg)}
      accentColor={colors.highlightColor}
      confirm={{ label: t('common:confirm'), textColor: colors.highlightColor }}
      cancel={{ label: t('common:cancel'), textColor: colors.warningColor }}
    />
  );
};
