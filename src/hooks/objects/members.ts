import { callback, component, filter, hookObject, image, switchedOn, value, via } from '../hookObject';
import type { Entries, Params } from './types';

export class MembersListHooksApi extends hookObject({
  fetchParamsFilter: filter<Params>(),
  subFiltersFilter: filter<Record<string, any>>(),
  shouldHideFilterComponent: via('hideFilterComponent', switchedOn()),
  memberViewModelFilter: filter<any, [member: any, ...options: any[]]>(),
  actionsFilter: filter<Entries>(),
  MemberItemComponent: component<
    'colors global item index t actions navigation' | 'groupId groupMember settings lastItem locale rawData showLoader'
  >(),
}) {}

export class ProfileScreenHooksApi extends hookObject({
  // The tabs
  tabsList: filter<Entries, [navigation: any, user: any, isOwnAccount: boolean]>(),
  ignoreTabsFilter: filter<string[], [isOwnAccount: boolean]>(),
  profileActivityFiltersFilter: filter<string[]>(),
  activityFiltersSubFilter: filter(),
  hideAchievementPoints: value(false),
  AchievementsComponent: component<'styles'>(),

  // The header
  HeaderRightComponent: component(),
  ProfileHeaderWrapper: component<'styles children'>(),
  customHeaderBackground: image(),
  headerBgSource: image(),
  baseCover: image(),
  UserAvatarContainer: component<'styles children'>(),
  UserAvatar: component<'user global isOwnAccount t'>(),
  BeforeDetailsComponent: component<'user'>(),
  UserFullNameComponent: component<'user global topicLoading'>(),
  UserTypeComponent: component<'user global isUserProfile'>(),
  UserHandleComponent: component<'user global hideHandle'>(),
  hideHandle: value(false),
  UserRegisteredComponent: component<'user global isUserProfile t formatDateFunc'>(),
  AfterDetailsComponent: component<'user'>(),
  UserFollowingComponent: component<'user global isUserProfile colors t'>(),
  profileHeaderButtonsFilter: filter<Entries>(),
  ActionButton: component(),
  AfterProfileHeader: component<'user'>(),

  // The profile fields
  viewProfileFieldSets: filter<any[] | null | undefined>(),
  GroupFieldsTitle: component<'group styles'>(),
  ProfileItem: component<'isLast field colors'>(),
  ProfileItemValue: component<'global data type options formatDateFunc attemptDeepLink ProfileItemValue'>(),
  XProfileUserAvatar: component<'isOwnAccount t global user size imagePickerProps'>(),
  XProfileUserTypeComponent: component<'user styles'>(),
  XProfileUserFullNameComponent: component<'user styles'>(),
  XProfileUserHandleComponent: component<'hideHandle name colors styles'>(),
  XProfileUserRegisteredComponent: component<'global user formatDateFunc t'>(),
  XProfileUserFollowingComponent: component<'global styles t user'>(),

  // Editing them
  editProfileFieldSets: filter<any[]>(),
  editProfileFieldSetsFilter: filter(),
  EditProfileItem: component<'formItem styles'>(),
  EditProfileInputComponent: component<'DefaultComponent'>(),
  handleInputFieldCallback: via('addHandleInputFieldCallback', callback<'id groupKey required isDate newValue'>()),
  editProfileComponentDidUpdateCallback: callback<'prevProps prevState props state updateStoreValues'>(),
}) {}
