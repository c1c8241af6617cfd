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
    BlockedUsers: ProfileParams;
    ProfileGamipress_achievements: ProfileParams;
    ProfileGamipress_points: ProfileParams;
    ProfileGamipress_ranks: ProfileParams;
    ProfileBadgeos_achievements: ProfileParams;
    ProfileBadgeos_points: ProfileParams;
    ProfileBadgeos_ranks: ProfileParams;
  }
}

const members = lazyScreen(() => import('./directory/screens/MembersScreen'));
const profile = lazyScreen(() => import('./profile/screens/ProfileScreen'));

type EarnedScreen = `${'Gamipress' | 'Badgeos'}${'Achievements' | 'Points' | 'Ranks'}`;
const earned = (name: EarnedScreen) =>
  lazyScreen(async () => ({ default: (await import('./gamification/screens/EarnedScreens'))[name] }));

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
  PhotoXprofile: lazyScreen(() => import('./photo/screens/PhotoXprofile')),
  CoverXprofile: lazyScreen(() => import('./photo/screens/CoverXprofile')),
  ProfileGroupSingleScreen: later('group:singular'),
  ProfileFriends: lazyScreen(() => import('./connections/screens/ProfileFriendsScreen')),
  BlockedUsers: lazyScreen(() => import('./blocking/screens/BlockedUsersScreen')),
  ProfileGamipress_achievements: earned('GamipressAchievements'),
  ProfileGamipress_points: earned('GamipressPoints'),
  ProfileGamipress_ranks: earned('GamipressRanks'),
  ProfileBadgeos_achievements: earned('BadgeosAchievements'),
  ProfileBadgeos_points: earned('BadgeosPoints'),
  ProfileBadgeos_ranks: earned('BadgeosRanks'),
} satisfies RouteRows;
