/*
 * Loads a section's fields and turns them into links. A link hands its field to the form screen,
 * which then shows that field alone and doesn't load the section. In the wizard there is also a
 * button for the next step, held back until both the fields and the group's tabs have arrived.
 */
import { useEffect } from 'react';
import type { GroupSetting } from '@/api/records';
import { titleTrim } from '@/lib/text';
import { TabLinks } from '@/members/tabs/components/TabLinks';
import { openScreen, type ScreenInputs } from '@/navigation';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AppRefreshControl } from '@/ui/lists';
import { useLook } from '@/ui/theme/look';
import { getGroup } from '../../cache/selectors';
import { groupActions } from '../../group/actions';
import { ManageScreen } from '../components/ManageScreen';
import { useSettingsSection } from '../useSettingsSection';
import { useNextStep } from '../wizard';

/** Lists a group's settings; each is changed on a screen of its own. */
export default function GroupManageSettingsScreen({ route, navigation }: ScreenInputs<'GroupManageSettings'>) {
  const { groupId, nav, screenTitle = 'group:itemGroup-settings', createForm, backLabel } = route.params;
  const { t } = useLook();
  const { socialGroupTabRequest } = useActions(groupActions);
  const group = useAppSelector((state) => getGroup(state, groupId));
  // Until the first answer there are no fields, and the list is empty.
  const { fields = [], refreshing, load } = useSettingsSection(groupId, nav);
  const goOn = useNextStep(nav, group, navigation);
  // The tabs say which step is next.
  const isLoading = useAppSelector(({ groupTabs }) => groupTabs.loading) || refreshing;

  // Every save loads the group again, and so these.
  useEffect(() => {
    // Runs on opening and whenever the group's record is replaced in the store. It relies on load
    // and the bound action staying the same between renders; otherwise each render would send new
    // requests.
    load();
    socialGroupTabRequest(groupId);
  }, [group, groupId, load, socialGroupTabRequest]);

  // The list with a single field is what makes the form skip its own request. The field's name in
  // the last argument keeps two settings of the same group apart.
  const open = (field: GroupSetting) =>
    openScreen(
      navigation,
      'GroupManageSettingsForm',
      { groupId, nav, group, screenTitle: titleTrim(field.label), backToSettings: true, settingsData: [field] },
      `GroupManageSettingsForm${groupId}${field.name}`,
    );

  // Outside the wizard createForm is unset, so no action is passed. goOn is wrapped because it
  // takes an optional group, and a press event must not end up in its place.
  return (
    <ManageScreen
      {...{ navigation, backLabel }}
      title={screenTitle}
      action={createForm && { label: t('group:next'), onPress: () => goOn(), disabled: isLoading }}
    >
      <TabLinks
        links={fields.map((field) => ({ label: titleTrim(field.label), onPress: () => open(field) }))}
        scrollViewProps={{ refreshControl: <AppRefreshControl refreshing={refreshing} onRefresh={load} /> }}
      />
    </ManageScreen>
  );
}
