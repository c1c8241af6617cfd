import { screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { getApi } from '@/api';
import { getExternalCodeSetup } from '@/hooks';
import type { RouteName } from '@/navigation';
import { setUpApp } from './testing';
import { setUpOpening } from './testing/openApp';
import { go } from './testing/person';

const app = setUpApp();
const open = setUpOpening(app);

/** As customers write them: with the texts, the configuration and the navigation, and no check whether they are there. */
const part = (name: string) =>
  function Part({ t, config, navigation }: any) {
    // Gives, for example, "blog Cancel", the site's address and "boolean". A missing input would
    // throw here or change the text, and the last word shows that `navigation.isFocused` can
    // really be called.
    return <Text>{[name, t('common:cancel'), config.server_url, typeof navigation.isFocused()].join(' ')}</Text>;
  };

test('a small package that replaces a part of each feature runs through the app', async () => {
  // All parts are set before `open()`, so the first screen already renders with them. The names
  // must differ from one another, since the walk below tells the parts apart by name.
  const setup = getExternalCodeSetup();
  setup.activitiesScreenApi.setActivityHeaderComponent(part('activity'));
  setup.membersListHooksApi.setMemberItemComponent(part('members'));
  setup.profileScreenHooksApi.setUserFullNameComponent(part('profile'));
  setup.groupsListHooksApi.setGroupItemComponent(part('groups'));
  setup.socialGroupSingleApi.setGroupDetailsComponent(part('group'));
  setup.forumsHooksApi.setForumItemComponent(part('forums'));
  setup.topicsApi.setTopicItemComponent(part('topics'));
  setup.topicSingleApi.setTopicTitleComponent(part('topic'));
  setup.documentsScreenApi.setDocumentItemComponent(part('documents'));
  setup.notificationsScreenApi.setNotificationsItemRowComponent(part('notifications'));
  setup.messagesScreenApi.setMessageSingleComponent(part('messages'));
  setup.messagesSingleScreenApi.setThreadItemText(part('thread'));
  setup.blogApi.setBlogItemComponent(part('blog'));
  setup.blogSingleApi.setBlogDetailsComponent(part('post'));
  setup.coursesHooksApi.setCourseTitleComponent(part('courses'));
  setup.courseSingleApi.setCourseTitleComponent(part('course'));
  setup.lessonSingleScreenApi.setLessonTitleComponent(part('lesson'));
  setup.quizApi.setQuizStartButton(part('quiz'));
  setup.appPagesHooksApi.setTopicsWidgetTitle(part('page'));
  setup.settingsScreenApi.setLogoutComponent(part('settings'));
  setup.inappProductsHooksApi.setProductsListComponent(part('products'));

  await open();
  // Built after opening, because it takes its configuration from the store of the running app.
  const api = getApi(app.store.getState().config);
  const read = async (path: string) =>
    (await api.customRequest<any>(`wp-json/tessarine/v1/${path}`, 'get', { _embed: true })).data;
  // Screens such as the profile and the single forum receive a whole record as a parameter, so
  // real responses are fetched up front, all four at once.
  const [user, group, forum, topic] = await Promise.all(
    ['members/1', 'groups/1', 'forums/201', 'topics/1001'].map(read),
  );
  // Each name repeats one given to `part` above. An entry without a route is looked for on the
  // screen that is already showing, which is why the activity comes first.
  const road: [name: string, route?: RouteName, params?: object][] = [
    ['activity'],
    ['members', 'MembersScreen'],
    ['profile', 'ProfileScreen', { user }],
    ['documents', 'ProfileDocuments', { user }],
    ['groups', 'GroupsScreen'],
    ['group', 'GroupsSingleScreen', { group, groupId: group.id }],
    ['forums', 'ForumsScreen'],
    ['topics', 'ForumsSingleScreen', { forum }],
    ['topic', 'TopicsSingleScreen', { topic }],
    ['notifications', 'NotificationsScreen'],
    ['messages', 'MessagesScreen'],
    ['thread', 'MessagesCreatePostScreen', { threadId: 2 }],
    ['blog', 'BlogScreen'],
    ['post', 'BlogSingleScreen', { id: 7001 }],
    ['courses', 'CoursesScreen'],
    ['course', 'CoursesSingleScreen', { id: 3001 }],
    ['lesson', 'LessonSingleScreen', { courseId: 3001, lessonId: 4001 }],
    ['quiz', 'QuizSingleScreen', { quizId: 6005, courseId: 3018, parentId: null }],
    ['page', 'BlockScreen', { id: 951 }],
    ['settings', 'SettingsScreen'],
    ['products', 'ProductsScreen'],
  ];
  const shown: string[] = [];
  for (const [name, route, params] of road) {
    if (route) await go(route, params);
    // Accepts several matches, as a list draws its part once per item. A part that never shows up
    // is swallowed instead of ending the test, so the walk goes on to the remaining screens.
    await waitFor(() => screen.getAllByText(`${name} Cancel ${app.site.url} boolean`)).then(
      () => shown.push(name),
      () => undefined,
    );
  }
  // Compares all names in one go, so a failure lists every part that was missing and not just the
  // first.
  expect(shown).toEqual(road.map(([name]) => name));
});
