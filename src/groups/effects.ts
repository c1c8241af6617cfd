import { awaited } from '@/store/effects';

// `deleteGroupAvatar` will hold the handler `deleteGroupPhoto`, whose own key belongs to the media.
export const effects = {
  ...awaited(`
    loadGroups joinGroup leaveGroup groupsDetails loadSocialGroups joinSocialGroup loadSingleSocialGroup
    loadGroupSettings socialGroupTabRequest loadGroupSingleDetails loadGroupTypes loadSubGroups navigateToGroup
    loadProfileGroups loadGroupMembersToList loadGroupInviteSettings updateGroupInviteSettings loadGroupInvites
    groupInviteCreate groupInviteModify loadGroupRequests groupRequestCreate groupRequestModify uploadGroupImage
    uploadGroupCover groupUpdate deleteGroup deleteGroupCover deleteGroupAvatar promoteMember
  `),
};
