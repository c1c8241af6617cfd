import { awaited } from '@/store/effects';

export const effects = {
  ...awaited(`
    loadMembersToList membersDetails loadMembersAdvancedSearchForm loadUsersToCache getUser getAnyUser
    navigateToProfile loadUserProfileData loadTopicForUser loadProfileTabs loadProfileTypes loadMemberPermissions
    askFileUploadPermissions memberProfileFields memberProfileFieldsEdit addRepeater deleteRepeater reorderRepeaters
    uploadProfileImage deleteUserPhoto followMember loadFriendsToList loadFriendRequests friendRequestCreate
    friendRequestModify removeFriend blockUser unblockUser
  `),
};
