import { laterScreen as later } from '@/navigation';

const members = later('members:headerTitle');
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
};
