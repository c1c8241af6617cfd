/*
 * Shows a button that sums up the channels of one preference entry, and a sheet with a switch for
 * each. The summary reads the saved values, while the switches put the form's pending choices
 * first. Flipping a switch only records the choice through form.choose; form.submit runs when the
 * sheet closes.
 */
import { StyleSheet, Text } from 'react-native';
import type { AccountSettingsField } from '@/api/records';
import { builtKey } from '@/i18n';
import { ActionBottomSheet, type ActionButtonSpec } from '@/ui/actionSheet';
import { Icon } from '@/ui/icons';
import { BottomSheetHeader } from '@/ui/modals';
import { useLook } from '@/ui/theme/look';
import type { PreferencesForm } from '../usePreferencesForm';

/**
 * So many chosen labels read as "all" instead of being listed.
 */
const ALL_CHANNELS = 3;

/** Names the channels on which one kind of notification comes. Its sheet changes them, and closing that saves. */
export const ChannelChooser = ({ entry, form }: { entry: AccountSettingsField; form: PreferencesForm }) => {
  const { global, colors, t } = useLook({});
  const subfields = entry.subfields ?? [];
  // A disabled channel isn't counted, even if its value is 'yes'.
  const chosen = subfields.filter(({ disabled, value }) => !disabled && value === 'yes').map(({ label }) => label);
  // Two labels are joined by a comma; with none the join gives an empty string, which falls
  // through to "none".
  const summary = chosen.length === ALL_CHANNELS ? t('common:all') : chosen.join(', ') || t('common:none');

  // Subfields whose labels differ only in case share one switch: of "Email" and "email" the later
  // one is kept, in the earlier one's place.
  const channels = new Map(subfields.map((subfield) => [subfield.label?.toLowerCase(), subfield]));
  // A subfield without a name gets a disabled switch, as a choice couldn't be stored under any
  // field.
  const switches = [...channels.values()].map(({ name = '', label = '', value, disabled }): ActionButtonSpec => ({
    label: builtKey(label),
    hasSwitch: true,
    // After a failed save the changes are kept, and closing the sheet sends them again.
    switchState: (form.pending[name] ?? value) === 'yes',
    switchDisabled: disabled || !name,
    isInactive: disabled || !name,
    switchOnValueChange: (isOn) => form.choose(name, isOn),
  }));

  return (
    <ActionBottomSheet
      actionButtons={switches}
      object={entry}
      onActionSheetClose={form.submit}
      renderSheetHeader={(close) => <BottomSheetHeader title={t('settings:notificationPreferences')} onClose={close} />}
      accessibilityLabel={`${entry.label}: ${summary}`}
      touchableStyle={styles.button}
    >
      <Text style={[global.settingsTitleInfo, styles.summary]}>{summary}</Text>
      <Icon fontIconName="angle-down" weight={400} size={20} tintColor={colors.descLightTextColor} />
    </ActionBottomSheet>
  );
};

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 44, maxWidth: '50%' },
  summary: { flexShrink: 1 },
});
