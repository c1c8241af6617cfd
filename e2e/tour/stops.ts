/*
 * Lists the screens that the tour opens, with the parameters or presses that lead to each. The
 * login stops are fixed, while those of the signed-in app are built for the address of the toured
 * site. Their larger records come from a second site, which is started for that, read and stopped
 * before the list is returned. The tour also compares its navigator's routes with both lists, so a
 * stop is at once a visit and an entry in the register of known routes.
 */
import { startSite } from '../../site/server/index.ts';

/**
 * The tour opens the chain of "after" from its far end, then this stop, and a trouble begins only
 * with this last step. With "press" it clicks and doesn't navigate, so "route" is then just the
 * name that must be on top afterwards. On the empty site a stop is skipped if it or the one before
 * it has a press, and a blank screen is excused if it has an "after".
 */
export interface Stop {
  route: string;
  /**
   * Passed on only when the stop is opened by its route; a stop with "press" gets its parameters
   * from the app itself.
   */
  params?: object;
  /** The screen that is opened first, since it loads what this one shows. */
  after?: Stop;
  /** What to press there, for a screen that takes view models or functions. */
  press?: RegExp;
  /** Another name of the screen before. Only the tour of the usual site opens it. */
  isAlias?: boolean;
  /** It has no way back by design, as a gate that takes the place of the app. */
  isDeadEnd?: boolean;
  /** By design it may show its spinner while no request runs. */
  keepsSpinner?: boolean;
}

/** Stops with the same parameters. "A=B" are two names of one screen. */
const at = (names: string, params?: object, more?: Partial<Stop>): Stop[] =>
  names
    .trim()
    .split(/\s+/)
    .flatMap((screen) => screen.split('=').map((route, nth) => ({ route, params, isAlias: nth > 0, ...more })));

/**
 * Spread into a stop, it keeps the tour from looking for a way back, which would otherwise be
 * reported as missing.
 */
const deadEnd = { isDeadEnd: true };

/** The login's stack and the gates. */
export const loginStops = [
  ...at('LoginScreen SocialLoginScreen', undefined, deadEnd),
  ...at('SignupScreen ForgotScreen RegisterProductsScreen'),
  ...at('CodeVerificationScreen', { email: 'mara@example.org' }),
  ...at('LinkAccountScreen SocialLoginDataInputScreen', {
    loginParams: { service: 'google', email: 'mara@example.org' },
  }),
  ...at('ResetPasswordScreen', { key: 'key', login: 'mara' }),
  ...at('AppLockScreen AuthSiteSelectionScreen VersionControlScreen MaintenanceModeScreen', undefined, deadEnd),
];

/** The quiz with a question of each kind. */
const inCourse = { quizId: 6005, courseId: 3018, parentId: null };

/** The records of the usual site. On the empty site they are what was deleted. */
async function readRecords(siteUrl: string) {
  // A site of its own, started without a seed, so the records are there even when the toured site
  // is empty. The requests below leave from Node and not from the phone's page, so no trouble of
  // the tour reaches them.
  const site = await startSite();
  // The session is opened directly on the server object, which spares a login request.
  const headers = { accessToken: site.sessions.open(2).access_token };
  const read = async (path: string, method = 'GET') => {
    // The same query goes with every path. In WordPress _embed asks for linked records to be sent
    // along, and the course is the one that the quiz is opened in.
    const url = `${site.url}/wp-json/${path}?_embed=true&course=${inCourse.courseId}`;
    const text = await (await fetch(url, { method, headers })).text();
    // Links in the records name the site that is about to stop. Replacing its address in the text,
    // before parsing, reaches every depth at once: an avatar under site.url becomes one under
    // siteUrl. An answer that isn't JSON throws here and ends the tour.
    return JSON.parse(text.replaceAll(site.url, siteUrl));
  };
  // These don't depend on each other and are read together. Promise.all keeps the order of the
  // paths, so the names on the left must stand in the same order.
  const [user, group, forum, topic, reply] = await Promise.all(
    ['members/1', 'groups/1', 'forums/201', 'topics/1001', 'reply/5001'].map((path) => read(`tessarine/v1/${path}`)),
  );
  const ofQuiz = `tessarine-app/learndash/v1/quiz/${inCourse.quizId}`;
  const quiz = await read(ofQuiz);
  // Start and save follow each other, as they would for a member taking the quiz, and must not be
  // moved into the Promise.all above. Neither sends a body, so the result is that of a quiz saved
  // without answers.
  const questions = await read(`${ofQuiz}/start`, 'POST');
  const result = await read(`${ofQuiz}/save`, 'POST');
  // Only after the last read. The records stay usable, since their links already lead to the
  // toured site.
  await site.stop();
  return { user, group, forum, topic, reply, quiz, questions, result };
}

