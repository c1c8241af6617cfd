import { laterScreen as later, type RouteRows } from '@/navigation';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    GroupsScreen: NoParams;
    HomeGroupsScreen: NoParams;
    GroupsSingleScreen: { group: object };
    SingleGroupAboutScreen: NoParams;
    ProfileGroups: ProfileParams;
    GroupMembers: GroupTabParams;
    GroupSubgroups: GroupTabParams;
    GroupAdmin: GroupTabParams;
    ManageGroupDetails: NoParams;
    GroupManageDetails: NoParams;
    GroupManageSettings: NoParams;
    GroupManageSettingsForm: NoParams;
    GroupManageCoverPhoto: NoParams;
    GroupManagePhoto: NoParams;
    GroupManageMembers: NoParams;
    GroupManageRequests: NoParams;
    GroupRequests: GroupTabParams;
    GroupManageDelete: NoParams;
    GroupInvite: GroupTabParams;
    SelectGroupMembers: NoParams;
    SubmitInvite: NoParams;
    PendingInvites: NoParams;
  }
}

const groups = later('groups:headerTitle');
const groupDetails = later('group:manageDetails');
const groupRequests = later('group:filterRequests');

export const routes = {
  GroupsScreen: groups,
  HomeGroupsScreen: groups,
  GroupsSingleScreen: later('group:singular'),
  SingleGroupAboutScreen: later('groups:aboutGroup'),
  ProfileGroups: later('profile:filterGroups'),
  GroupMembers: later('group:filterMembers'),
  GroupSubgroups: later('group:filterSubgroups'),
  GroupAdmin: later('group:filterAdmin'),
  ManageGroupDetails: groupDetails,
  GroupManageDetails: groupDetails,
  GroupManageSettings: later('group:manageSettings'),
  GroupManageSettingsForm: later('group:manageSettings'),
  GroupManageCoverPhoto: later('group:manageCoverImage'),
  GroupManagePhoto: later('group:managePhoto'),
  GroupManageMembers: later('group:manageMembers'),
  GroupManageRequests: groupRequests,
  GroupRequests: groupRequests,
  GroupManageDelete: later('group:manageDelete'),
  GroupInvite: later('group:filterInvite'),
  SelectGroupMembers: later('group:filterInvite'),
  SubmitInvite: later('group:filterInvite'),
  PendingInvites: later('group:filterPending'),
} satisfies RouteRows;
