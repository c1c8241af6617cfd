import { logout, ViewAsBar } from '@/auth';
import { installFeatures, laterScreen as later, lazyScreen, type ScreenComponent } from '@/navigation';
import { ContentUnavailableScreen } from '@/navigation/gates/ContentUnavailableScreen';
import { AccessPageScreen } from '@/navigation/gates/AccessPageScreen';

// A feature's screens come in here, each loaded when it is first opened:
//     ForumsScreen: lazyScreen(() => import('@/forums/screens/ForumsScreen')),
// Until then `later` stands in their place, under the title that they will have.

const activities = later('activities:headerTitle');
const members = later('members:headerTitle');
const profile = later('group:profile');
const groups = later('groups:headerTitle');
const groupDetails = later('group:manageDetails');
const groupRequests = later('group:filterRequests');
const forums = lazyScreen(() => import('@/forums/forum/screens/ForumsScreen'));
const forum = lazyScreen(() => import('@/forums/forum/screens/ForumsSingleScreen'));
const topics = lazyScreen(() => import('@/forums/topic/screens/TopicsScreen'));
const courseCategories = later('home:courses');
const photos = later('photos:photos');
const notifications = later('notifications:headerTitle');
const notificationPreferences = later('settings:notificationPreferences');
const blog = later('blog:title');
const blogPost = later('blog:title');
const savedItems = later('bookmark:title');

/** Every screen that members can open. One screen may go by several names: pages of the site open some by their own. */
const screens = {
  // Start-up
  DevelopmentSessionScreen: lazyScreen(() => import('./development/screens/DevelopmentSessionScreen')),
  DevelopmentSiteScreen: lazyScreen(() => import('./development/screens/DevelopmentSiteScreen')),
  TestAppOptionsScreen: lazyScreen(() => import('./development/screens/TestAppOptionsScreen')),
  SiteSelectionScreen: lazyScreen(() => import('./sites/screens/SiteSelectionScreen')),

  // Navigation
  ContentUnavailableScreen,
  AccessPageScreen,
  SettingsLinkHandlingScreen: lazyScreen(() => import('@/navigation/links/SettingsLinkHandlingScreen')),

  // Activity
  ActivitiesScreen: activities,
  HomeActivityScreen: activities,
  ScheduleActivitiesScreen: later('schedulePost:headerTitle'),
  ActivitySingleScreen: later('activities:headerTitle'),
  ActivitiesCreatePostScreen: later('activities:createPostHeaderTitle'),
  ReportFormScreen: later('report:report'),
  ProfileActivities: later('profile:filterActivities'),

  // Content
  PageScreen: later('home:headerTitle'),

  // Members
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

  // Groups
  GroupsScreen: groups,
  HomeGroupsScreen: groups,
  GroupsSingleScreen: later('group:singular'),
  SingleGroupAboutScreen: later('groups:aboutGroup'),
  ProfileGroups: later('profile:filterGroups'),
  GroupMembers: later('group:filterMembers'),
  GroupSubgroups: later('group:filterSubgroups'),
  GroupAdmin: later('group:filterAdmin'),
  ManageGroupDetails: groupDetails,
  GroupManageDetails: groupDetails,
  GroupManageSettings: later('group:manageSettings'),
  GroupManageSettingsForm: later('group:manageSettings'),
  GroupManageCoverPhoto: later('group:manageCoverImage'),
  GroupManagePhoto: later('group:managePhoto'),
  GroupManageMembers: later('group:manageMembers'),
  GroupManageRequests: groupRequests,
  GroupRequests: groupRequests,
  GroupManageDelete: later('group:manageDelete'),
  GroupInvite: later('group:filterInvite'),
  SelectGroupMembers: later('group:filterInvite'),
  SubmitInvite: later('group:filterInvite'),
  PendingInvites: later('group:filterPending'),

  // Messages
  MessagesScreen: later('messages:headerTitle'),
  MessagesCreatePostScreen: later('messages:headerCreateTitle'),
  GroupMessages: later('group:filterMessages'),
  GroupMessageOptionsScreen: later('group:filterMessages'),
  GroupMessageCreatePostScreen: later('messages:headerCreateTitle'),

  // Forums
  ForumsScreen: forums,
  HomeForumsScreen: forums,
  ForumsSingleScreen: forum,
  SubForumsSingleScreen: forum,
  TopicsScreen: topics,
  HomeTopicsScreen: topics,
  TopicsSingleScreen: later('topics:headerTitle'),
  TopicsTagScreen: lazyScreen(() => import('@/forums/topic/screens/TopicsTagScreen')),
  AddTopicScreen: later('addTopic:headerTitle'),
  NewReplyScreen: later('newReply:headerTitle'),
  MergeTopicScreen: later('topic:merge'),
  SplitReplyScreen: later('topic:split'),
  MoveReplyScreen: later('topic:move'),
  SelectScreen: later('forum:forumPickerHeaderTitle'),
  ProfileForums: later('profile:filterForums'),

  // Courses
  CourseCategoriesScreen: courseCategories,
  HomeCourseCategoriesScreen: courseCategories,
  CoursesScreen: later('home:courses'),
  CoursesCategorySingleScreen: later('home:courses'),
  CoursesSingleScreen: later('profile:course'),
  CourseSectionScreen: later('profile:course'),
  CourseQuizzesScreen: later('course:finalQuizzes'),
  CourseMaterialsScreen: later('lesson:materials'),
  LessonSingleScreen: later('lesson:content'),
  LearnTopicSingleScreen: later('lesson:content'),
  MyLibraryScreen: later('library:screenTitle'),
  DownloadedCoursesScreen: later('library:downloadedCourses'),
  ProfileCourses: later('profile:filterCourses'),
  ProfileCertificates: later('profile:filterCertificates'),
  GroupCourses: later('group:filterCourses'),

  // Quizzes
  QuizSingleScreen: later('profile:quiz'),
  QuizResults: later('quiz:resultHeader'),
  QuizDetails: later('quiz:resultHeader'),
  QuizReview: later('quiz:reviewLabel'),
  ProfileResults: later('profile:filterResults'),

  // Media
  GlobalPhotos: photos,
  GlobalVideos: later('videos:videos'),
  TQMediaFullView: photos,
  ActivityMedia: photos,
  AlbumSingleScreen: later('album:listTitle'),
  CreateNewAlbum: later('album:headerTitle'),
  AlbumAddPhotosScreen: later('album:uploadPhotosTitle'),
  CreateNewPhotosScreen: later('photos:createNewTitle'),
  CreateNewVideosScreen: later('videos:createNewTitle'),
  AddNewProfilePhoto: later('photos:createNewTitle'),
  AddNewGroupPhoto: later('photos:createNewTitle'),
  ProfilePhotos: later('profile:filterPhotos'),
  ProfileVideos: later('profile:filterVideos'),
  GroupPhotos: later('group:filterPhotos'),
  GroupVideos: later('videos:videos'),
  DocumentsScreen: later('documents:headerTitle'),
  DocumentSingleScreen: later('documents:document'),
  CreateDocument: later('documents:createTitle'),
  CreateFolder: later('documents:createFolder'),
  MoveDocumentScreen: later('documents:move'),
  NestedDocuments: later('documents:headerTitle'),
  ProfileDocuments: later('profile:filterDocuments'),
  GroupDocuments: later('documents:headerTitle'),

  // Notifications
  NotificationsScreen: notifications,
  HomeNotificationsScreen: notifications,
  NotificationPreferencesScreen: notificationPreferences,
  EmailPreferencesScreen: notificationPreferences,
  SettingsPushScreen: notificationPreferences,

  // App pages
  BlockScreen: later('home:headerTitle'),
  SurveyScreen: later('home:headerTitle'),

  // Blog
  BlogScreen: blog,
  HomeBlogScreen: blog,
  BlogSingleScreen: blogPost,
  BlogSingleDeeplink: blogPost,
  BlogReplyScreen: later('blog:commentTitle'),
  SavedItemsScreen: savedItems,
  HomeSavedItemsScreen: savedItems,
  ProfileBlog: blog,

  // Settings
  SettingsScreen: later('settings:headerTitle'),
  LoginInfoScreen: later('loginInfo:title'),
  PrivacySettingsScreen: later('privacySettings:title'),
  SettingsPrivacyScreen: later('common:privacyPolicy'),
  GroupInviteSettingsScreen: later('groupInviteSetting:title'),
  ExportDataScreen: later('exportData:title'),
  SendFeedbackScreen: later('sendFeedback:title'),
  ReportBugScreen: later('reportBug:title'),
  SettingsAboutScreen: later('settings:about'),
  ProfileInvites: later('profile:emailInvites'),
  EmailInvitesSendScreen: later('emailInvites:sendInvites'),
  EmailInvitesSentScreen: later('emailInvites:sentInvites'),
  EmailInviteMessageScreen: later('emailInvites:messageModalTitle'),

  // Purchases
  AppLockScreen: later('productsScreen:title'),
  ProductsScreen: later('productsScreen:title'),
  ProductSingleScreen: lazyScreen(() => import('@/purchases/registration/ProductSingleScreen')),
} satisfies Record<string, ScreenComponent>;

