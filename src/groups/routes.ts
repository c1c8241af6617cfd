/*
 * Ties the names of the group screens to the parameters they take and to the modules that draw
 * them. RouteParams is merged into the navigation's own interface, so that a call naming a screen
 * is checked against its parameters, while routes says what to load. Each module sits behind an
 * import function and is fetched when that is called, not when this table is read. A new screen
 * needs an entry in both places under the same name.
 */
import type { GroupSetting } from '@/api/records';
import type { Id } from '@/lib/id';
import { lazyScreen, perRecord, type RouteRows } from '@/navigation';
import type { GroupOrId } from './group/actions';

/** Of a screen that changes a group. With `createForm` it is a step of the wizard. */
interface StepParams {
  groupId: Id;
  group?: object;
  createForm?: boolean;
  /** Like the title a text's key, or a text of the site. */
  backLabel?: string;
  screenTitle?: string;
}

/**
 * Both are optional: create opens the form for a new group, which has no id yet, and groupId opens
 * an existing one.
 */
interface DetailsParams {
  create?: boolean;
  groupId?: Id;
}

declare module '@/navigation/routeParams' {
  interface RouteParams {
    GroupsScreen: NoParams;
    HomeGroupsScreen: NoParams;
    /**
     * Takes a whole record or just an id in an object, so a caller that knows only the id can open
     * the screen too.
     */
    GroupsSingleScreen: { group: GroupOrId };
    SingleGroupAboutScreen: { id: Id };
    ProfileGroups: ProfileParams;
    GroupMembers: GroupTabParams;
    GroupSubgroups: GroupTabParams;
    GroupAdmin: GroupTabParams;
    ManageGroupDetails: DetailsParams;
    GroupManageDetails: DetailsParams;
    GroupManageSettings: StepParams & { nav: 'group-settings' };
    /**
     * One form serves several sections, and nav says which of them to show.
     */
    GroupManageSettingsForm: StepParams & {
      nav: 'group-settings' | 'forum' | 'courses';
      /** The fields to show, in place of the whole section. */
      settingsData?: GroupSetting[];
      backToSettings?: boolean;
    };
    GroupManageCoverPhoto: StepParams;
    GroupManagePhoto: StepParams;
    GroupManageMembers: GroupTabParams;
    GroupManageRequests: GroupTabParams;
    GroupRequests: GroupTabParams;
    GroupManageDelete: StepParams;
    /**
     * Adds createForm to the parameters of a tab, since inviting is also a step of the wizard.
     */
    GroupInvite: GroupTabParams & { createForm?: boolean };
    SelectGroupMembers: StepParams;
    /** `selectedMembers` is for custom code; the screen reads the selection from the store. */
    SubmitInvite: StepParams & { selectedMembers?: object };
    PendingInvites: GroupTabParams;
  }
}

/**
 * Stands for two route names below, which thus share one lazily loaded screen.
 */
const directory = lazyScreen(() => import('./directory/screens/GroupsScreen'), 'groups');
/**
 * ManageGroupDetails and GroupManageDetails are two names for this one screen, and take the same
 * parameters.
 */
const details = lazyScreen(() => import('./manage/screens/GroupManageDetailsScreen'), 'group');
const requests = lazyScreen(() => import('./requests/screens/GroupRequestsScreen'), 'group');

/**
 * satisfies checks each row against RouteRows but keeps the exact names in the type, which an
 * annotation would widen. The function beside GroupsSingleScreen draws the group's id from the
 * parameters, to tell one group's screen from another's; it allows for a missing group.
 */
export const routes = {
  GroupsScreen: directory,
  HomeGroupsScreen: directory,
  GroupsSingleScreen: perRecord(
    lazyScreen(() => import('./group/screens/GroupsSingleScreen'), 'group'),
    ({ group }) => group?.id,
  ),
  SingleGroupAboutScreen: lazyScreen(() => import('./about/screens/SingleGroupAboutScreen'), 'group'),
  ProfileGroups: lazyScreen(() => import('./profile/screens/ProfileGroupsScreen'), 'common'),
  GroupMembers: lazyScreen(() => import('./memberList/screens/GroupMembersScreen'), 'group'),
  GroupSubgroups: lazyScreen(() => import('./subgroups/screens/GroupSubgroupsScreen'), 'group'),
  GroupAdmin: lazyScreen(() => import('./manage/screens/GroupAdminScreen'), 'group'),
  ManageGroupDetails: details,
  GroupManageDetails: details,
  GroupManageSettings: lazyScreen(() => import('./manage/screens/GroupManageSettingsScreen'), 'group'),
  GroupManageSettingsForm: lazyScreen(() => import('./manage/screens/GroupManageSettingsFormScreen'), 'group'),
  GroupManageCoverPhoto: lazyScreen(() => import('./pictures/screens/GroupManageCoverPhotoScreen'), 'group'),
  GroupManagePhoto: lazyScreen(() => import('./pictures/screens/GroupManagePhotoScreen'), 'group'),
  GroupManageMembers: lazyScreen(() => import('./memberList/screens/GroupManageMembersScreen'), 'group'),
  GroupManageRequests: requests,
  GroupRequests: requests,
  GroupManageDelete: lazyScreen(() => import('./manage/screens/GroupManageDeleteScreen'), 'group'),
  GroupInvite: lazyScreen(() => import('./invites/screens/GroupInviteScreen'), 'group'),
  SelectGroupMembers: lazyScreen(() => import('./invites/screens/SelectGroupMembersScreen'), 'group'),
  SubmitInvite: lazyScreen(() => import('./invites/screens/SubmitInviteScreen'), 'group'),
  PendingInvites: lazyScreen(() => import('./invites/screens/PendingInvitesScreen'), 'group'),
} satisfies RouteRows;
