/*
 * Shows the member's push settings as sections of switches, and saves on every toggle. The
 * sections come from the store, except during a save, when the screen's own changed copy covers
 * them. A toggle builds the next copy from what is on show, keeps it locally and sends the
 * switches of all sections. When the save ends, the store's data shows again, so a failed change
 * falls back by itself.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { Text, View } from 'react-native';
import type { PushSetting, PushSettingsSection } from '@/api/records';
import type { ScreenInputs } from '@/navigation';
import { NotificationPreferences } from '@/settings/tabs';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { getFeatureParts } from '@/ui/featureParts';
import type { ItemProps } from '@/ui/settingsList';
import { useLook } from '@/ui/theme/look';
import { IntercomButton } from '@/ui/widgets';
import { SettingsPage, SettingsSection } from '../preferences/components/SettingsPage';
import { pushSettingsActions } from './actions';
import { switchesOf } from './sections';

const isDemo = () => Boolean(Reflect.get(globalThis, 'native_previewer'));

/** The push switches of a site that has no notification preferences of its own. */
export const PushSettingsScreen = ({ navigation }: ScreenInputs) => {
  const { global, t } = useLook({});
  const { MiniController } = getFeatureParts();
  const { requested, update } = useActions(pushSettingsActions);
  const { data, isLoading, updateLoading } = useAppSelector((state) => state.notificationSubscriptions);

  // A change shows while it is being saved. After that the stored settings say what holds.
  const [changed, setChanged] = useState<PushSettingsSection[]>();
  const subscriptionState = (updateLoading ? changed : undefined) ?? data ?? [];
  const isGlobalEnabled = Boolean(data?.some(({ settings }) => settings?.global?.enabled));

  // An effect event reads the current `updateLoading` though the effect below has no dependencies
  // and asks for the settings only on mounting.
  const open = useEffectEvent(() => {
    navigation.setParams({ screenKey: NotificationPreferences.push });
    // The answer may be older than the change that is being saved.
    if (!updateLoading) requested();
  });
  useEffect(() => open(), []);

  const rowOf = (section: PushSettingsSection, key: string, setting: PushSetting): ItemProps => {
    const isLocked = isGlobalEnabled && key !== 'global';
    // The next state builds on the sections on show, so a second tap during a save includes the
    // first: with a and b off, tapping a sends a on, b off, and tapping b then sends both on.
    const toggle = () => {
      const settings = { ...section.settings, [key]: { ...setting, enabled: !setting.enabled } };
      // Sections are matched by identity, so `section` has to be an element of this render's
      // `subscriptionState`.
      const next = subscriptionState.map((one) => (one === section ? { ...section, settings } : one));
      setChanged(next);
      update(switchesOf(next));
    };
    // `changed` is empty after a remount, so a save begun on an earlier visit keeps the switches
    // disabled until it ends.
    return {
      title: setting.label ?? '',
      titleStyle: [global.settingsItemTitle, isLocked && { opacity: 0.54 }],
      hasSwitch: true,
      switchState: Boolean(setting.enabled),
      // A save sends them all, so what was changed elsewhere has to be here first.
      switchProps: { disabled: isLocked || isLoading || (updateLoading && !changed) },
      switchOnValueChange: toggle,
    };
  };

  // A reload over settings already there shows no spinner. A setting is hidden only when
  // `available` is false, not when it is absent, and a hidden one is still sent with each save.
  return (
    <>
      <SettingsPage refreshing={updateLoading || (isLoading && !data)}>
        {isDemo() && (
          <View style={global.notificationBox}>
            <Text style={global.notificationBoxText}>{t('settings:demoPushNotice')}</Text>
          </View>
        )}
        {subscriptionState.map((section, at) => (
          <SettingsSection
            key={at}
            title={section.label}
            rows={Object.entries(section.settings ?? {})
              .filter(([, { available }]) => available !== false)
              .map(([key, setting]) => rowOf(section, key, setting))}
          />
        ))}
      </SettingsPage>
      <IntercomButton />
      <MiniController />
    </>
  );
};
