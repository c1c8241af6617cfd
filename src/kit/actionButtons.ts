/**
 * What the sheets and rows of buttons offer for each kind of item: the builders, and the configurations that they are
 * made of. `doFunction` of a button returns what is to be dispatched. For files that load when first shown.
 */
export {
  activityActionButtons,
  activityCommentActionButton,
  changePrivacy,
  deleteActivityAction,
} from '@/activity/item/actionButtons';
export { reportAction } from '@/activity/reporting';
export { blogCommentActionButton, courseCommentActionButton } from '@/blog/comments/actionButtons';
export { forumActionButtons } from '@/forums/forum/actionButtons';
export { topicActionButtons, topicFavoriteConfig, topicSubscribeConfig } from '@/forums/topic/actionButtons';
export {
  groupActionButtons,
  groupAdditionalActionButtons,
  groupInviteActionButtons,
  groupInviteMemberActionButtons,
  groupMembershipConfig,
  joinGroupConfig,
  subscribeGroup,
} from '@/groups/actionButtons';
export { groupMemberActionButtons, groupMemberManageActionButtons } from '@/groups/memberList/actionButtons';
export { assignmentActionButtons, deleteAssignmentAction } from '@/learn/assignments/actionButtons';
export { downloadConfig, postPrivacyConfig, privacyConfig } from '@/media/actionButtons';
export {
  copyConfig,
  createFolderConfig,
  deleteDocumentConfig,
  documentActionButtons,
  folderActionButtons,
  moveDocumentConfig,
  renameConfig,
  renameDocConfig,
  uploadConfig,
} from '@/media/documents/actionButtons';
export { deletePhotoConfig, movePhotoConfig, photoActionButtons, thumbVideoConfig } from '@/media/viewer/actionButtons';
export {
  blockMember,
  followMemberConfig,
  friendshipConfig,
  friendshipRequestActionButtons,
  memberActionButtons,
  messagesConfig,
  profileActionButtons,
  profileMessagesConfig,
  reportUserAction,
} from '@/members/actionButtons';
export {
  archiveUnArchiveConfig,
  deleteConversationConfig,
  deleteMessagesConfig,
  markReadUnreadConfig,
  messagesActionButtons,
  reportMessageUserAction,
} from '@/messages/actionButtons';
export {
  notificationActionButtons,
  notificationDeleteConfig,
  notificationMarkConfig,
} from '@/notifications/list/actionButtons';
export { filterActions, MoreActionsButton, type ActionButtonSpec, type ActionConfig } from '@/ui/actionSheet';