const { DevelopmentSessionScreen, DevelopmentSiteScreen, AppLockScreen, ProductSingleScreen } = screens;

const buildAuthStackScreens = () => ({
  LoginScreen: { screen: lazyScreen(() => import('@/auth/login/LoginScreen')) },
  SignupScreen: { screen: lazyScreen(() => import('@/auth/signup/SignupScreen')) },
  CodeVerificationScreen: { screen: lazyScreen(() => import('@/auth/activation/CodeVerificationScreen')) },
  LinkAccountScreen: { screen: lazyScreen(() => import('@/auth/social/LinkAccountScreen')) },
  SocialLoginDataInputScreen: { screen: lazyScreen(() => import('@/auth/social/SocialLoginDataInputScreen')) },
  ForgotScreen: { screen: lazyScreen(() => import('@/auth/password/ForgotScreen')) },
  SocialLoginScreen: { screen: lazyScreen(() => import('@/auth/social/SocialLoginScreen')) },
  DevelopmentSessionScreen: { screen: DevelopmentSessionScreen },
  DevelopmentSiteScreen: { screen: DevelopmentSiteScreen },
  AppLockScreen: { screen: AppLockScreen },
  RegisterProductsScreen: { screen: lazyScreen(() => import('@/purchases/registration/RegisterProductsScreen')) },
  ProductSingleScreen: { screen: ProductSingleScreen },
});

installFeatures({
  screens,
  buildAuthStackScreens,
  gates: {
    ResetPasswordScreen: lazyScreen(() => import('@/auth/password/ResetPasswordScreen')),
    AuthSiteSelectionScreen: lazyScreen(() => import('./sites/screens/AuthSiteSelectionScreen')),
  },
  providers: [],
  overlays: [ViewAsBar],
  logout,
  onNavigationStateChange: () => {},
});
