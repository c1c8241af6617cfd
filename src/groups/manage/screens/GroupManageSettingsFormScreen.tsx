/*
 * Edits a section's fields and sends them back as values under their names. The fields come from
 * useSettingsSection, which either loads the section or starts from the fields in the route's
 * params. Edits are written into that same list, so a save reads what the screen shows, and
 * useTabCompleted handles what follows the save. The wizard and the menu share the screen, told
 * apart by createForm.
 */
import { useEffect } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { GroupSetting } from '@/api/records';
import { useTranslation } from '@/i18n';
import type { ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AppRefreshControl } from '@/ui/lists';
import { GUTTER } from '@/ui/theme';
import { getGroup } from '../../cache/selectors';
import { manageActions } from '../actions';
import { ManageScreen } from '../components/ManageScreen';
import { SettingField } from '../components/SettingField';
import { useSettingsSection } from '../useSettingsSection';
import { useTabCompleted } from '../wizard';

/** A whole section of a group's settings, or the one field of it that was opened from the list of settings. */
export default function GroupManageSettingsFormScreen({ route, navigation }: ScreenInputs<'GroupManageSettingsForm'>) {
  const { groupId, nav, screenTitle = '', settingsData, createForm, backLabel } = route.params;
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const group = useAppSelector((state) => getGroup(state, groupId));
  // Goes along with each save, because the reducer replaces its stored id with the one in the
  // request. Leaving it out would make the wizard's new group forgotten.
  const created = useAppSelector(({ singleGroup }) => singleGroup.created);
  const { fields, setFields, refreshing, load } = useSettingsSection(groupId, nav, settingsData);
  // Fields that were handed over are edited as they are, without a request; pulling to refresh is
  // off for them too. A whole section is loaded when the screen opens.
  useEffect(() => {
    if (!settingsData) load();
  }, [settingsData, load]);
  const { send, isSending } = useTabCompleted(group, navigation, nav, route.params);

  // Works on the latest list instead of the one from this render, so quick changes to two fields
  // don't undo each other. Before the fields have arrived the list is undefined and stays so.
  const change = (name: string, value: GroupSetting['value']) =>
    setFields((all) => all?.map((field) => (field.name === name ? { ...field, value } : field)));
  const save = () => {
    if (!fields) return;
    // Takes all fields, changed or not: a field named 'status' with the value 'private' becomes {
    // status: 'private' }. The forum field that the wizard hides is sent too, since this reads
    // fields and not shown.
    const values = Object.fromEntries(fields.map(({ name, value }) => [name, value]));
    send(manageActions.groupUpdateRequested(nav, values, groupId, created));
  };
  // A new group gets a new forum, so the wizard offers none to pick.
  const shown = fields?.filter(({ name }) => !createForm || name !== 'bbp_group_forum_id');

  return (
    <ManageScreen
      {...{ navigation, backLabel }}
      title={screenTitle}
      action={{
        label: t(createForm ? 'group:next' : 'profile:save'),
        onPress: save,
        disabled: !fields,
        isBusy: isSending,
      }}
    >
      <ScrollView
        contentContainerStyle={[styles.form, { paddingBottom: GUTTER + bottom }]}
        refreshControl={settingsData ? undefined : <AppRefreshControl refreshing={refreshing} onRefresh={load} />}
      >
        {shown?.map((field) => (
          // Choices hold their own state, which must start anew with the values that a refresh brings.
          <SettingField
            key={`${field.name} ${refreshing}`}
            field={field}
            onChange={(value) => change(field.name, value)}
          />
        ))}
      </ScrollView>
    </ManageScreen>
  );
}

/**
 * flexGrow lets a short form fill the height of the scroll view.
 */
const styles = StyleSheet.create({ form: { flexGrow: 1, gap: 20, padding: GUTTER } });
