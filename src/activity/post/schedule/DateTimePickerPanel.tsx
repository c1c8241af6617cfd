/*
 * Hosts the picker for a date or a time and keeps no state of its own: the caller owns the value,
 * the limits and whether the panel is shown. Each pick goes straight to `onChange`, and closing is
 * left to `onHide`.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { isIos } from '@/platform/os';
import { useAppSelector } from '@/store/react/useAppSelector';
import { DatePicker } from '@/ui/pickers';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';

export type PickerMode = 'date' | 'time';

interface Props {
  mode: PickerMode;
  value: Date;
  earliest: Date;
  latest: Date;
  onChange: (value: Date) => void;
  /**
   * Called when the picker closes itself, and on iOS by the button above the wheels too.
   */
  onHide: () => void;
}

/** The phone's wheels: below the fields on iOS, where each turn counts at once, and in a dialog on Android. */
export function DateTimePickerPanel({ onChange, onHide, ...picker }: Props) {
  const { t, global } = useLook();
  const language = useAppSelector(({ config }) => config.language);
  // The mode, the value and both limits travel in `picker`, so they reach DatePicker under the
  // same names they have here.
  const wheels = <DatePicker asWheels {...picker} language={language} onPick={onChange} onClose={onHide} />;
  if (!isIos) return wheels;
  return (
    <View style={styles.panel}>
      <Pressable role="button" hitSlop={12} onPress={onHide} style={styles.done}>
        <Text style={global.nativeConfirmText}>{t('common:done')}</Text>
      </Pressable>
      {wheels}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { marginBottom: GUTTER },
  done: { alignSelf: 'flex-end', paddingHorizontal: GUTTER, paddingBottom: 8 },
});
