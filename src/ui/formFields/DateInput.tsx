import { useState } from 'react';
import { Pressable, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { formatDate } from '@/lib/dates';
import { isIos } from '@/platform/os';
import { DatePicker, withChoice } from '../pickers';
import { useTheme } from '../theme';

interface Props {
  config: { language?: string };
  minDate?: Date;
  maxDate?: Date;
  placeholderText?: string;
  accessibilityLabel?: string;
  textColor?: string;
  placeholderColor?: string;
  handleDateInput: (date: Date) => unknown;
  /** An empty one takes today's date, which it shows, from a picker that was closed over it. */
  isRequired?: boolean;
  /** A date to show. */
  oldValue?: Date;
  dateFormate?: string;
  style?: StyleProp<ViewStyle>;
}

/**
 * Before 1970 the app's JavaScript and the phone's picker may count an hour apart, since only the picker knows the clocks
 * of those years. At noon both are on the same day.
 */
const atNoon = (day: Date) => new Date(new Date(day).setHours(12, 0, 0, 0));

/**
 * A field that holds a date, which is chosen as on the phone: in place on iOS, in a dialog on Android. Until one is
 * chosen it shows today's, as the phones' pickers do, unless it has a placeholder.
 */
export const DateInput = ({ config, handleDateInput, oldValue, dateFormate = 'L', style, ...props }: Props) => {
  const { placeholderText, textColor, placeholderColor, accessibilityLabel } = props;
  const { colors, global } = useTheme();
  const [chosen, setChosen] = useState<Date>();
  const [today] = useState(() => new Date());
  const [isOpen, setIsOpen] = useState(false);
  const shown = oldValue ?? chosen;
  const picker = (
    <DatePicker
      mode="date"
      value={atNoon(shown ?? today)}
      takesShown={props.isRequired && !shown}
      earliest={props.minDate}
      latest={props.maxDate}
      language={config.language}
      accessibilityLabel={accessibilityLabel}
      textColor={textColor}
      onPick={(date) => {
        setChosen(date);
        handleDateInput(date);
      }}
      onClose={() => setIsOpen(false)}
    />
  );
  if (isIos) return <View style={[style, styles.inPlace]}>{picker}</View>;

  const write = formatDate(config.language, false, dateFormate, false, true);
  const text = shown && write(shown);
  return (
    <>
      <Pressable
        role="button"
        aria-expanded={isOpen}
        aria-label={withChoice(accessibilityLabel, text)}
        onPress={() => setIsOpen(true)}
        style={style}
      >
        <Text style={[global.text, { color: text ? (textColor ?? colors.textColor) : placeholderColor }]}>
          {text ?? placeholderText ?? write(today)}
        </Text>
      </Pressable>
      {isOpen && picker}
    </>
  );
};

const styles = StyleSheet.create({
  inPlace: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-start' },
});
