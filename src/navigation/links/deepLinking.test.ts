/*
 * Checks which screens, profile tabs or alerts a link leads to, and what `deepLinking` answers.
 * `core` and `about` build the records, and `follow` sends one through `deepLinking` with a
 * container that notes the routes opened. A large table covers the links that open screens; the
 * tests after it cover profiles, links left to the caller, restricted items, custom code and a
 * link that comes before the navigator. The mocks and the custom filters are shared, so they are
 * reset before each test.
 */
import type { DeepLinkRecord } from '@/api/records';
import { getExternalCodeSetup, resetExternalCodeSetup } from '@/hooks';
import { closeAlerts, shownAlert } from '@/platform/testing';
import { NavigationService } from '../service';
import { createContainer, type Opened } from '../testing';
import { deepLinking, type NavigationTarget } from './deepLinking';

/**
 * The address of links that bring none. It has no `#comment-` part, so comments stay closed, and
 * it is the key expected for filtered blog lists.
 */
const url = 'https://garden.example/somewhere/';
const tq_access = { can_access: true };
/**
 * What `accessParams` makes of the link's own access, as list screens receive it.
 */
const item = { tq_access };
const member = { id: 7, display_name: 'Mara' };
/**
 * For the access of an item, not of the link: `withRestricted` looks at the item that came along.
 */
const closed = { can_access: false };

/**
 * Stands in for opening a profile, so links to members leave no routes and are checked by the
 * calls made here.
 */
const openProfile = jest.fn();
const onRestricted = jest.fn();

/**
 * Follows a link as a logged-in member on a site with GamiPress, unless told otherwise. It returns
 * the answer and the routes in the order in which they were opened.
 */
const follow = (record: DeepLinkRecord, { isLoggedIn = true, hasGamipress = true, state = {} } = {}) => {
  const { opened, container } = createContainer();
  // The state names the screen that the link is followed from. Left empty, it isn't a web page.
  const navigation: NavigationTarget = Object.assign(container, { state });
  // Gives the same answer for whatever feature is asked about.
  const isOn = () => hasGamipress;
  // The record is spread last, so a case can bring an address of its own, such as one that ends in
  // `#comment-5`.
  const link = { url, tq_access, ...record };
  // The `true` comes back as `forceRefresh` in the params of a conversation, and `Title` as the
  // `screenTitle` of a profile.
  const answer = deepLinking(link, openProfile, navigation, isOn, true, 'Title', onRestricted, isLoggedIn);
  // Missing params become an empty object and a missing key is left out, so the cases can be
  // written in the same short form.
  return { answer, opened: opened.map(({ name, params = {}, key }) => (key ? [name, params, key] : [name, params])) };
};

// Custom filters and alerts outlive a test, so without this a filter set in one would answer the
// links of the next.
beforeEach(() => {
  resetExternalCodeSetup();
  closeAlerts();
  jest.clearAllMocks();
});

/**
 * A link of the app's own making; without the `core` namespace, `ofCore` would refuse it. The
 * fields come last and may replace the action or even the namespace.
 */
const core = (item_id: string | undefined, fields?: DeepLinkRecord): DeepLinkRecord => ({
  action: 'open_screen',
  namespace: 'core',
  item_id,
  ...fields,
});
/**
 * A link with one item sent along under `kind`, in a list as the site sends it.
 */
const about = (action: string, kind: string, fields: object, record?: DeepLinkRecord): DeepLinkRecord => ({
  action,
  _embedded: { [kind]: [fields] },
  ...record,
});

type Route = [name: string, params?: object, key?: string];
/** A link, and the screens that it opens, the last one on top. */
type Case = [link: DeepLinkRecord, ...routes: Route[]];

const group = { id: 3, name: 'Roses' };
const course = { id: 31 };
/**
 * The course that lies below a lesson, topic or quiz. It has just the id, because the item names
 * its course without bringing it along.
 */
const inCourse: Route = ['CoursesSingleScreen', { id: 31 }, '31'];
const lesson = { id: 41, course: 31 };
const topic = { id: 51, course: 31, lesson: 41 };
/**
 * The ids form a chain: quiz 61 is in topic 51, which is in lesson 41 of course 31. The routes in
 * the table can be read from these numbers.
 */
const quiz = { id: 61, course: 31, lesson: 41, topic: 51 };
/**
 * A topic of 0 means none, so no topic screen opens and the lesson becomes the quiz's parent.
 */
const lessonQuiz = { ...quiz, topic: 0 };
const page = { id: 5, title: { rendered: 'Seeds' } };
const openComments = false;

