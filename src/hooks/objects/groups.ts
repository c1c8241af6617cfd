import { callback, component, filter, hookObject, image, via } from '../hookObject';
import type { Entries, Params } from './types';

export class GroupsListHooksApi extends hookObject({
  fetchParamsFilter: filter<Params>(),
  subFilterProps: via('setSubFiltersFilter', filter<Record<string, any>>()),
  filterProps: filter(),
  groupActivitySubFilter: filter(),
  actionsFilter: filter<Entries>(),
  GroupItemComponent: component<'global colors item index t actions currentUserId disableGroupAvatarUpload isInvite'>(),
  GroupPendingMemberItemComponent: component<'colors global item index t groupInvite navigation'>(),
}) {}

export class SocialGroupSingleApi extends hookObject({
  // The header
  HeaderRightComponent: component<
    | 'styles t group colors global fontIconWeight fontIconName canPost'
    | 'colorForUnsubscribedState isSubscribed canSubscribe headerColor'
  >(),
  customHeaderBackground: image(),
  ParentGroupBar: component<'styles parentGroup group global colors t'>(),
  GroupHeaderAvatar: component(),
  BeforeDetailsComponent: component<'global colors group'>(),
  GroupDetailsComponent: component<'global colors group truncated t showGroupType headerStyle styles'>(),
  AfterDetailsComponent: component<'global colors group'>(),
  filteredGroupActionButtons: filter<Entries>(),
  GroupHeaderButtons: component<
    | 'group currentUser global colors t canJoin onLinkPress filteredActions'
    | 'buttonTextColor buttonStyle navigation joinGroup isAdmin'
  >(),
  AfterProfileHeader: component<'global colors group'>(),

  // The tabs and menus
  filterTabs: via('setTabFilter', filter<Entries, [navigation: any, group: any]>()),
  privateGroupTabIgnoreFilter: via('setPrivateGroupTabFilter', filter()),
  TabBadge: component<'item global text styles'>(),
  TabIcon: component(),
  TabTitleComponent: component(),
  TabArrowComponent: component(),
  manageGroupTabFilter: filter<Entries>(),
  sendInvitesTabFilter: filter<Entries>(),
}) {
  static readonly API_NAME = 'socialGroupSingleApi';
}

export class AddGroupScreenApi extends hookObject({
  navigateToTab: callback<'defaultNavigation currentTab nextTab group navigation'>(),
}) {}
