import { useState } from 'react';
import { Pressable, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n';
import { formatDate } from '@/lib/dates';
import { BottomModal } from '../modals';
import { PickerBar, Wheel } from '../pickers';
import { useTheme } from '../theme';

type Unit = 'day' | 'month' | 'year';

interface Bounds {
  minDate?: Date;
  maxDate?: Date;
}

const range = (from: number, to: number) => Array.from({ length: Math.max(0, to - from) + 1 }, (_, at) => from + at);

const clamp = (date: Date, { minDate, maxDate }: Bounds) => {
  if (minDate && date < minDate) return minDate;
  return maxDate && date > maxDate ? maxDate : date;
};

/** As the language writes them: 22 November 2033 is 11/22/2033 to some and 22.11.33 to others. */
const unitsOf = (language: string | undefined): Unit[] => {
  const sample = formatDate(language, false, 'L', false, true)(new Date(2033, 10, 22));
  const written: [Unit, string][] = [
    ['day', '22'],
    ['month', '11'],
    ['year', '33'],
  ];
  return written.sort(([, one], [, other]) => sample.indexOf(one) - sample.indexOf(other)).map(([unit]) => unit);
};

interface Column {
  values: number[];
  chosen: number;
  nameOf?: (value: number) => string;
  set: (value: number) => void;
}

interface WheelsProps extends Bounds {
  language?: string;
  date: Date;
  onChange: (date: Date) => void;
}

const Wheels = ({ language, date, onChange, minDate, maxDate }: WheelsProps) => {
  const [year, month, day] = [date.getFullYear(), date.getMonth(), date.getDate()];
  const [thisYear] = useState(() => new Date().getFullYear());
  const lastDayOf = (inYear: number, inMonth: number) => new Date(inYear, inMonth + 1, 0).getDate();
  const turnTo = (nextYear: number, nextMonth: number, nextDay: number) => {
    const next = new Date(nextYear, nextMonth, Math.min(nextDay, lastDayOf(nextYear, nextMonth)));
    onChange(clamp(next, { minDate, maxDate }));
  };
  const monthName = formatDate(language, false, 'MMMM', true, true);

  const columns: Record<Unit, Column> = {
    day: { values: range(1, lastDayOf(year, month)), chosen: day, set: (value) => turnTo(year, month, value) },
    month: {
      values: range(0, 11),
      chosen: month,
      nameOf: (value) => monthName(new Date(2000, value, 1)),
      set: (value) => turnTo(year, value, day),
    },
    year: {
      values: range(minDate?.getFullYear() ?? thisYear - 120, maxDate?.getFullYear() ?? thisYear + 20),
      chosen: year,
      set: (value) => turnTo(value, month, day),
    },
  };
  return (
    <View style={styles.wheels}>
      {unitsOf(language).map((unit) => {
        const { values, chosen, nameOf = String, set } = columns[unit];
        return (
          <View key={unit} style={unit === 'month' ? styles.wide : styles.narrow}>
            <Wheel
              choices={values.map((value) => ({ value: String(value), label: nameOf(value) }))}
              at={Math.max(0, values.indexOf(chosen))}
              onTurn={(at) => set(values[at]!)}
            />
          </View>
        );
      })}
    </View>
  );
};

interface Props extends Bounds {
  config: { language?: string };
  placeholderText?: string;
  accessibilityLabel?: string;
  textColor?: string;
  placeholderColor?: string;
  handleDateInput: (date: Date) => unknown;
  /** A date to show. */
  oldValue?: Date;
  dateFormate?: string;
  style?: StyleProp<ViewStyle>;
}

/** A field that holds a date, which is chosen on three wheels. */
export const DateInput = ({ config, handleDateInput, oldValue, dateFormate = 'L', style, ...props }: Props) => {
  const { placeholderText, textColor, placeholderColor, accessibilityLabel, ...bounds } = props;
  const { t } = useTranslation();
  const { colors, global } = useTheme();
  const [chosen, setChosen] = useState<Date>();
  const [turnedTo, setTurnedTo] = useState(() => new Date());
  const [isOpen, setIsOpen] = useState(false);
  const shown = oldValue ?? chosen;
  const text = shown && formatDate(config.language, false, dateFormate, false, true)(shown);
  const close = () => setIsOpen(false);
  const open = () => {
    setTurnedTo(clamp(shown ?? new Date(), bounds));
    setIsOpen(true);
  };

  return (
    <>
      <Pressable
        role="button"
        aria-expanded={isOpen}
        aria-label={[accessibilityLabel, text].filter(Boolean).join(', ')}
        onPress={open}
        style={style}
      >
        <Text style={[global.text, { color: text ? (textColor ?? colors.textColor) : placeholderColor }]}>
          {text ?? placeholderText ?? t('common:selectDate')}
        </Text>
      </Pressable>
      <BottomModal visible={isOpen} onRequestClose={close} modalProps={{ isTopOnly: true }}>
        <PickerBar
          cancelText={t('common:cancel')}
          doneText={t('common:confirm')}
          onCancel={close}
          onDone={() => {
            setChosen(turnedTo);
            close();
            handleDateInput(turnedTo);
          }}
        >
          <Wheels {...bounds} language={config.language} date={turnedTo} onChange={setTurnedTo} />
        </PickerBar>
      </BottomModal>
    </>
  );
};

const styles = StyleSheet.create({
  wheels: { flexDirection: 'row' },
  wide: { flex: 3 },
  narrow: { flex: 2 },
});