/**
 * A case without routes, such as `weather`, must still be answered with true but open nothing. For
 * replies, the page number comes from the path: `/page/3/` gives `'3'` in spite of the `/page/9/`
 * in the query, while `page/3` without a closing slash gives none. The settings at the end are
 * made from pairs of id and screen, where `else` is an id that the app doesn't know.
 */
const cases: Case[] = [
  [core('404', { action: 'open_404' }), ['ContentUnavailableScreen']],

  [core('app_page', { id: 9 }), ['BlockScreen', { id: 9, item: { data: { id: 9 } } }, '9']],
  [core('iap_products'), ['ProductsScreen', { item: { data: { iap_products: [] } } }]],
  [core('settings'), ['SettingsScreen']],
  [core('blog'), ['BlogScreen', { item }]],
  [core('bookmarks'), ['SavedItemsScreen']],
  [core('notifications'), ['NotificationsScreen']],
  [core('my_library'), ['MyLibraryScreen']],
  [core('courses_all'), ['CoursesScreen']],
  [core('course_certificates'), ['ProfileCertificates']],
  [core('courses'), ['CourseCategoriesScreen']],
  [core('courses_category'), ['CourseCategoriesScreen']],
  [core('groups'), ['GroupsScreen', { item }]],
  [core('members'), ['MembersScreen', { item }]],
  [core('activity'), ['ActivitiesScreen', { item }]],
  [core('messages'), ['MessagesScreen']],
  [core('profile'), ['ProfileScreen']],
  [core('documents'), ['DocumentsScreen', { item }]],
  [core('photos'), ['GlobalPhotos', { item }]],
  [core('videos'), ['GlobalVideos', { item }]],
  [core('forums'), ['ForumsScreen', { item }]],
  [core('topics'), ['TopicsScreen']],
  [core('badgeos_achievements'), ['ProfileBadgeos_achievements']],
  [core('gamipress_achievements'), ['ProfileGamipress_achievements']],
  [core('weather')],

  [{ action: 'open_document' }, ['DocumentsScreen', { item }]],
  [{ action: 'open_video' }, ['GlobalVideos', { item }]],
  [{ action: 'open_media' }, ['GlobalPhotos', { item }]],
  [{ action: 'open_home' }, ['ActivitiesScreen', { item }]],
  [{ action: 'open_members' }, ['MembersScreen', { item }]],

  [{ action: 'open_activity' }, ['ActivitiesScreen']],
  [
    about('open_activity', 'activity', { id: 8 }, { item_id: 8 }),
    ['ActivitySingleScreen', { id: 8, activity: { id: 8 } }],
  ],
  [about('open_activity', 'activity', {}, { item_id: 8 }), ['ContentUnavailableScreen']],

  [{ action: 'open_groups' }, ['GroupsScreen', { item }]],
  [about('open_groups', 'group', group, { item_id: 3, tab: 'forum' }), ['GroupsSingleScreen', { group }]],
  [
    about('open_groups', 'group', group, { item_id: 3, tab: 'admin', sub_tab: 'membership-requests' }),
    ['GroupRequests', { group, isDeeplinkNavigation: true, groupId: 3, screenSubtitle: 'Roses' }, 'GroupTab-3'],
  ],

  [about('open_forum', 'forum', { id: 2 }), ['ForumsSingleScreen', { forum: { id: 2 } }]],
  [about('open_groups_forum', 'forum', { id: 2 }), ['ForumsSingleScreen', { forum: { id: 2 } }]],
  [
    about('open_topic', 'topic', { id: 4 }, { url: `${url}landing-page/page/3/?x=/page/9/`, reply_id: 6 }),
    ['TopicsSingleScreen', { topic: { id: 4 }, replyId: 6, replyPageNumber: '3' }],
  ],
  [
    about('open_groups_topic', 'topic', { id: 4 }, { url: `${url}page/3` }),
    ['TopicsSingleScreen', { topic: { id: 4 } }],
  ],

  [{ action: 'open_member_achievements' }, ['ProfileGamipress_achievements']],
  [{ action: 'open_member_notifications' }, ['NotificationsScreen']],
  [{ action: 'open_member_settings' }, ['SettingsScreen']],
  [{ action: 'open_member_messages' }, ['MessagesScreen']],
  [
    about('open_member_messages_thread', 'messages', { id: 12 }),
    [
      'MessagesCreatePostScreen',
      { threadId: 12, messages: [{ id: 12 }], forceRefresh: true, focusOnCreate: false, isNewMessage: false },
    ],
  ],
  [
    { action: 'open_member_messages_thread' },
    [
      'MessagesCreatePostScreen',
      { threadId: null, messages: undefined, forceRefresh: true, focusOnCreate: false, isNewMessage: false },
    ],
  ],
  [{ action: 'open_member_profile', tab: 'archived' }, ['MessagesScreen', { isHidden: true, filter: 'archive' }]],
  [core('', { action: 'open_profile' }), ['ProfileScreen']],

  [
    about('open_post', 'posts', { id: 1 }, { url: `${url}#comment-5` }),
    ['BlogSingleDeeplink', { blog: { id: 1 }, openComments: true }],
  ],
  [about('open_page', 'pages', page), ['PageScreen', { item: page, url }]],
  [{ action: 'inapp' }, ['PageScreen', { url }]],
  [
    about('open_app_page', 'app_page', page),
    ['BlockScreen', { id: 5, dontFetchPage: true, item: { data: page, label: 'Seeds' } }, '5'],
  ],
  [core('5', { action: 'open_app_page' }), ['BlockScreen', { id: '5', item: { data: { id: '5' } } }, '5']],

  [about('open_course', 'course', course), ['CoursesSingleScreen', { id: 31, course }, '31']],
  [about('open_sfwd-courses', 'course', course), ['CoursesSingleScreen', { id: 31, course }, '31']],
  [
    about('open_sfwd-lessons', 'lesson', lesson),
    inCourse,
    ['LessonSingleScreen', { courseId: 31, lessonId: 41, lesson, openComments }, '41'],
  ],
  [
    about('open_sfwd-topic', 'topic', topic),
    inCourse,
    ['LessonSingleScreen', { courseId: 31, lessonId: 41, lesson: { id: 41 }, openComments }, '41'],
    ['LearnTopicSingleScreen', { id: 51, lessonId: 41, courseId: 31, topic, openComments }, '51'],
  ],
  [
    about('open_sfwd-quiz', 'quiz', quiz),
    inCourse,
    [
      'LessonSingleScreen',
      { courseId: 31, lessonId: 41, lesson: { id: 41, _embedded: { quizzes: [quiz] } }, openComments },
      '41',
    ],
    ['LearnTopicSingleScreen', { id: 51, lessonId: 41, courseId: 31, openComments }, '51'],
    ['QuizSingleScreen', { courseId: 31, parentId: 51, parent: 'topic', quizId: 61, quiz }, '61'],
  ],
  [
    about('open_sfwd-quiz', 'quiz', lessonQuiz),
    inCourse,
    [
      'LessonSingleScreen',
      { courseId: 31, lessonId: 41, lesson: { id: 41, _embedded: { quizzes: [lessonQuiz] } }, openComments },
      '41',
    ],
    ['QuizSingleScreen', { courseId: 31, parentId: 41, parent: 'lesson', quizId: 61, quiz: lessonQuiz }, '61'],
  ],

  [{ action: 'open_taxonomy', taxonomy: 'ld_course_category' }, ['CourseCategoriesScreen']],
  [
    { action: 'open_term', taxonomy: 'ld_course_category', name: 'Soil', term_id: 6 },
    ['CoursesCategorySingleScreen', { title: 'Soil', categoryId: 6 }],
  ],
  [
    { action: 'open_term', taxonomy: 'category', name: 'Soil', term_id: 6 },
    ['BlogScreen', { filter: { categories: { label: 'Soil', value: 6 } } }, url],
  ],
  [{ action: 'open_archive', post_type: 'forum' }, ['ForumsScreen', { item }]],
  [
    { action: 'open_archive', post_type: 'post', year: 2025, category: 'soil', name: 'Soil', term_id: 6 },
    [
      'BlogScreen',
      { item, filter: { year: { label: 2025, value: 2025 }, categories: { label: 'Soil', value: 6 } } },
      url,
    ],
  ],

  [core('11', { action: 'open_iap_product' }), ['ProductSingleScreen', { productId: '11' }]],
  [
    core(undefined, { action: 'open_reset_password', key: 'k', login: 'mara' }),
    ['ResetPasswordScreen', { key: 'k', login: 'mara' }],
  ],
  ...Object.entries({
    'site-switch': 'SiteSelectionScreen',
    'login-information': 'LoginInfoScreen',
    'push-notifications': 'SettingsPushScreen',
    'email-preferences': 'EmailPreferencesScreen',
    'notification-preferences': 'NotificationPreferencesScreen',
    'privacy-settings': 'PrivacySettingsScreen',
    'blocked-users': 'BlockedUsers',
    'group-invites': 'GroupInviteSettingsScreen',
    'export-data': 'ExportDataScreen',
    about: 'SettingsAboutScreen',
    feedback: 'SendFeedbackScreen',
    'report-bug': 'ReportBugScreen',
    else: 'SettingsScreen',
  }).map(([id, screen]): Case => [core(id, { action: 'open_settings' }), [screen]]),
];

