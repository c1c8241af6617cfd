/*
 * Turns the form's state and the site's channels into a settings page: an introduction, a retry
 * view after a failed load, then the sections that `sectionsOf` cuts from the flat list. It holds
 * no state: values come from the `form` object and changes go back through it. The legacy flag
 * decides whether rows carry a switch or a channel chooser.
 */
import { Text, View } from 'react-native';
import type { AccountSettingsField } from '@/api/records';
import { builtKey, type TextKey } from '@/i18n';
import { FailedView } from '@/ui/lists/failures';
import type { ItemProps } from '@/ui/settingsList';
import { useLook } from '@/ui/theme/look';
import { sectionsOf } from '../sections';
import type { Channels } from '../selectors';
import type { PreferencesForm } from '../usePreferencesForm';
import { ChannelChooser } from './ChannelChooser';
import { LearnMore } from './LearnMore';
import { SettingsPage, SettingsSection } from './SettingsPage';

const introOf = ({ isLegacy, hasPush, hasWeb }: Channels): TextKey => {
  if (isLegacy) return 'notificationPreferences:headerText_legacy';
  if (hasPush && hasWeb) return 'notificationPreferences:headerText_all';
  // `getChannels` counts a site with neither push nor web as legacy, so exactly one of the two is
  // left here.
  return hasPush ? 'notificationPreferences:headerText_email_app' : 'notificationPreferences:headerText_email_web';
};

/** Plain switches on a legacy site, else a choice of channels for each kind of notification. */
export const NotificationPreferencesForm = ({ form, channels }: { form: PreferencesForm; channels: Channels }) => {
  const { global, t } = useLook({});

  const rowOf = (entry: AccountSettingsField): ItemProps => {
    const title = entry.label ?? '';
    // An entry without subfields has no channels to choose from and shows just its title.
    if (!channels.isLegacy)
      return { title, rightSideContent: entry.subfields?.length ? <ChannelChooser entry={entry} form={form} /> : null };
    // A pending choice wins over the site's value: with 'yes' stored and 'no' pending, the switch
    // is off before anything is saved.
    return {
      title,
      hasSwitch: true,
      switchState: (form.pending[entry.name] ?? entry.value) === 'yes',
      switchOnValueChange: (isOn) => form.choose(entry.name, isOn),
    };
  };

  return (
    <SettingsPage refreshing={form.loading} onRefresh={form.load}>
      <View>
        <Text style={global.textMetaSemiBold}>{t(introOf(channels))}</Text>
        {!channels.isLegacy && <LearnMore {...channels} />}
      </View>
      {form.hasFailed && <FailedView onRetry={form.load} />}
      {sectionsOf(form.entries ?? []).map(({ headline, entries }, at) => (
        <SettingsSection key={at} title={headline && t(builtKey(headline))} rows={entries.map(rowOf)} />
      ))}
    </SettingsPage>
  );
};
