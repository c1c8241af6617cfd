import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { getApi } from '@/api';
import { setUpTrackPlayer } from '@/content/audio/playbackService';
import { createTrack, TrackPlayer } from '@/content/audio/TrackPlayer';
import { getExternalCodeSetup } from '@/hooks';
import { builtKey, type Translate } from '@/i18n';
import { getNavigationService, type RouteName } from '@/navigation';
import { playPhone } from '@/platform/testing';
import { parts } from './customParts.table';
import { setUpApp } from './testing';
import { openApp } from './testing/openApp';
import { aMomentLater, go, press } from './testing/person';

// The built-in part is drawn beside the custom one, so that the slots inside it are met too.
jest.mock('../hooks/HookComponent', () => {
  // The real module has to be asked for explicitly, since a plain import of this path would give
  // the mock itself.
  const real = jest.requireActual('../hooks/HookComponent');
  const Both = ({ Default, Custom, ...inputs }: { Default?: ComponentType; Custom?: ComponentType }) => (
    <>
      {Custom && <real.HookComponent {...inputs} Custom={Custom} />}
      {Default && <Default {...inputs} />}
    </>
  );
  return { ...real, HookComponent: Both };
});

const common = ['t', 'global', 'colors', 'config', 'settings', 'settingsForAccessControl', 'navigation', 'route'];

/** Keys without a namespace, which are those of the screen: by slot the key and its text. */
const texts: Record<string, [key: string, text: string]> = {
  'authApi.LoginButton': ['login', 'Login'],
  'topicsApi.TopicItemComponent': ['headerTitle', 'Discussions'],
  'appPagesHooksApi.LinksWidgetTitle': ['headerTitle', 'Home'],
  'authApi.SignupButton': ['pageTitle', 'Create account'],
  'appPagesHooksApi.TopicsWidgetTitle': ['headerTitle', 'Home'],
  'forumsHooksApi.ForumItemComponent': ['headerTitle', 'Forums'],
  'profileScreenHooksApi.ProfileHeaderWrapper': ['emailInvites', 'Email Invites'],
  'courseSingleApi.CourseContentTitle': ['finalQuizzes', 'Final Quizzes'],
  'lessonSingleScreenApi.MaterialsComponent': ['materials', 'Materials'],
  'quizApi.QuizTitleComponent': ['uploadFile', 'Upload your answer file to this question'],
};

/** Put in its place, this one hides the built-in header with the slots inside. */
const hiding = 'forumSingleHooksApi.ForumHeaderRenderer';
/** The slots of one topic go before those of all topics. */
const ofAllTopics = ['TopicItemHeader', 'ReplyItemAvatar', 'ReplyItemHeader', 'ReplyItemContent'];

/**
 * Some slots are not met on this road. Downloads under way have `DownloadProgressComponent` and, for assignments,
 * `AssignmentItemDownloadProgress`. `IntercomButton` is for builds with a support chat. No screen draws the `TabIcon`,
 * `TabTitleComponent` and `TabArrowComponent` of groups.
 */
const app = setUpApp();

