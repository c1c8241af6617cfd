/** The way through the steps that create a group. */
import { useDispatch } from 'react-redux';
import type { Group } from '@/api/records';
import { useFormRequest } from '@/content/composer/useFormRequest';
import { getExternalCodeSetup } from '@/hooks';
import { jsUcfirst } from '@/lib/text';
import { openScreen, resetCommand, routeOf, unlistedRoute, type Navigation } from '@/navigation';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { useAppSelector } from '@/store/react/useAppSelector';
import { getFeatureParts } from '@/ui/featureParts';
import { groupsActions } from '../directory/actions';
import { getAdminTabs } from '../group/selectors';
import { groupRouteKey } from '../openScreens';
import { isDescribedBySite, offered, sections, tabs, titleOf, type Labels, type SectionName } from './sections';

/** The menu gives the directory's route a name of its own. */
export const isDirectory = ({ name }: { name: string }) => /^(home)?groupsscreen/i.test(name);

type Dispatch = (action: Action) => unknown;

/** Ends the wizard on the new group, with the directory behind it. */
export function openGroupAndResetStack(group: Group, navigation: Navigation, dispatch?: Dispatch) {
  dispatch?.(groupsActions.groupsRequested('all', { type: 'active' }, true, ''));
  // The stack starts with the tabs, or with one tab's screen where the tab bar shows on all screens.
  const first = navigation.getState().routes.slice(0, 1);
  const routes = [
    ...first,
    ...(first.some(isDirectory) ? [] : [routeOf('GroupsScreen')]),
    routeOf('GroupsSingleScreen', { group }, groupRouteKey(group.id)),
  ];
  navigation.dispatch(resetCommand(routes));
}

const keyOf = (step: SectionName) => {
  if (step === 'invites') return 'GroupInviteInvites';
  return isDescribedBySite(step) ? `${sections[step].route}${step}` : sections[step].route;
};

/** Goes to the next of the steps that the site offers. After the last one, the group opens. */
export function navigateToTabOnCreate(
  current: SectionName,
  group: Group,
  navigation: Navigation,
  labels: Labels,
  serverTabs: string[],
  dispatch?: Dispatch,
) {
  const [next] = offered(tabs.slice(tabs.indexOf(current) + 1), serverTabs);
  if (!next) {
    openGroupAndResetStack(group, navigation, dispatch);
    return;
  }
  const backLabel = titleOf(current, labels);
  const params = {
    createForm: true,
    groupId: group.id,
    group: { ...group, title: backLabel },
    backLabel,
    screenTitle: titleOf(next, labels),
    ...(isDescribedBySite(next) && { nav: next }),
  };
  const defaultNavigation = () =>
    openScreen(navigation, unlistedRoute(sections[next].route), params, `${keyOf(next)}${group.id}`);

  const { navigateToTab } = getExternalCodeSetup().addGroupScreenApi;
  if (typeof navigateToTab !== 'function') defaultNavigation();
  else
    navigateToTab({ defaultNavigation, currentTab: jsUcfirst(current), nextTab: jsUcfirst(next), group, navigation });
}

export const useCourseLabels = (): Labels => useAppSelector(getFeatureParts().getLearndashLabels);

/** What a step's button "Next" does. The first step has just made the group. */
export const useNextStep = (current: SectionName, group: Group | undefined, navigation: Navigation) => {
  const dispatch = useDispatch();
  const labels = useCourseLabels();
  const adminTabs = useAppSelector((state) => getAdminTabs(state, group?.id ?? 0));
  // The new group's tabs are still on their way when the first step ends.
  const serverTabs = current === 'details' ? ['group-settings'] : adminTabs;
  return (made = group) => {
    if (made) navigateToTabOnCreate(current, made, navigation, labels, serverTabs, dispatch);
  };
};

/** Saves a form and moves on: to the wizard's next step, or back to the list of settings. */
export const useTabCompleted = (
  group: Group | undefined,
  navigation: Navigation,
  current: SectionName,
  { createForm, backToSettings }: { createForm?: boolean; backToSettings?: boolean },
) => {
  const goOn = useNextStep(current, group, navigation);
  const moveOn = () => {
    if (createForm) goOn();
    else if (backToSettings) navigation.goBack();
  };
  return useFormRequest([ActionTypes.GROUP_UPDATE_SUCCESS], [ActionTypes.GROUP_UPDATE_FAILURE], moveOn, {
    hasToast: true,
  });
};
