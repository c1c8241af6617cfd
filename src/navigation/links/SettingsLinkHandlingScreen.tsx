/*
 * Shows two rows, the in-app browser and the external one, and ticks the one in force. The kept
 * choice is read once after mounting, and a tap on the other row saves it before the tick moves.
 * Reading and saving go through openExternal; this screen holds only a copy for display.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { AppAlert } from '@/ui/overlays/AppAlert';
import { Icon } from '@/ui/icons';
import { SettingsList } from '@/ui/settingsList';
import { GUTTER } from '@/ui/theme';
import type { ScreenInputs } from '../screens/screenOptions';
import { useScreenProps } from '../screens/screenProps';
import { settingsHeader } from '../screens/settingsHeader';
import { useWithoutTabBar } from '../tabs/useWithoutTabBar';
import { getLinkHandlingSetting, LinkHandlingOptions, saveLinkHandlingSetting } from './openExternal';

/**
 * The option is the value that gets saved as well as the key of its row, so no two rows may share
 * one.
 */
const rows = [
  { option: LinkHandlingOptions.inApp, label: 'settings:in_app_browser' },
  { option: LinkHandlingOptions.external, label: 'settings:external_browser' },
] as const;

/** What the member has chosen, and a way to choose anew. */
const useChoice = (onFailure: () => void) => {
  // Ticked until the kept setting has been read, and for good if there is none.
  const [choice, setChoice] = useState<string>(LinkHandlingOptions.inApp);
  useEffect(() => {
    // A failed read is swallowed and leaves the default ticked; the member can still choose.
    getLinkHandlingSetting().then(
      (kept) => kept && setChoice(kept),
      () => undefined,
    );
  }, []);

  // A failed save ends in onFailure and not in a rejection, so onPress can let go of the promise.
  const choose = async (option: string) => {
    // A tap on the row that is already ticked writes nothing.
    if (option === choice) return;
    try {
      // The order matters: the tick moves only after the save has succeeded. The other way round,
      // a failed save would show a choice that wasn't kept.
      await saveLinkHandlingSetting(option);
      setChoice(option);
    } catch {
      onFailure();
    }
  };
  return [choice, choose] as const;
};

/** Lets the member say where links open, where the site leaves that to them. */
const SettingsLinkHandlingScreen = ({ navigation }: ScreenInputs) => {
  const { t, colors, global } = useScreenProps(['t', 'colors', 'global']);
  // The hook knows nothing of alerts or translations; it is handed what to do when saving fails.
  const [choice, choose] = useChoice(() =>
    AppAlert.alert(t('settings:link_handling_save_error_title'), t('settings:link_handling_save_error_message')),
  );
  useWithoutTabBar(navigation);

  const check = (
    <Icon fontIconName="check" weight={400} size={25} tintColor={colors.highlightColor} rtlStyleFix="handled" />
  );
  return (
    <View style={global.settingsPage}>
      <SettingsList
        borderColor={colors.borderColor}
        backgroundColor={colors.bodyFrontBg}
        listStyle={global.tabLinksContainer}
        contentContainerStyle={styles.list}
        ListHeaderComponent={
          <Text style={[global.textMetaSemiBold, styles.hint]}>{t('settings:link_handling_info_message')}</Text>
        }
      >
        {rows.map(({ option, label }) => (
          <SettingsList.Item
            key={option}
            title={t(label)}
            titleStyle={global.settingsItemTitle}
            hasNavArrow={false}
            isChosen={option === choice}
            rightSideContent={option === choice && check}
            onPress={() => choose(option)}
          />
        ))}
      </SettingsList>
    </View>
  );
};

/**
 * Object.assign puts the options on the component function itself and returns it, so the screen
 * and its header travel as one value.
 */
export default Object.assign(SettingsLinkHandlingScreen, { options: settingsHeader('settings:link_handling') });

const styles = StyleSheet.create({
  list: { marginHorizontal: GUTTER },
  hint: { marginTop: 24, marginBottom: 12, marginHorizontal: GUTTER },
});
