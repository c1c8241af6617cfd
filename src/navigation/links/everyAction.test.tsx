/*
 * Follows a table of site addresses in a running app and checks, row by row, the action that the
 * store records, the route that opens and something of its content. The table is split into areas,
 * and an area is one test that starts the app once and returns to the first screen after a row.
 * Further tests reuse the helpers or single rows for records that change after a look-up, for a
 * target that lies below an editor, and for web pages. At the end the actions tried are held
 * against the keys of linkActions.
 */
import { CommonActions, StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { setUpScreens } from '@/activity/testing';
import { getNavigationService } from '@/navigation';
import { playPhone } from '@/platform/testing';
import { linkActions } from './deepLinking';
import { lookUpLink } from './siteLinks';

const { app, start, routeName } = setUpScreens();

/** An address of the site, the action it resolves to, the screen that opens and something that it shows. */
type Row = [path: string, action: string, route: string, shows: string | RegExp];

/**
 * Prefix of the addresses that belong to the member who is logged in: `${own}/courses/` becomes
 * '/members/mara/courses/'. The rows that use it hold for that member, the same one whose name
 * '/tqapp/profile/view/' has to show.
 */
const own = '/members/mara';
const harvest = 'What did you harvest first this year?';
/**
 * The keys become part of the test names. An action alone doesn't tell a screen: 'open_groups'
 * stands in five rows with five routes, so a row also names its route and a text. Some tests below
 * pick rows by position, so a new row goes at the end of its area.
 */
const areas: Record<string, Row[]> = {
  members: [
    ['/members/', 'open_members', 'MembersScreen', 'Amina Haddad'],
    ['/members/jonas/', 'open_member_profile', 'ProfileScreen', /@jonas/],
    ['/members/amina/front/', 'open_member_front', 'ProfileScreen', /@amina/],
    ['/members/jonas/activity/', 'open_member_activity', 'ProfileActivities', /The app now remembers/],
    ['/members/jonas/forums/', 'open_member_forums', 'ProfileForums', 'Welcome! Start here'],
    ['/tqapp/profile/view/', 'open_profile', 'ProfileXprofile', /@mara/],
  ],
  'one’s own profile': [
    [`${own}/friends/requests/`, 'open_member_friends', 'ProfileFriends', 'Clara Hoffmann'],
    [`${own}/groups/my-groups/`, 'open_member_groups', 'ProfileGroups', 'Bee Friends'],
    [`${own}/courses/`, 'open_member_courses', 'ProfileCourses', 'A pond in one weekend'],
    [`${own}/courses/certificates/`, 'open_member_courses', 'ProfileCertificates', 'Herbs on the windowsill'],
    [`${own}/photos/`, 'open_member_photos', 'ProfilePhotos', 'Select'],
    [`${own}/documents/`, 'open_member_documents', 'ProfileDocuments', 'Tomato diary.pdf'],
    [`${own}/achievements/`, 'open_member_achievements', 'ProfileGamipress_achievements', 'Good neighbour'],
    [`${own}/points/`, 'open_member_points', 'ProfileGamipress_points', '1240'],
    [`${own}/ranks/`, 'open_member_ranks', 'ProfileGamipress_ranks', 'Sapling'],
  ],
  'one’s own account': [
    [`${own}/messages/view/2/`, 'open_member_messages_thread', 'MessagesCreatePostScreen', 'That one is a feature.'],
    [`${own}/messages/`, 'open_member_messages', 'MessagesScreen', /Saturday at the market/],
    [`${own}/messages/archived/`, 'open_member_profile', 'MessagesScreen', /Thank you for the cuttings/],
    [`${own}/notifications/`, 'open_member_notifications', 'NotificationsScreen', /mentioned you in a post/],
    [`${own}/invites/`, 'open_member_invites', 'ProfileInvites', 'Sent Invites'],
    [`${own}/settings/`, 'open_member_settings', 'SettingsScreen', 'Login Information'],
    ['/tqapp/settings/about/', 'open_settings', 'SettingsAboutScreen', 'Core Version'],
    ['/wp-login.php?key=k&login=mara', 'open_reset_password', 'ResetPasswordScreen', 'Confirm Password'],
  ],
  groups: [
    ['/groups/', 'open_groups', 'GroupsScreen', 'Seed Savers'],
    ['/groups/balcony-growers/', 'open_groups', 'GroupsSingleScreen', 'House Rules'],
    ['/groups/balcony-growers/members/', 'open_groups', 'GroupMembers', 'Lena Brandt'],
    ['/groups/balcony-growers/invite/', 'open_groups', 'GroupInvite', 'Pending Invites'],
    ['/groups/tomato-trials/admin/membership-requests/', 'open_groups', 'GroupRequests', 'Peter Lund'],
  ],
  forums: [
    ['/forums/', 'open_archive', 'ForumsScreen', 'Vegetable beds'],
    ['/forums/forum/vegetables/', 'open_forum', 'ForumsSingleScreen', harvest],
    ['/forums/discussion/1001/', 'open_topic', 'TopicsSingleScreen', /Radishes! Four of them/],
    ['/groups/swap-table/forum/', 'open_groups_forum', 'ForumsSingleScreen', 'How this swap works'],
    ['/groups/swap-table/forum/topic/1064/', 'open_groups_topic', 'TopicsSingleScreen', /Write what you have/],
    ['/tqapp/screen/topics/', 'open_screen', 'TopicsScreen', 'Welcome! Start here'],
  ],
  'posts and media': [
    ['/activity/', 'open_home', 'ActivitiesScreen', /The app now remembers/],
    ['/activity/2002/', 'open_activity', 'ActivitySingleScreen', /First warm day/],
    ['/photos/', 'open_media', 'GlobalPhotos', '110'],
    ['/videos/', 'open_video', 'GlobalVideos', '0:12'],
    ['/documents/', 'open_document', 'DocumentsScreen', 'Sowing calendars'],
    ['/journal/journal-2/', 'open_post', 'BlogSingleDeeplink', 'What a handful of earth can tell you'],
    ['/category/soil/', 'open_term', 'BlogScreen', 'Minutes of the compost committee'],
  ],
  courses: [
    ['/course-category/', 'open_taxonomy', 'CourseCategoriesScreen', 'Animals'],
    ['/course-category/501/', 'open_term', 'CoursesCategorySingleScreen', 'Your first vegetable bed'],
    ['/courses/3001/', 'open_course', 'CoursesSingleScreen', 'Where the sun goes'],
    ['/courses/3001/lessons/4001/', 'open_sfwd-lessons', 'LessonSingleScreen', /Watch your garden for one day/],
    ['/courses/3001/topics/4003/', 'open_sfwd-topic', 'LearnTopicSingleScreen', 'Which compost?'],
    ['/quizzes/6005/', 'open_sfwd-quiz', 'QuizSingleScreen', /^Quiz 1 of [1-9]/],
  ],
  pages: [
    ['/tqapp/page/952/', 'open_app_page', 'BlockScreen', 'Watering can'],
    ['/tqapp/product/1/', 'open_iap_product', 'ProductSingleScreen', 'Friend of the garden'],
    ['/nothing-here/', 'open_404', 'ContentUnavailableScreen', 'Content Not Found'],
  ],
};

/**
 * Resolves to the full address once the store has the expected action for it. It doesn't wait for
 * a screen, so callers check the route themselves.
 */
const follow = async (path: string, action: string) => {
  const url = `${app.site.url}${path}`;
  await act(async () => playPhone.openLink(url));
  // Until the link is looked up, get() returns undefined, the expectation fails and waitFor tries
  // again. Further fields of the entry are ignored.
  await waitFor(() => expect(app.store.getState().urls.byUrl.get(url)).toMatchObject({ url, action }));
  return url;
};
const closeScreens = () => act(async () => getNavigationService().dispatch(StackActions.popToTop()));

// An area shares one start of the app, which takes longer than its links.
test.each(Object.entries(areas))(
  'links to %s open their screens with the site’s content',
  async (_area, rows) => {
    await start();
    for (const [path, action, route, shows] of rows) {
      await follow(path, action);
      // Path, route and text are compared as one object, so a failure shows which address went
      // wrong and in what way. queryAllByText allows several matches and gives an empty list for
      // none, where getByText would throw in both cases.
      const seen = () => ({ path, route: routeName(), isShown: screen.queryAllByText(shows).length > 0 });
      await waitFor(() => expect(seen()).toEqual({ path, route, isShown: true }));
      await closeScreens();
    }
  },
  120_000,
);

test('what a link was found to lead to earlier shows as the site has it now', async () => {
  await start();
  const { members, forums, topics } = app.site.db;
  // The order counts: the loop over the new texts finds the address by index, so 'Greens' at index
  // 1 belongs to the forum. The changes are functions because they must not run before the
  // look-ups are done.
  const changes: [path: string, change: () => void][] = [
    ['/forums/discussion/1001/', () => (topics.find(({ id }) => id === 1001)!.title = 'Radishes in May')],
    ['/forums/forum/vegetables/', () => (forums.find(({ key }) => key === 'vegetables')!.title = 'Greens')],
    ['/members/jonas/', () => (members.find(({ username }) => username === 'jonas')!.first = 'Jonathan')],
  ];
  // All look-ups finish before the first change, so what they leave in the store stems from the
  // old names. With the two loops swapped, the test would pass even if the app showed outdated
  // records.
  for (const [path] of changes) await lookUpLink(app.store, `${app.site.url}${path}`);
  for (const [, change] of changes) change();
  for (const [at, now] of ['Radishes in May', 'Greens', /Jonathan/].entries()) {
    await act(async () => playPhone.openLink(`${app.site.url}${changes[at]![0]}`));
    expect((await screen.findAllByText(now)).length).toBeGreaterThan(0);
    await closeScreens();
  }
});

test('a link to a screen that is open leaves what is being written over it', async () => {
  await start();
  const service = getNavigationService();
  // The slices pick '/forums/discussion/1001/', the third row of its area, and '/activity/2002/',
  // the second of its own. Moving rows in the table changes what is tested here.
  for (const [path, action, route] of [...areas.forums!.slice(2, 3), ...areas['posts and media']!.slice(1, 2)]) {
    const open = async () => {
      await follow(path, action);
      await waitFor(() => expect(routeName()).toBe(route));
    };
    // The target has to be open first, so that it lies below the editor when its link is followed
    // again.
    await open();
    await act(async () => service.navigate('AddTopicScreen', {}));
    await fireEvent.changeText(await screen.findByPlaceholderText('Discussion title'), 'Leeks');
    // The store may already hold the action from the first time, so it is the wait for the route
    // that proves the second opening.
    await open();
    // One step back has to lead to the editor. Had the link returned to the target below, the
    // editor would have been closed and its text lost.
    await act(async () => service.dispatch(CommonActions.goBack()));
    expect(routeName()).toBe('AddTopicScreen');
    // This is an assertion too: getByDisplayValue throws if no field holds the text.
    screen.getByDisplayValue('Leeks');
    await closeScreens();
  }
});

test('links to web pages open inside or outside the app, and no action is left untried', async () => {
  await start();
  // Here the action is the key and the path the value, the other way round than in the rows.
  const inside = { open_page: '/about/', inapp: '/calendar/' };
  for (const [action, path] of Object.entries(inside)) {
    // The second page opens while the first one shows.
    const url = await follow(path, action);
    // The earlier page stays mounted below, so the last web view is the one just opened. Its uri
    // may carry more than the address, hence toContain.
    await waitFor(() => expect(screen.getAllByTestId('web-view').at(-1)!.props.source.uri).toContain(url));
  }
  await closeScreens();
  // The comparison with the whole list shows as well that neither of the two pages above was
  // handed to the phone.
  const shop = await follow('/shop/', 'outapp');
  await waitFor(() => expect(playPhone.openedUrls).toEqual([shop]));

  const rows = Object.values(areas).flat();
  // Actions that occur in several rows count once. A key of linkActions that is undefined is read
  // as '' in the filter below, and so is reported as untried instead of passing unnoticed.
  const tried = new Set([...rows.map(([, action]) => action), ...Object.keys(inside), 'outapp']);
  // This is the course's action under the name of its post type.
  expect([...linkActions.keys()].filter((action = '') => !tried.has(action))).toEqual(['open_sfwd-courses']);
});
