import RNDateTimePicker, { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { useEffect, useEffectEvent, useRef } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { isAndroid } from '../os';

interface Button {
  label: string;
  textColor?: string;
}

export interface DatePickerProps {
  mode: 'date' | 'time';
  value: Date;
  /** One must be chosen and none is yet: closing the picker chooses the one shown. An iPhone tells of no other choice of it. */
  takesShown?: boolean;
  earliest?: Date;
  latest?: Date;
  /** Of the app. Android's dialogs speak the phone's. */
  language?: string | null;
  /** With wheels, where the phone would have a calendar or a clock. */
  asWheels?: boolean;
  /** It stands on a dark ground. */
  isDark?: boolean;
  textColor?: string;
  accentColor?: string;
  /** Of Android's dialog. */
  confirm: Button;
  cancel: Button;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  /** On iOS each change counts at once. */
  onPick: (date: Date) => void;
  /** Android's dialog has closed, after `onPick` or without it. */
  onClose?: () => void;
}

const within = (date: Date, { earliest, latest }: Pick<DatePickerProps, 'earliest' | 'latest'>) => {
  if (earliest && date < earliest) return earliest;
  return latest && date > latest ? latest : date;
};

/** The library throws at a last date before the first one, and sites name both. */
const boundsOf = ({ earliest, latest }: DatePickerProps) =>
  earliest && latest && earliest > latest ? {} : { minimumDate: earliest, maximumDate: latest };

/** Open as long as it is drawn, and drawn outside of the app. */
const Dialog = (props: DatePickerProps) => {
  const { mode } = props;
  const open = useEffectEvent(() => {
    const close = () => props.onClose?.();
    DateTimePickerAndroid.open({
      mode,
      value: props.value,
      display: props.asWheels ? 'spinner' : 'default',
      ...boundsOf(props),
      positiveButton: props.confirm,
      negativeButton: props.cancel,
      onValueChange(_event, date) {
        // The dialog for times knows no bounds, and the one for days keeps the time of the day.
        props.onPick(within(date, props));
        close();
      },
      onDismiss: close,
      onError: close,
    });
  });
  useEffect(() => {
    open();
    return () => void DateTimePickerAndroid.dismiss(mode).catch(() => {});
  }, [mode]);
  return null;
};

const InPlace = (props: DatePickerProps) => {
  const hasPicked = useRef(false);
  const pick = (date: Date) => {
    hasPicked.current = true;
    props.onPick(date);
  };
  /** Choosing the day that is shown already is no change to iOS, which tells only that its calendar has closed. */
  const close = () => {
    if (props.takesShown && !hasPicked.current) props.onPick(within(props.value, props));
    hasPicked.current = false;
  };
  return (
    <RNDateTimePicker
      mode={props.mode}
      value={props.value}
      display={props.asWheels ? 'spinner' : 'compact'}
      {...boundsOf(props)}
      locale={props.language ?? undefined}
      // The app's colours are the site's, not the phone's.
      themeVariant={props.isDark ? 'dark' : 'light'}
      textColor={props.textColor}
      accentColor={props.accentColor}
      accessibilityLabel={props.accessibilityLabel}
      style={props.style}
      onValueChange={(_event, date) => pick(date)}
      onDismiss={close}
    />
  );
};

/** The phone's own picker for a day or a time: a dialog on Android, a part of the screen on iOS. */
export const DatePicker = isAndroid ? Dialog : InPlace;