/** Every route of the signed-in app. The tour fails when one is missing here. */
export async function readStops(siteUrl: string): Promise<Stop[]> {
  const { user, group, forum, topic, reply, quiz, questions, result } = await readRecords(siteUrl);
  // Holds the record and its id side by side, so that one object serves the whole family of group
  // stops.
  const ofGroup = { group, groupId: group.id };
  const picture = { url: user.avatar_urls.full };
  const course = { id: 3001, title: 'Your first vegetable bed' };
  const courseId = course.id;
  // Not a stop of the list, only a way to one: open EditXprofile, press Plots, and then
  // ProfileGroupSingleScreen presses "School garden". Pressing Plots leads to EditXprofile again,
  // hence the same route twice.
  const plots: Stop = { route: 'EditXprofile', after: { route: 'EditXprofile' }, press: /^Plots/ };
  const cinema = { route: 'BlockScreen', params: { id: 972 } };
  // Used twice below: as a stop, and as the step before achievement_details.
  const shelf = {
    route: 'all_achievements',
    after: { route: 'BlockScreen', params: { id: 974 } },
    press: /^See all$/i,
  };
  // Also the step before streamer_player, which makes three in all: block page 972, "Sowing under
  // glass", then Play.
  const film = { route: 'video_details', after: cinema, press: /^Sowing under glass/ };
  // The tour goes home after each stop, and a stop brings its own way with it, so a single one can
  // be run by its name. "MembersScreen=HomeMembersScreen=HomeMemberScreen" gives three stops, of
  // which the last two are aliases and are passed over when there is a trouble or a seed. Ids
  // written out here, such as 2002 or 4001, aren't read from the site and must agree with its
  // data.
  return [
    ...at(`
      DevelopmentSessionScreen DevelopmentSiteScreen TestAppOptionsScreen SiteSelectionScreen
      ContentUnavailableScreen SettingsLinkHandlingScreen`),
    ...at('AccessPageScreen', { pageId: 951 }),
    ...at('PageScreen', { url: `${siteUrl}/handbook/`, title: 'Handbook' }),
    ...at('BlockScreen', { id: 951 }),
    ...at('SurveyScreen', { id: 1 }),

    ...at(`
      MembersScreen=HomeMembersScreen=HomeMemberScreen EditNavigation EditXprofile PhotoXprofile CoverXprofile
      BlockedUsers`),
    ...at(
      `ProfileScreen=profile ProfileXprofile ProfileFriends ProfileActivities ProfileGroups ProfileForums ProfilePhotos
      ProfileVideos ProfileDocuments ProfileCourses ProfileCertificates ProfileResults ProfileBlog
      ProfileGamipress_achievements ProfileGamipress_points ProfileGamipress_ranks
      ProfileBadgeos_achievements ProfileBadgeos_points ProfileBadgeos_ranks`,
      { user },
    ),
    { route: 'ProfileGroupSingleScreen', after: plots, press: /^School garden/ },
    ...at('ViewXprofile', { userId: user.id }),

    ...at('ActivitiesScreen=HomeActivityScreen ScheduleActivitiesScreen ActivitiesCreatePostScreen'),
    ...at('ActivitySingleScreen', { id: 2002 }),
    ...at(
      'ReportFormScreen',
      { type: 'activity', title: 'Report Post', item_type: 'activity', item_id: 2002 },
      { keepsSpinner: true },
    ),
    ...at(`
      NotificationsScreen=HomeNotificationsScreen
      NotificationPreferencesScreen=EmailPreferencesScreen=SettingsPushScreen`),

    ...at('GroupsScreen=HomeGroupsScreen'),
    ...at(
      `GroupsSingleScreen GroupMembers GroupSubgroups GroupAdmin GroupManageDetails=ManageGroupDetails
      GroupManageCoverPhoto GroupManagePhoto GroupManageMembers GroupManageRequests=GroupRequests GroupManageDelete
      GroupInvite SelectGroupMembers SubmitInvite PendingInvites GroupPhotos GroupVideos GroupDocuments GroupCourses
      AddNewGroupPhoto GroupMessageOptionsScreen GroupMessages GroupMessageCreatePostScreen`,
      ofGroup,
    ),
    ...at('SingleGroupAboutScreen', { id: group.id }),
    ...at('GroupManageSettings GroupManageSettingsForm', { ...ofGroup, nav: 'group-settings' }),

    ...at(`
      GlobalPhotos GlobalVideos CreateNewAlbum AlbumAddPhotosScreen CreateNewPhotosScreen CreateNewVideosScreen
      AddNewProfilePhoto DocumentsScreen CreateDocument CreateFolder`),
    ...at(
      'AlbumSingleScreen',
      { albumId: 71 },
      { after: { route: 'ProfilePhotos', after: { route: 'ProfilePhotos', params: { user } }, press: /^Albums/ } },
    ),
    ...at('TQMediaFullView', { tqMedia: [picture] }),
    ...at('ActivityMedia', { item: { id: 2001, user: { name: user.name }, media: [picture] } }),
    ...at('NestedDocuments', { folderId: 1 }),
    ...at('DocumentSingleScreen MoveDocumentScreen', { cacheId: 'd10' }, { after: { route: 'DocumentsScreen' } }),

    ...at('ForumsScreen=HomeForumsScreen TopicsScreen=HomeTopicsScreen'),
    ...at('ForumsSingleScreen=SubForumsSingleScreen AddTopicScreen', { forum }),
    ...at('TopicsSingleScreen NewReplyScreen MergeTopicScreen', { topic }),
    ...at('SplitReplyScreen MoveReplyScreen', { topic, reply, prefix: 'Split: ' }),
    ...at('SelectScreen', { title: 'Destination', items: [{ ID: topic.id, post_title: topic.title.rendered }] }),
    ...at('TopicsTagScreen', { tagsParam: 'harvest' }),

    ...at('CourseCategoriesScreen=HomeCourseCategoriesScreen CoursesScreen MyLibraryScreen DownloadedCoursesScreen'),
    ...at('CoursesCategorySingleScreen', { title: 'Vegetables', categoryId: 1 }),
    ...at('CoursesSingleScreen', { id: courseId }),
    ...at('CourseMaterialsScreen', { title: course.title, materials: '<p>A spade and a line.</p>' }),
    ...at(
      'CourseSectionScreen',
      { title: 'First steps', course, section: { lessons_list: [4001, 4002] } },
      { after: { route: 'CoursesSingleScreen', params: { id: courseId } } },
    ),
    ...at('CourseQuizzesScreen', { course, quizzes: [quiz] }),
    ...at('LessonSingleScreen', { courseId, lessonId: 4001 }),
    ...at('LearnTopicSingleScreen', { courseId, lessonId: 4002, id: 4003 }),
    ...at('QuizSingleScreen', inCourse),
    // The bare panel, for custom code: it has no header, only its ways on.
    ...at('QuizResults', { ...inCourse, quiz, questions, result }, deadEnd),
    ...at('QuizDetails QuizReview', { ...inCourse, quiz, questions, result }),

    ...at('MessagesScreen'),
    ...at('MessagesCreatePostScreen', { threadId: 2 }),

    ...at('BlogScreen=HomeBlogScreen SavedItemsScreen=HomeSavedItemsScreen'),
    ...at('BlogSingleScreen=BlogSingleDeeplink BlogReplyScreen', { id: 7001 }),

    ...at(`
      SettingsScreen LoginInfoScreen PrivacySettingsScreen SettingsPrivacyScreen GroupInviteSettingsScreen
      ExportDataScreen SendFeedbackScreen ReportBugScreen SettingsAboutScreen ProfileInvites EmailInvitesSendScreen
      EmailInvitesSentScreen EmailInviteMessageScreen ProductsScreen`),
    ...at('ProductSingleScreen', { productId: 1 }),

    // The customer's own screens.
    ...at('customScreen'),
    film,
    { route: 'streamer_player', after: film, press: /^Play$/ },
    { route: 'streamer_all', after: cinema, press: /^See all$/i },
    shelf,
    { route: 'achievement_details', after: shelf, press: /^First/ },
    ...at('streamer', { website: siteUrl }),
    ...at('verses', undefined, deadEnd),
    ...at('all_posts', {
      pageType: 'general',
      mapData: { rest_endpoint: `${siteUrl}/wp-json/wp/v2/verdino_featured_cards` },
    }),
    ...at('infinitescroll', { book: 'John', BookId: 'JHN', chapter: 3 }),
    ...at('searchResults', { Word: 'light' }, { keepsSpinner: true }),
  ];
}
