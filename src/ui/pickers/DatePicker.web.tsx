/*
 * Builds date and time pickers from turning wheels. A wheel's rows are complete Date values, each
 * differing from the current value in one unit, so turning it hands on a finished date and the
 * other wheels are then worked out anew from that. On iOS the wheels stand in the page or open
 * from a small plate; elsewhere they come in a dialog, which keeps its own draft until it is
 * confirmed.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { formatDate } from '@/lib/dates';
import { isIos } from '@/platform/os';
import { BottomModal } from '../modals';
import { useTheme } from '../theme';
import type * as Phone from './DatePicker';
import { PickerBar } from './PickerBar';
import { Wheel } from './WheelPicker';

/**
 * Gives back a function that writes a date in this pattern, so one writer can serve a whole
 * column.
 */
const writer = (language: string | null | undefined, pattern: string) =>
  formatDate(language, false, pattern, true, true);

/**
 * Both ends are included: 0 to 11 gives twelve numbers. It is never empty, as 5 to 3 still gives
 * 5, so a column built on it has a first row.
 */
const range = (from: number, to: number) => Array.from({ length: Math.max(0, to - from) + 1 }, (_, at) => from + at);

interface ColumnProps {
  dates: Date[];
  pattern: string;
  isWide?: boolean;
  picker: Phone.Props;
}

/** Offers only what may be chosen, so it never has to turn back. Other rows make it another wheel. */
function Column({ dates, pattern, isWide, picker: { language, value, onPick } }: ColumnProps) {
  // The rows and the current value go through the same writer, because the current row is found by
  // its text. In the month column only the month's name has to match; without a match the wheel
  // stands on its first row.
  const write = writer(language, pattern);
  const labels = dates.map(write);
  return (
    <View style={isWide ? styles.wide : styles.narrow}>
      <Wheel
        key={labels[0]! + labels.length}
        choices={labels.map((label, at) => ({ value: String(at), label }))}
        at={Math.max(0, labels.indexOf(write(value)))}
        onTurn={(at) => onPick(dates[at] ?? value)}
      />
    </View>
  );
}

/** As the language writes them: 22 November 2033 is 11/22/2033 to some and 22.11.33 to others. */
const unitsOf = (language: string | null | undefined) => {
  // Month 10 is November, as months count from 0. The three numbers can't be mistaken for each
  // other, and "33" is found in both 2033 and 33. In 11/22/2033 they stand at 3 for the day, 0 for
  // the month and 8 for the year, which gives month, day, year.
  const sample = writer(language, 'L')(new Date(2033, 10, 22));
  const written = [
    ['day', '22'],
    ['month', '11'],
    ['year', '33'],
  ] as const;
  return written.toSorted(([, one], [, other]) => sample.indexOf(one) - sample.indexOf(other)).map(([unit]) => unit);
};

const patterns = { day: 'D', month: 'MMMM', year: 'YYYY' };

/** The app bounds its dates by whole years. */
function DateWheels(picker: Phone.Props) {
  const { value, earliest, latest, language } = picker;
  // Kept from the first render, so bounds that rest on it don't move while the wheels are in use.
  const [thisYear] = useState(() => new Date().getFullYear());
  // Day 0 of the following month is the last of this one: for February 2024 it gives 29.
  const lastDayOf = (year: number, month: number) => new Date(year, month + 1, 0).getDate();
  // Without the limit a Date rolls over: 31 January turned to February 2023 would land on 3 March,
  // where this gives 28 February.
  const on = (year: number, month: number, day: number) => new Date(year, month, Math.min(day, lastDayOf(year, month)));
  const [year, month, day] = [value.getFullYear(), value.getMonth(), value.getDate()];
  const years = range(earliest?.getFullYear() ?? thisYear - 120, latest?.getFullYear() ?? thisYear + 20);
  const dates = {
    year: years.map((each) => on(each, month, day)),
    month: range(0, 11).map((each) => on(year, each, day)),
    day: range(1, lastDayOf(year, month)).map((each) => on(year, month, each)),
  };
  return unitsOf(language).map((unit) => (
    <Column key={unit} dates={dates[unit]} pattern={patterns[unit]} isWide={unit === 'month'} picker={picker} />
  ));
}

const DAY = 24 * 60 * 60 * 1000;