// The action and the item id make up the name of the test. Actions that occur several times
// without an id therefore share a name.
test.each(cases.map(([link, ...routes]) => [`${link.action} ${link.item_id ?? ''}`, link, routes] as const))(
  'opens %s',
  (_name, link, routes) => {
    // Fills in empty params just as `follow` does. The rest element keeps a key if there is one
    // and adds nothing otherwise.
    const expected = routes.map(([name, params = {}, ...key]) => [name, params, ...key]);
    // The order counts: the screen underneath has to be opened first. `toEqual` takes a param that
    // is undefined as missing, so the cases needn't list those.
    expect(follow(link)).toEqual({ answer: true, opened: expected });
  },
);

describe('a link to a member', () => {
  // For links that treat the profile as one's own. The subtitle is the member's `display_name`.
  const own = { isOwnAccount: true, screenSubtitle: 'Mara' };
  const plain = { screenSubtitle: 'Mara' };

  // The third column is the tab of the profile, while `tab` within the params is a tab inside it.
  // For friends, `my-friends` becomes `friends` and `requests` stays as it is; for groups it is
  // passed on unchanged.
  test.each<[action: string, fields: DeepLinkRecord, tab: string | undefined, params: object]>([
    ['open_member_profile', {}, undefined, plain],
    ['open_member_front', {}, undefined, plain],
    ['open_member_activity', {}, 'activities', plain],
    ['open_member_forums', {}, 'forums', plain],
    ['open_member_friends', { tab: 'my-friends' }, 'friends', { ...own, tab: 'friends' }],
    ['open_member_friends', { tab: 'requests' }, 'friends', { ...own, tab: 'requests' }],
    ['open_member_groups', { tab: 'invites' }, 'groups', { ...own, tab: 'invites' }],
    ['open_member_courses', {}, 'courses', own],
    ['open_member_courses', { tab: 'certificates' }, 'certificates', own],
    ['open_member_points', {}, 'gamipress_points', own],
    ['open_member_ranks', {}, 'gamipress_ranks', own],
    ['open_member_photos', {}, 'photos', own],
    ['open_member_documents', {}, 'documents', own],
    ['open_member_invites', {}, 'invites', own],
  ])('opens the profile: %s %j', (action, fields, tab, params) => {
    // No route is opened here, since showing the profile is left to `openProfile`. The answer has
    // to be true all the same.
    expect(follow(about(action, 'member', member, fields))).toEqual({ answer: true, opened: [] });
    // Comparing the whole list of calls also makes sure that the profile is opened just once.
    expect(openProfile.mock.calls).toEqual([[tab, member, params]]);
  });

  test('of the site’s other plug-in for points opens other tabs', () => {
    follow(about('open_member_points', 'member', member), { hasGamipress: false });
    expect(openProfile.mock.lastCall?.[0]).toBe('badgeos_points');
    // Achievements have a screen instead of a tab, so this link needs no member and leaves a
    // route.
    const { opened } = follow({ action: 'open_member_achievements' }, { hasGamipress: false });
    expect(opened).toEqual([['ProfileBadgeos_achievements', {}]]);
  });

  test('opens a tab of the profile also where only the member’s id is known', () => {
    // These links pass the title given to `deepLinking` instead of a subtitle with the member's
    // name.
    const params = { screenTitle: 'Title', fromDeepLinking: true };
    // `view` is the link's name for the tab that the app calls `xprofile`.
    follow(about('open_profile', 'member', member, { namespace: 'core', item_id: 'view' }));
    // No member came along, so one is made from `user_id`, with nothing but the id.
    follow(core('activity', { action: 'open_profile', user_id: 8 }));
    expect(openProfile.mock.calls).toEqual([
      ['xprofile', member, params],
      ['activities', { id: 8 }, params],
    ]);
  });
});

