/*
 * Declares the params of the member routes and ties each route name to a screen that is loaded
 * lazily. The names stand twice, once in the merged `RouteParams` type and once as keys of
 * `routes`, and the two lists have to stay in step. Several names may lead to one screen.
 */
import { lazyScreen, type RouteRows } from '@/navigation';
import type { RepeaterSet } from './fields/sets/repeaters';
import type { ViewXprofileProps } from './fields/view/ViewXprofile';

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
    ViewXprofile: Partial<ViewXprofileProps>;
    PhotoXprofile: NoParams;
    CoverXprofile: NoParams;
    /** After a save it goes back, unless `onSaved` is given. */
    ProfileGroupSingleScreen: { group: RepeaterSet; onSaved?: () => unknown };
    ProfileFriends: ProfileParams;
    BlockedUsers: ProfileParams;
    /**
     * The mixed case is needed: `useProfileLinks` builds a route from "Profile" and the tab's id
     * with a capital first letter, so the id `gamipress_points` opens `ProfileGamipress_points`.
     */
    ProfileGamipress_achievements: ProfileParams;
    ProfileGamipress_points: ProfileParams;
    ProfileGamipress_ranks: ProfileParams;
    ProfileBadgeos_achievements: ProfileParams;
    ProfileBadgeos_points: ProfileParams;
    ProfileBadgeos_ranks: ProfileParams;
  }
}

/**
 * Made once and shared by three route names, instead of a lazy component for each.
 */
const members = lazyScreen(() => import('./directory/screens/MembersScreen'), 'members');
const profile = lazyScreen(() => import('./profile/screens/ProfileScreen'), 'profile');

/**
 * Two prefixes and three endings give six names, so a misspelt one in the table below does not
 * compile.
 */
type EarnedScreen = `${'Gamipress' | 'Badgeos'}${'Achievements' | 'Points' | 'Ranks'}`;
/**
 * The six screens are named exports of one module, so the chosen one is wrapped as the `default`
 * that the loader returns, as the other imports have it.
 */
const earned = (name: EarnedScreen) =>
  lazyScreen(async () => ({ default: (await import('./gamification/screens/EarnedScreens'))[name] }), 'profile');

/**
 * `satisfies` checks the rows but keeps the exact keys in the type of `routes`.
 */
export const routes = {
  ProfileScreen: profile,
  profile,
  MembersScreen: members,
  HomeMembersScreen: members,
  HomeMemberScreen: members,
  ProfileXprofile: lazyScreen(() => import('./fields/screens/ProfileXprofile'), 'profile'),
  EditNavigation: lazyScreen(() => import('./fields/screens/EditNavigation'), 'profile'),
  EditXprofile: lazyScreen(() => import('./fields/screens/EditXprofile'), 'profile'),
  ViewXprofile: lazyScreen(() => import('./fields/screens/ViewXprofileScreen'), 'profile'),
  PhotoXprofile: lazyScreen(() => import('./photo/screens/PhotoXprofile'), 'profile'),
  CoverXprofile: lazyScreen(() => import('./photo/screens/CoverXprofile'), 'profile'),
  ProfileGroupSingleScreen: lazyScreen(() => import('./fields/screens/ProfileGroupSingleScreen'), 'profile'),
  ProfileFriends: lazyScreen(() => import('./connections/screens/ProfileFriendsScreen'), 'profile'),
  BlockedUsers: lazyScreen(() => import('./blocking/screens/BlockedUsersScreen'), 'profile'),
  ProfileGamipress_achievements: earned('GamipressAchievements'),
  ProfileGamipress_points: earned('GamipressPoints'),
  ProfileGamipress_ranks: earned('GamipressRanks'),
  ProfileBadgeos_achievements: earned('BadgeosAchievements'),
  ProfileBadgeos_points: earned('BadgeosPoints'),
  ProfileBadgeos_ranks: earned('BadgeosRanks'),
} satisfies RouteRows;
