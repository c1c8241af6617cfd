import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { isIos } from '@/platform/os';
import { Wheel } from '@/ui/pickers';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { useWriteDate } from './useWriteDate';

export type PickerMode = 'date' | 'time';

interface WheelsProps {
  value: Date;
  earliest: Date;
  latest: Date;
  onChange: (value: Date) => void;
}

const DAY = 24 * 60 * 60 * 1000;
const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, at) => from + at);
const isSameDay = (one: Date, other: Date) => one.toDateString() === other.toDateString();
const onDayOf = (day: Date, hour: number, minute: number, daysLater = 0) =>
  new Date(day.getFullYear(), day.getMonth(), day.getDate() + daysLater, hour, minute);

interface ColumnProps {
  dates: Date[];
  pattern: string;
  value: Date;
  onChange: (value: Date) => void;
}

/** Offers only what may be chosen, so it never has to turn back. Other rows make it another wheel. */
function Column({ dates, pattern, value, onChange }: ColumnProps) {
  const write = useWriteDate();
  const labels = dates.map((date) => write(date, pattern));
  return (
    <View style={styles.column}>
      <Wheel
        key={labels[0]}
        choices={labels.map((label, at) => ({ value: String(at), label }))}
        at={Math.max(0, labels.indexOf(write(value, pattern)))}
        onTurn={(at) => onChange(dates[at] ?? value)}
      />
    </View>
  );
}

function DayWheel({ value, earliest, latest, onChange }: WheelsProps) {
  const later = range(1, Math.ceil((latest.getTime() - earliest.getTime()) / DAY))
    .map((days) => onDayOf(earliest, value.getHours(), value.getMinutes(), days))
    .filter((day) => day <= latest);
  return <Column dates={[earliest, ...later]} pattern="ddd, ll" value={value} onChange={onChange} />;
}

function TimeWheels({ value, earliest, onChange }: WheelsProps) {
  const write = useWriteDate();
  const isFirstDay = isSameDay(value, earliest);
  const firstMinuteOf = (hour: number) => (isFirstDay && hour === earliest.getHours() ? earliest.getMinutes() : 0);
  const hours = range(isFirstDay ? earliest.getHours() : 0, 23).map((hour) =>
    onDayOf(value, hour, Math.max(value.getMinutes(), firstMinuteOf(hour))),
  );
  const minutes = range(firstMinuteOf(value.getHours()), 59).map((minute) => onDayOf(value, value.getHours(), minute));
  const countsTo24 = write(onDayOf(value, 13, 0), 'LT').includes('13');
  return (
    <>
      <Column dates={hours} pattern={countsTo24 ? 'HH' : 'h A'} value={value} onChange={onChange} />
      <Column dates={minutes} pattern="mm" value={value} onChange={onChange} />
    </>
  );
}

/** On iOS each turn counts at once; on Android nothing does until "Confirm". */
export function DateTimePickerPanel({
  mode,
  onHide,
  ...props
}: WheelsProps & { mode: PickerMode; onHide: () => void }) {
  const { t, global } = useLook();
  const [turnedTo, setTurnedTo] = useState(props.value);
  const Wheels = mode === 'date' ? DayWheel : TimeWheels;
  const turn = (value: Date) => {
    setTurnedTo(value);
    if (isIos) props.onChange(value);
  };
  const confirm = () => {
    props.onChange(turnedTo);
    onHide();
  };
  return (
    <View style={styles.panel}>
      <View style={styles.buttons}>
        {!isIos && (
          <Pressable role="button" hitSlop={12} onPress={onHide}>
            <Text style={global.nativeCancelText}>{t('common:cancel')}</Text>
          </Pressable>
        )}
        <Pressable role="button" hitSlop={12} onPress={confirm}>
          <Text style={global.nativeConfirmText}>{t(isIos ? 'common:done' : 'common:confirm')}</Text>
        </Pressable>
      </View>
      <View style={styles.wheels}>
        <Wheels {...props} value={turnedTo} onChange={turn} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { marginBottom: GUTTER },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 28, paddingHorizontal: GUTTER, paddingBottom: 8 },
  wheels: { flexDirection: 'row' },
  column: { flex: 1 },
});