// Among these are unknown actions, links outside the namespace they need, types that have no
// screen, and items that are missing or sent as an empty list. `constructor` is here because a
// plain object would find an inherited function under that name, while the map of actions finds
// nothing.
test.each<DeepLinkRecord>([
  { action: 'open_weather' },
  { action: 'constructor' },
  core('', { action: 'open_profile', namespace: 'site' }),
  core('friends', { action: 'open_profile' }),
  core('500', { action: 'open_404' }),
  { action: 'open_app_page', _embedded: { app_page: [] } },
  { action: 'open_archive', post_type: 'page' },
  { action: 'open_term', taxonomy: 'product_cat' },
  { action: 'open_taxonomy', taxonomy: 'post_tag' },
  about('open_groups', 'group', group, { item_id: 3 }),
  ...[
    'open_post',
    'open_page',
    'open_course',
    'open_forum',
    'open_topic',
    'open_sfwd-quiz',
    'open_member_photos',
  ].flatMap((action) => [
    { action },
    { action, _embedded: { posts: [], pages: [], course: [], forum: [], topic: [], quiz: [], member: [] } },
  ]),
])('leaves to the caller what it can’t open: %j', (link) => {
  // Some of these actions answer false and others undefined. The caller has to see false for both.
  expect(follow(link)).toEqual({ answer: false, opened: [] });
  expect(openProfile).not.toHaveBeenCalled();
});