// One long run instead of many tests, because later steps build on the login, the fetched records
// and the slots noted earlier. Hence the limit of five minutes.
test('every replaced part gets what it was promised', async () => {
  const hooks = getExternalCodeSetup() as unknown as Record<string, Record<string, unknown>>;
  const seen = new Map<string, Set<string>>();
  const lacking = new Set<string>();
  const fill = (slot: string) => {
    const [api, name] = slot.split('.') as [string, string];
    hooks[api]![name] = (inputs: Record<string, unknown>) => {
      // An input that is passed but undefined counts as not given, while null, false or 0 count as
      // given.
      const given = Object.keys(inputs).filter((input) => inputs[input] !== undefined);
      for (const input of common) if (!given.includes(input)) lacking.add(`${slot}: ${input}`);
      // For a slot without an entry in `texts`, key, shown text and expected text are all
      // undefined, so the comparison below passes.
      const [key, text] = texts[slot] ?? [];
      const shown = key && (inputs.t as Translate)(builtKey(key));
      if (shown !== text) lacking.add(`${slot}: ${key} reads ${shown}`);
      // Inputs add up over all draws, so one that arrives only after loading still counts. Nothing
      // is ever removed from this set.
      seen.set(slot, new Set([...(seen.get(slot) ?? []), ...given]));
      return null;
    };
  };
  const isLater = (slot: string) => slot === hiding || ofAllTopics.some((name) => slot === `topicsApi.${name}`);
  // Each pair is a slot and its promised inputs, written as one string with spaces between the
  // names.
  const slots = Object.values(parts).flatMap((ofScreen) => Object.entries<string>(ofScreen));
  for (const [slot] of slots) if (!isLater(slot)) fill(slot);

  // The root's functions translate before any screen is there.
  const { navigationApi } = getExternalCodeSetup();
  navigationApi.setInitialAfterAuthRoute(({ t }) => void t('more:headerTitle'));
  // The route comes back unchanged as long as the translation is not empty, so the start of the
  // app is not altered.
  navigationApi.setFilterInitialAfterAuthRoute(({ t }, route) => t('more:headerTitle') && route);
  navigationApi.setAnimatedSwitchNavigator((routes, options, { t }) => t('more:headerTitle') && { routes, options });

  /** Until all parts of the screen have been drawn. */
  const meet = (name: keyof typeof parts) =>
    waitFor(() => expect(Object.keys(parts[name]).filter((slot) => !seen.has(slot))).toEqual([]));
  // Works only for names that are both a route and a group of the table; other groups need `go`
  // and then `meet`. Slots noted on an earlier screen count here too, so returning from this does
  // not prove that each of them was drawn just now.
  const visit = async (name: keyof typeof parts & RouteName, params?: object) => {
    await go(name, params);
    await meet(name);
  };

  const { store, close } = await openApp(app.site);
  app.store = store;
  // The slots for signed-out people must be met here and on the next screen, before `logIn` below.
  await meet('login');
  await act(async () => getNavigationService().navigate('SignupScreen'));
  await meet('SignupScreen');
  await app.logIn();
  await waitFor(() => screen.getAllByLabelText('Forums'));
  await meet('home');

  const api = getApi(store.getState().config);
  const read = async (path: string) =>
    (await api.customRequest<any>(`wp-json/tessarine/v1/${path}`, 'get', { _embed: true })).data;
  // These records serve as route parameters further down. `map` also hands over an index, which
  // `read` ignores.
  const [user, group, forum, topic] = await Promise.all(
    ['members/1', 'groups/1', 'forums/201', 'topics/1001'].map(read),
  );

  // A page that is known already is drawn at once, down to its end.
  await go('BlockScreen', { id: 951 });
  await waitFor(() => expect(seen.has('appPagesHooksApi.TopicsWidgetTitle')).toBe(true));
  await act(async () => getNavigationService().getNavigator()?.goBack());
  await visit('BlockScreen', { id: 951 });
  await visit('MembersScreen');
  for (const tab of ['ProfileScreen', 'ProfileXprofile', 'ProfileGroups', 'ProfileForums', 'ProfileDocuments'] as const)
    await visit(tab, { user });
  await visit('ProfileCourses', { user });
  await visit('EditXprofile');
  // The cast only satisfies the type of `visit`; at run time the name is still 'MoreScreen'.
  await visit('MoreScreen' as 'EditXprofile');
  await visit('ActivitySingleScreen', { id: 2002 });
  await visit('ActivitiesCreatePostScreen');
  await visit('NotificationsScreen');
  await visit('GroupsSingleScreen', { group, groupId: group.id });

  await visit('ForumsScreen');
  await go('ForumsSingleScreen', { forum });
  // The slots inside the built-in header have to be noted before the next line hides it. The
  // second visit to this screen then meets the part that replaces the header.
  await waitFor(() => expect(seen.has('forumSingleHooksApi.ForumDetailsComponent')).toBe(true));
  fill(hiding);
  await visit('TopicsScreen');
  await visit('ForumsSingleScreen', { forum });
  await go('TopicsSingleScreen', { topic });
  await waitFor(() => expect(seen.has('topicSingleApi.ReplyItemContent')).toBe(true));
  await act(async () => getNavigationService().getNavigator()?.goBack());
  for (const name of ofAllTopics) {
    hooks.topicSingleApi![name] = undefined;
    fill(`topicsApi.${name}`);
  }
  await visit('TopicsSingleScreen', { topic });
  await visit('BlogScreen');
  await visit('NewReplyScreen', { topic });
  await visit('BlogSingleScreen', { id: 7001, openComments: true });

  await visit('CoursesSingleScreen', { id: 3001 });
  const course = { id: 3001, title: 'Your first vegetable bed' };
  await visit('CourseSectionScreen', { title: 'First steps', course, section: { lessons_list: [4001, 4002] } });
  // No single lesson is relied on for all slots: this one supplies the materials, and the next
  // completes the group.
  await go('LessonSingleScreen', { courseId: 3001, lessonId: 4001 });
  await waitFor(() => expect(seen.has('lessonSingleScreenApi.MaterialsComponent')).toBe(true));
  await go('LessonSingleScreen', { courseId: 3007, lessonId: 4029 });
  await meet('LessonSingleScreen');
  await visit('LearnTopicSingleScreen', { courseId: 3001, lessonId: 4002, id: 4003 });

  const ofQuiz = { quizId: 6005, courseId: 3018, parentId: null };
  await go('QuizSingleScreen', ofQuiz);
  await press('Start Quiz');
  for (let question = 2; question <= 9; question++) await press(`Question ${question}`);
  await press('Summary');
  await meet('QuizSingleScreen');
  // The awaits in this literal run from top to bottom, so the quiz is started before it is
  // completed. The three pages below share the result.
  const attempt = {
    ...ofQuiz,
    quiz: await api.getQuiz(6005),
    questions: await api.startQuiz(6005, {}, { course_id: 3018 }),
    result: (await api.completeQuiz(6005, { 3: ['Mulch'] }, {})).data,
  };
  for (const page of ['QuizResults', 'QuizDetails', 'QuizReview'] as const) await visit(page, attempt);

  await visit('MessagesScreen');
  await visit('MessagesCreatePostScreen', { threadId: 2 });
  await visit('ProductsScreen');
  await visit('PageScreen', { url: `${app.site.url}/handbook/`, title: 'Handbook' });
  getExternalCodeSetup().appInitialisationApi.enableSandbox();
  await visit('SettingsScreen');
  await visit('SettingsAboutScreen');

  // What shows in certain states only.
  await go('ProfileScreen', { user: await read('members/2') });
  await meet('otherMember');
  // Takes the replacement out again, so that the built-in header is back for this forum.
  hooks.forumSingleHooksApi!.ForumHeaderRenderer = undefined;
  await go('ForumsSingleScreen', { forum: await read('forums/211') });
  await meet('forumOfGroup');
  await go('BlogSingleScreen', { id: 7002 });
  await meet('postWithoutBlocks');
  await go('CoursesSingleScreen', { id: 3004 });
  await meet('courseForSale');
  await go('LessonSingleScreen', { courseId: 3007, lessonId: 4023 });
  await meet('lessonWithVideo');
  await go('LearnTopicSingleScreen', { courseId: 3007, lessonId: 4023, id: 4025 });
  await meet('topicWithVideo');
  const { assignments, courses } = app.site.db;
  // The site's data is changed before the topic is opened, so that the screen can load it. The
  // copy differs from the first assignment only in its id and its step, which is the topic opened
  // below.
  assignments.push({ ...assignments[0]!, id: 9502, step: 4030 });
  courses.find(({ id }) => id === 3007)!.lessons.at(-1)!.topics[0]!.materials = '<p>A ruler</p>';
  const topicWithAssignment = { courseId: 3007, lessonId: 4029, id: 4030 };
  await go('LearnTopicSingleScreen', topicWithAssignment);
  await meet('topicWithAssignment');
  await visit('PendingInvites', { group: { id: 13 }, groupId: 13 });

  await go('QuizSingleScreen', { quizId: 6006, courseId: 3018, parentId: 4053, parent: 'topic' });
  await press('Start Quiz');
  await fireEvent.press(await screen.findByText('Air'));
  await press('Check');
  await meet('checkedAnswer');
  await go('QuizSingleScreen', { quizId: 6007, courseId: 3018, parentId: 4054, parent: 'topic' });
  await press('Start Quiz');
  await meet('timedQuiz');
  // The option values of the fifth question, in the order in which the site sent them.
  const sorted = attempt.questions[4]!.options!.map((option) => 'value' in option && option.value);
  const answers = { 3: ['Mulch'], 4: ['full sun', 'morning'], 5: sorted, 7: [1, 1], 9: ['plan.pdf'] };
  const { data: result } = await api.completeQuiz(6005, answers, {});
  // The order of the slots in this group must match the ascending question numbers in `answers`,
  // as the loop pairs them by position.
  const ofKinds = Object.keys(parts.reviewOfEachKind);
  // The review draws its first questions at once, and the others as the person scrolls.
  for (const [at, place] of Object.keys(answers).map(Number).entries()) {
    // Shows one question at a time. For the fourth pair `at` is 3 and `place` is 7, so `slice(6,
    // 7)` leaves just the seventh question, and the wait is for the fourth slot.
    await go('QuizReview', { ...attempt, result, questions: attempt.questions.slice(place - 1, place) });
    await waitFor(() => expect(seen.has(ofKinds[at]!)).toBe(true));
  }
  await meet('reviewOfEachKind');

  setUpTrackPlayer();
  getExternalCodeSetup().trackPlayerApi.setShowAcrossScreens(true);
  await TrackPlayer.add([createTrack('one', 'https://a.example/1.mp3')!]);
  await go('CoursesSingleScreen', { id: 3001 });
  await act(TrackPlayer.play);
  aMomentLater();
  // Several players may be drawn at once, so the last one found is pressed.
  await fireEvent.press((await screen.findAllByLabelText('Player menu')).at(-1)!);
  await meet('audioBar');
  await go('NotificationsScreen');
  await press('Notification Options');
  await meet('optionsSheet');

  await go('QuizSingleScreen', ofQuiz);
  // The quiz is opened just before the connection goes, and the lesson, topic and course below
  // were all opened earlier while online. One `meet` then covers all these screens.
  await act(async () => playPhone.setOffline());
  await go('LessonSingleScreen', { courseId: 3007, lessonId: 4029 });
  await go('LearnTopicSingleScreen', topicWithAssignment);
  await go('CoursesSingleScreen', { id: 3001 });
  await meet('offline');
  await act(async () => playPhone.setOnline());

  // With 'a b' promised and only `a` noted, this yields one line ending in ': b'. A slot with no
  // inputs of its own yields nothing, because the empty piece left by `split` is dropped.
  const missing = slots.flatMap(([slot, inputs]) =>
    inputs
      .split(' ')
      .filter((input) => input && !seen.get(slot)?.has(input))
      .map((input) => `${slot}: ${input}`),
  );
  // Closing comes before the check, so the app is shut down even when the check fails. Comparing
  // with an empty list makes a failure print all gaps at once.
  await close();
  expect([...lacking, ...missing]).toEqual([]);
}, 300_000);
