import { EMPTY } from 'rxjs';
import { authEpics } from '@/auth';
import { forumsEpics } from '@/forums';
import { bulkResources } from '@/navigation/links/lookAhead';
import { loadMenuSettings } from '@/navigation/menuSettings';
import { serviceEpics } from '@/navigation/service';
import { purchaseEpics } from '@/purchases';
import type { Epic } from '@/store/effects';
import { siteEpics } from '../sites';
import { applyLoadedData } from '../startup/apply';
import { loadLoggendinByBatchRequest, manualySyncPurchases } from '../startup/batch';
import { loadDataForAppInitialisation, loadTermsAndPrivacy, restNoRouteHandler, updateSettings } from '../startup/start';

/**
 * Handlers that their rooms don't offer yet. Their keys stand already, so that custom code can wrap them. Two will hold
 * a handler of another name: `navigateToSubforum` the forums' `navigateToForum`, and `deleteGroupAvatar` the groups'
 * `deleteGroupPhoto`.
 */
const awaited = {
  activity: `
    loadActivitiesToList loadProfileActivitiesToList loadGroupActivitiesToList loadScheduleActivitiesToList
    activitiesDetails fetchActivity fetchActivityComments updateActivity newActivity deleteActivity
    replyToActivity favoriteActivity pinActivity notificationStatusActivity commentStatusActivity
    loadUserReactions getPreviewData reportUser loadReportCategories reportContentRequest`,
  members: `
    loadMembersToList membersDetails loadMembersAdvancedSearchForm loadUsersToCache getUser getAnyUser
    navigateToProfile loadUserProfileData loadTopicForUser loadProfileTabs loadProfileTypes
    loadMemberPermissions askFileUploadPermissions memberProfileFields memberProfileFieldsEdit addRepeater
    deleteRepeater reorderRepeaters uploadProfileImage deleteUserPhoto followMember loadFriendsToList
    loadFriendRequests friendRequestCreate friendRequestModify removeFriend blockUser unblockUser`,
  groups: `
    loadGroups joinGroup leaveGroup groupsDetails loadSocialGroups joinSocialGroup loadSingleSocialGroup
    loadGroupSettings socialGroupTabRequest loadGroupSingleDetails loadGroupTypes loadSubGroups navigateToGroup
    loadProfileGroups loadGroupMembersToList loadGroupInviteSettings updateGroupInviteSettings loadGroupInvites
    groupInviteCreate groupInviteModify loadGroupRequests groupRequestCreate groupRequestModify uploadGroupImage
    uploadGroupCover groupUpdate deleteGroup deleteGroupCover deleteGroupAvatar promoteMember`,
  messages: `
    loadMessagesToList loadThread loadThreadRecipients deleteThread actionThread newMessage loadPusherSettings
    subscribePusherConnectionEvents subscribeToUserEventsChannel setUserEventsListeners subscribeToGlobalChannel
    setGlobalEventListeners batchSubscriptionToThreadChannels handleChannelSubscriptionFailure
    subscribeToThreadChannel setMessagesThreadListeners triggerTypingEventOnThread triggerLiveMessage
    loadStagedLiveMessageAfterAjax triggerLiveMessageAjaxFailed updateUserPresence unsubscribePusher
    unsubscribeThreadChannel unsubscribeThreadChannels`,
  forums: `
    loadDropdownTopics doMergeEpic doSplitEpic doMoveEpic`,
  learn: `
    loadCoursesOnRequest loadCoursesByCategoryOnRequest loadCoursesWithCategoriesOnRequest coursesDetails
    loadSingleCourse loadSingleCourseMembers enrollCourse loadSingleLessonWithTopics completeLesson
    loadSingleTopic completeTopic loadProfileCourses loadGroupCourses loadAssignmentsRequest uploadAssignment
    deleteAssignment loadCourseSingleComments courseComment deleteCourseComment`,
  quiz: `
    loadSingleQuiz startQuizEpic saveQuiz completeQuiz`,
  media: `
    loadProfilePhotos uploadProfilePhoto deleteProfilePhoto setFilterPhoto selectSinglePhoto fetchProfileAlbums
    createProfileAlbum deleteProfileAlbum deleteProfileAlbumPhoto uploadProfileAlbumPhotoRequest
    loadPhotoActivity loadPhotoActivityItem photoFavoriteActivity replyToPhotoComment addPhotoComment
    deletePhotoActivity loadProfileVideos setFilterVideo loadGroupPhotos uploadGroupPhoto deleteGroupPhoto
    setGroupFilterPhoto fetchGroupAlbums createGroupAlbum deleteGroupAlbum deleteGroupAlbumPhoto
    uploadGroupAlbumPhotoRequest loadGroupVideos loadGlobalPhotosToList loadGlobalPhotosDetails
    loadGlobalVideosToList loadGlobalVideosDetails fetchPhotoActivity createNewPhotos deletePhotos updatePhoto
    albumsTree loadAlbumPhotos editAlbum loadHostedPhotos loadHostedVideos uploadVideos changeVideoThumb
    deleteVideoThumb loadVideoApi uploadMedia uploadDocument loadDocumentsToList loadGroupDocumentsToList
    loadProfileDocumentsToList documentsDetails foldersTree fetchFolder newDocument updateDocument
    deleteDocument loadGifs`,
  notifications: `
    loadNotifications notificationAction markNotification deleteNotification loadNotificationPreferences
    updateNotificationPreferences loadNotificationSubscriptions updateNotificationSubscriptions
    loadNotificationSubscriptionTypes loadNotificationSubscriptionsList addNewNotificationSubscription
    removeNotificationSubscription initializeFirebase deleteFirebaseToken manageNotifications
    manageFirstNotification manageFirePushToken updateFirebaseTopics setNativeBadgeValue
    notificationClickHandler loadNotificationsOnReceive logViewItemList logSearch logViewSearchResults logLogin
    setUserId setUserProperties`,
  blocks: `
    blockDataRequest loadBlockContent surveyEntriesRequest surveyFormDataRequest surveyResultsRequest`,
  blog: `
    loadBlog fetchPost blogDetails loadBlogCategories loadBlogSingleComments loadBlogRelatedPosts blogComment
    deleteBlogComment loadProfileBlog loadBookmarkedItems newBookmark deleteBookmark bookmarkUpdateSync
    batchUpdateBookmarks clearBookmarks`,
  settings: `
    loadAccountSettings loadPrivacySettings updatePrivacySettings loadLoginInfo updateLoginInfo deleteAccount
    sendAppFeedback getEmailInvites revokeEmailInvite`,
  purchases: `
    loadInAppProducts`,
};

const doNothing: Epic = () => EMPTY;

const namesOf = (list: string) => list.trim().split(/\s+/);

/** What follows from actions. Custom code wraps and replaces the handlers by their keys. */
export const defaultEpics: Record<string, Epic> = {
  ...Object.fromEntries(
    Object.values(awaited)
      .flatMap(namesOf)
      .map((name) => [name, doNothing]),
  ),

  ...siteEpics,
  loadDataForAppInitialisation,
  applyLoadedData,
  loadTermsAndPrivacy,
  restNoRouteHandler,
  updateSettings,
  loadLoggendinByBatchRequest,
  manualySyncPurchases,
  loadMenuSettings,
  bulkResources,
  ...serviceEpics,
  ...authEpics,
  ...purchaseEpics,
  ...forumsEpics,
};