// The post is closed, but the link's own access is open, so the outcome rests on the item.
test('a guest has to log in for what isn’t for everybody; a member is told on its screen', () => {
  const post = about('open_post', 'posts', { id: 1, tq_access: closed });
  // Asking for the login counts as opening the link, hence true without a route.
  expect(follow(post, { isLoggedIn: false })).toEqual({ answer: true, opened: [] });
  expect(onRestricted).toHaveBeenCalledTimes(1);
  expect(follow(post).opened).toMatchObject([['BlogSingleDeeplink', {}]]);
  // Still one call, the guest's: the member got the screen without being asked to log in.
  expect(onRestricted).toHaveBeenCalledTimes(1);
});

test('lessons, topics and quizzes that belong to no course can’t be opened, which the person is told', () => {
  // The kind of the item and the end of the action are given separately, because lessons are
  // `lesson` in the record but `lessons` in the action.
  for (const [kind, action] of Object.entries({ lesson: 'lessons', topic: 'topic', quiz: 'quiz' })) {
    expect(follow(about(`open_sfwd-${action}`, kind, { id: 1, course: 0 }))).toEqual({ answer: true, opened: [] });
    expect(shownAlert()?.title).toBe("Can't open link");
    // Otherwise the alert of one round could pass for that of the next.
    closeAlerts();
  }
});

test('a web page opens its links to other pages itself, unless they are restricted', () => {
  const state = { name: 'PageScreen' };
  // False is the answer wanted here: it tells the web page to go on to the address itself.
  expect(follow(about('open_page', 'pages', page), { state })).toEqual({ answer: false, opened: [] });
  // `follow` logs in by default, so the closed page is pushed, and its screen can say that it is
  // restricted.
  expect(follow(about('open_page', 'pages', { ...page, tq_access: closed }), { state }).answer).toBe(true);
});

test('custom code takes links before the app does, and those that the app can’t open', () => {
  const { deeplinksApi } = getExternalCodeSetup();
  // This filter is asked after the app, when no action has given an answer. `answer ||` keeps an
  // answer that is already true.
  deeplinksApi.setDeeplinksReturnValueFilter((answer, { action }) => answer || action === 'open_verse');
  expect(follow({ action: 'open_verse' }).answer).toBe(true);
  expect(follow({ action: 'open_weather' }).answer).toBe(false);
  // This one is asked before the app looks at the link. Returning the `false` it was given lets
  // the app carry on.
  deeplinksApi.setDeeplinksWithoutEmbeddedReturnValueFilter((answer, { action }) => action === 'open_home' || answer);
  // The app would open the activities for `open_home`, so the empty list shows that it didn't get
  // its turn.
  expect(follow({ action: 'open_home' })).toEqual({ answer: true, opened: [] });
  // With both filters still set, a link that neither claims opens as usual.
  expect(follow({ action: 'open_members' }).opened).toHaveLength(1);
});

// With the service, `go` asks to wait for a navigator, so the link is kept until one is set.
test('a link that comes before the first screen opens when that is there', () => {
  const service = new NavigationService();
  const link = about('open_post', 'posts', { id: 1 }, { url });
  // The answer is true before any screen is there. Whether the person is logged in isn't given,
  // which doesn't matter for a post without restrictions.
  expect(deepLinking(link, openProfile, service, () => true)).toBe(true);
  const { opened, container } = createContainer();
  // Setting the navigator is what opens the waiting link.
  service.setNavigator(container);
  expect(opened).toEqual<Opened[]>([
    { name: 'BlogSingleDeeplink', params: { blog: { id: 1 }, openComments }, key: undefined },
  ]);
});
