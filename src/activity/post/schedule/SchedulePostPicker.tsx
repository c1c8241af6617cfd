/*
 * Lets the member choose when a post goes out, or clear an earlier choice. The date is a draft in
 * local state: two fields show it and open the wheels, and each pick passes through `change`. The
 * caller hears of it only when the button at the bottom calls `onDone`, so closing the sheet gives
 * up the draft. The limits are taken once from the site's clock and hold as long as the picker is
 * mounted.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { siteNow } from '@/lib/siteClock';
import { AppButton } from '@/ui/buttons';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Icon } from '@/ui/icons';
import { BottomSheetHeader } from '@/ui/modals';
import { correctBottomSafeArea, GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { DateTimePickerPanel, type PickerMode } from './DateTimePickerPanel';
import { useWriteDate } from './useWriteDate';

interface Props {
  schedule: Date | null;
  /** Null takes the schedule back. */
  onDone: (schedule: Date | null) => void;
  onViewAll: () => void;
  onClose: () => void;
}

/**
 * In milliseconds: 3,600,000.
 */
const HOUR = 60 * 60 * 1000;

/**
 * The modes are those of PickerMode, and `as const` keeps them as literal types, so that a field
 * can pass its own to `setOpen`. `L` and `LT` are patterns that follow the language.
 */
const fields = [
  { mode: 'date', label: 'Date', pattern: 'L', glyph: 'calendar' },
  { mode: 'time', label: 'Time', pattern: 'LT', glyph: 'clock' },
] as const;

/** From an hour from now, which late at night is tomorrow, to three months ahead. */
function boundsFrom(now: Date) {
  // Date carries what overflows. From 10 November the month index is 10 + 3 = 13, which becomes 10
  // February of the next year. From 30 November it would be 30 February, which rolls on to 1 or 2
  // March. The last day counts until 23:59.
  const latest = new Date(now.getFullYear(), now.getMonth() + 3, now.getDate(), 23, 59);
  return { earliest: new Date(now.getTime() + HOUR), latest };
}

export function SchedulePostPicker({ schedule, onDone, onViewAll, onClose }: Props) {
  const { t, global, colors } = useLook();
  const { bottom } = useSafeAreaInsets();
  const write = useWriteDate();
  // Computed by an initializer, so only on the first render. Otherwise the earliest time would
  // move on with every render, away from the draft that started from it.
  const [bounds] = useState(() => boundsFrom(new Date(siteNow())));
  // Starts from the existing schedule if there is one. Later changes of that prop don't touch the
  // draft.
  const [time, setTime] = useState(schedule ?? bounds.earliest);
  // The field whose wheels are shown; undefined hides them.
  const [open, setOpen] = useState<PickerMode>();
  /** A picked day keeps the time, which on the first day may be too early. */
  const change = (chosen: Date) => {
    // Say it is Monday 14:10, so the earliest time is Monday 15:10, and the draft is Wednesday
    // 09:00. Picking Monday gives Monday 09:00, which is on the first day and becomes 15:10. The
    // time is replaced whatever it was, so a kept 18:00 turns into 15:10 too. Picks of a time are
    // taken as they come, with the limits handed to the wheels.
    const isFirstDay = open === 'date' && chosen.toDateString() === bounds.earliest.toDateString();
    setTime(isFirstDay ? bounds.earliest : chosen);
  };

  // The offset is written from the chosen date and not from today, so it can differ from the
  // current one when the clocks change in between. The sentence ends like "at 15:10 GMT +01:00".
  const guideline = `${write(time, 'ddd, DD MMM, YYYY')} at ${write(time, 'HH:mm')} GMT ${write(time, 'Z')}`;
  // The open mode is the key of the wheels, so going from date to time mounts a new picker instead
  // of turning the old one into another mode. The button that clears needs an existing schedule
  // and reports null. The other one reports the draft even if it was never touched, which is then
  // the earliest time.
  return (
    <View style={[styles.panel, { backgroundColor: colors.bodyFrontBg }]}>
      <View style={[global.modalHandleStyle, styles.handle]} />
      <BottomSheetHeader
        title={t('activities:schedulePost')}
        onClose={onClose}
        renderContent={() => (
          <DebouncedTouchable hitSlop={12} onPress={onViewAll} style={styles.viewAll}>
            <Text style={[global.text, { color: colors.linkColor }]}>View all</Text>
          </DebouncedTouchable>
        )}
      />
      <View style={styles.form}>
        <Text style={global.schedulePostDateGuideline}>{`${guideline}, ${t('schedulePost:basedOnYourLocation')}`}</Text>
        <View style={styles.row}>
          {fields.map(({ mode, label, pattern, glyph }) => (
            <Pressable
              key={mode}
              role="button"
              aria-expanded={open === mode}
              onPress={() => setOpen(mode)}
              style={styles.half}
            >
              <Text style={global.activityUsername}>{label}</Text>
              <View style={[styles.field, { borderColor: open === mode ? colors.linkColor : colors.borderColor }]}>
                <Text style={global.text}>{write(time, pattern)}</Text>
                <Icon
                  fontIconName={glyph}
                  weight={300}
                  size={20}
                  tintColor={colors.textIconColor}
                  rtlStyleFix="handled"
                />
              </View>
            </Pressable>
          ))}
        </View>
      </View>
      {open && (
        <DateTimePickerPanel
          key={open}
          {...bounds}
          mode={open}
          value={time}
          onChange={change}
          onHide={() => setOpen(undefined)}
        />
      )}
      <View style={[styles.row, { paddingHorizontal: GUTTER, paddingBottom: correctBottomSafeArea(bottom) || GUTTER }]}>
        {schedule && (
          <AppButton isSecondary label={t('common:clear')} onPress={() => onDone(null)} style={styles.half} />
        )}
        <AppButton label={t('common:next')} onPress={() => onDone(time)} style={styles.half} />
      </View>
    </View>
  );
}

/**
 * Both buttons take `half`, so with no schedule to clear the remaining one fills the whole row.
 */
const styles = StyleSheet.create({
  panel: { borderTopLeftRadius: 15, borderTopRightRadius: 15, overflow: 'hidden' },
  handle: { position: 'absolute', top: 6, alignSelf: 'center', zIndex: 1 },
  viewAll: { alignSelf: 'flex-end' },
  form: { padding: GUTTER, gap: 14 },
  row: { flexDirection: 'row', gap: 12 },
  half: { flex: 1 },
  field: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: 6,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 8,
  },
});