/** For a few months one wheel will do. */
function DayWheel(picker: Phone.Props) {
  // A missing bound falls back to the value itself, so with neither there is a single row.
  const { value, earliest = value, latest = value } = picker;
  // Rounding makes up for a change of the clocks: three days with a lost hour are 71 hours, or
  // 2.96 days, and still count as 3.
  const days = range(0, Math.round((latest.getTime() - earliest.getTime()) / DAY)).map(
    (later) =>
      new Date(
        earliest.getFullYear(),
        earliest.getMonth(),
        earliest.getDate() + later,
        value.getHours(),
        value.getMinutes(),
      ),
  );
  // Rows carry the value's time of day, so the last one can fall after the latest moment and is
  // dropped.
  return <Column dates={days.filter((day) => day <= latest)} pattern="ddd, ll" picker={picker} />;
}

function TimeWheels(picker: Phone.Props) {
  const { value, earliest, language } = picker;
  const at = (hour: number, minute: number) =>
    new Date(value.getFullYear(), value.getMonth(), value.getDate(), hour, minute);
  // False without an earliest date, so the assertions below are reached only when there is one.
  const isFirstDay = earliest?.toDateString() === value.toDateString();
  const firstHour = isFirstDay ? earliest!.getHours() : 0;
  const firstMinuteOf = (hour: number) => (isFirstDay && hour === firstHour ? earliest!.getMinutes() : 0);
  // With 9:30 as the earliest and 11:15 as the value, the rows start at 9. That row stands for
  // 9:30, as 9:15 would be too early, and the next for 10:15.
  const hours = range(firstHour, 23).map((hour) => at(hour, Math.max(value.getMinutes(), firstMinuteOf(hour))));
  const minutes = range(firstMinuteOf(value.getHours()), 59).map((minute) => at(value.getHours(), minute));
  // One in the afternoon is written with "13" only where the language counts to 24.
  const countsTo24 = writer(language, 'LT')(at(13, 0)).includes('13');
  return (
    <>
      <Column dates={hours} pattern={countsTo24 ? 'HH' : 'h A'} picker={picker} />
      <Column dates={minutes} pattern="mm" picker={picker} />
    </>
  );
}

function Wheels(picker: Phone.Props) {
  const Columns = picker.mode === 'time' ? TimeWheels : picker.asWheels ? DayWheel : DateWheels;
  return (
    <View style={styles.wheels}>
      <Columns {...picker} />
    </View>
  );
}

/** Nothing counts until "Confirm". */
function Dialog({ onClose, onPick, ...picker }: Phone.Props) {
  const { t } = useTranslation();
  // The wheels turn this draft, so cancelling needs no undoing. The plate mounts the dialog anew
  // at each opening, and the draft then starts from the current value.
  const [turnedTo, setTurnedTo] = useState(picker.value);
  const confirm = () => {
    onPick(turnedTo);
    onClose?.();
  };
  return (
    <BottomModal visible onRequestClose={() => onClose?.()} modalProps={{ isTopOnly: true }}>
      <PickerBar
        cancelText={t('common:cancel')}
        doneText={t('common:confirm')}
        onCancel={() => onClose?.()}
        onDone={confirm}
      >
        <Wheels {...picker} value={turnedTo} onPick={setTurnedTo} />
      </PickerBar>
    </BottomModal>
  );
}

/** An iPhone writes the date on a small plate, and opens its picker over it. */
function Plate(picker: Phone.Props) {
  const { global } = useTheme();
  const [isOpen, setIsOpen] = useState(false);
  const text = writer(picker.language, picker.mode === 'date' ? 'll' : 'LT')(picker.value);
  return (
    <>
      <Pressable
        role="button"
        aria-label={[picker.accessibilityLabel, text].filter(Boolean).join(', ')}
        onPress={() => setIsOpen(true)}
        style={[styles.plate, picker.style]}
      >
        <Text style={[global.text, { color: picker.textColor ?? global.text?.color }]}>{text}</Text>
      </Pressable>
      {isOpen && <Dialog {...picker} onClose={() => setIsOpen(false)} />}
    </>
  );
}

/** Both phones' pickers, as wheels. */
export const DatePicker: typeof Phone.DatePicker = (props) => {
  // The dialog is open as soon as it is rendered, so here the caller decides when by mounting it.
  // Wheels placed straight in the page have no draft and report each turn at once.
  if (!isIos) return <Dialog {...props} />;
  return props.asWheels ? <Wheels {...props} /> : <Plate {...props} />;
};

const styles = StyleSheet.create({
  wheels: { flexDirection: 'row' },
  wide: { flex: 3 },
  narrow: { flex: 2 },
  plate: { paddingVertical: 6, paddingHorizontal: 10, borderRadius: 6, backgroundColor: 'rgba(118, 118, 128, 0.12)' },
});
