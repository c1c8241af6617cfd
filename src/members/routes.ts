import { laterScreen as later, lazyScreen, type RouteRows } from '@/navigation';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    ProfileScreen: ProfileParams;
    profile: ProfileParams;
    MembersScreen: NoParams;
    HomeMembersScreen: NoParams;
    HomeMemberScreen: NoParams;
    ProfileXprofile: ProfileParams;
    EditNavigation: NoParams;
    EditXprofile: NoParams;
    ViewXprofile: NoParams;
    PhotoXprofile: NoParams;
    CoverXprofile: NoParams;
    ProfileGroupSingleScreen: NoParams;
    ProfileFriends: ProfileParams;
    BlockedUsers: NoParams;
    ProfileGamipress_achievements: ProfileParams;
    ProfileGamipress_points: ProfileParams;
    ProfileGamipress_ranks: ProfileParams;
    ProfileBadgeos_achievements: ProfileParams;
    ProfileBadgeos_points: ProfileParams;
    ProfileBadgeos_ranks: ProfileParams;
  }
}

const members = lazyScreen(() => import('./directory/screens/MembersScreen'));
const profile = later('group:profile');

export const routes = {
  ProfileScreen: profile,
  profile,
  MembersScreen: members,
  HomeMembersScreen: members,
  HomeMemberScreen: members,
  ProfileXprofile: later('profile:filterXprofile'),
  EditNavigation: later('profile:editXprofile'),
  EditXprofile: later('profile:editXprofile'),
  ViewXprofile: later('profile:viewXprofile'),
  PhotoXprofile: later('profile:xProfilePhoto'),
  CoverXprofile: later('profile:xProfileCover'),
  ProfileGroupSingleScreen: later('group:singular'),
  ProfileFriends: later('profile:filterFriends'),
  BlockedUsers: later('profile:filterBlockedUsers'),
  ProfileGamipress_achievements: later('profile:filterAchievements'),
  ProfileGamipress_points: later('profile:filterPoints'),
  ProfileGamipress_ranks: later('profile:filterRanks'),
  ProfileBadgeos_achievements: later('profile:filterAchievements'),
  ProfileBadgeos_points: later('profile:filterPoints'),
  ProfileBadgeos_ranks: later('profile:filterRanks'),
} satisfies RouteRows;
