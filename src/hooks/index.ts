/**
 * The customisation interface: a customer's code (`src/custom`) changes the app through the hook objects listed here.
 *
 *     setup.forumsHooksApi.setForumItemComponent(MyForumRow);
 *     setup.membersListHooksApi.setFetchParamsFilter((params) => ({ ...params, per_page: 50 }));
 *
 * Each object's class, in `objects/`, states its slots: what can be changed, and what a replaced part receives. A slot
 * is changed by `set` and its name, as above, unless `via` names another operation.
 */
import { alert } from '@/platform/alert';
import { restoreDefaults } from './hookObject';
import * as objects from './objects';

export * from './applying';
export { CustomPartContext, HookComponent } from './HookComponent';
export * from './objects';

/** The version of the app's core, which the site is told with each request. */
export const coreVersion = '2.2.91';

/** The tag for log lines of custom code. */
export const EXTERNAL_REPO_LOG_TAG = 'EXTERNAL_REPO';

const translationApi = new objects.TranslationApi();

const setup = {
  /** Entries of the menu that opens when the phone is shaken. */
  shakeManagerApi: new objects.ShakeManagerApi(),
  /** The device token that push messages go to. */
  pushNotificationApi: new objects.PushNotificationApi(),
  /** The offline database of downloaded courses. */
  sqliteApi: new objects.Sqlite(),
  /** What links open, from site content and from outside the app. */
  deeplinksApi: new objects.DeeplinksApi(),
  /** Topic lists of the forums. */
  topicsApi: new objects.TopicsApi(),
  /** The same object as `translationApi`, under the name that older custom code knows. */
  tranlsationApi: translationApi,
  /** The group directory and group rows. */
  groupsListHooksApi: new objects.GroupsListHooksApi(),
  /** The member directory and member rows. */
  membersListHooksApi: new objects.MembersListHooksApi(),
  /** A group's screen and its management menus. */
  socialGroupSingleApi: new objects.SocialGroupSingleApi(),
  /** The course screen: header, content tree, materials, downloads and action bar. */
  courseSingleApi: new objects.CourseSingleApi(),
  /** The audio mini player that shows over the screens. */
  trackPlayerApi: new objects.TrackPlayerApi(),
  /** The state store: reducers, effect handlers, middlewares and what is kept across starts. */
  storeApi: new objects.StoreApi(),
  /** Routes and screens of the navigators, menu icons and the tab bar. */
  navigationApi: new objects.NavigationApi(),
  /** The login and sign-up screens. */
  authApi: new objects.AuthApi(),
  /** Functions called at start-up, before the app is shown. */
  entryPointApi: new objects.EntryPointApi(),
  /** Parts that many screens share, as the back button and progress bars. */
  screenHooksApi: new objects.ScreenHooksApi(),
  /** The screen of a lesson's topic. */
  learnTopicSingleScreenApi: new objects.LearnTopicSingleScreenHooksApi(),
  /** The More menu: its sections, its profile row and what its entries open. */
  moreScreenApi: new objects.MoreScreenHooksApi(),
  /** The activity feed and its comments. */
  activitiesScreenApi: new objects.ActivitiesScreenHooksApi(),
  /** The lesson screen. */
  lessonSingleScreenApi: new objects.LessonSingleScreenHooksApi(),
  /** The progress widget. */
  progressWidgetApi: new objects.ProgressWidgetApi(),
  /** The screen for a new forum topic. */
  addTopicScreenHooksApi: new objects.AddTopicScreenHooksApi(),
  /** The screen for a reply to a forum topic. */
  newReplyScreenHooksApi: new objects.NewReplyScreenHooksApi(),
  /** A member's profile: header, tabs, profile fields and their editing. */
  profileScreenHooksApi: new objects.ProfileScreenHooksApi(),
  /** Home widgets of app pages: courses, topics, activity, posts and the like. */
  appPagesHooksApi: new objects.AppPagesApi(),
  /** The header of app pages made of blocks. */
  blockScreenHooksApi: new objects.BlockScreenApi(),
  /** The login information in the settings. */
  loginInfoScreenHooksApi: new objects.LoginInfoScreenApi(),
  /** Web pages shown inside the app. */
  pageScreenHooksApi: new objects.PageScreenHooksApi(),
  /** The forum list. */
  forumsHooksApi: new objects.ForumsHooksApi(),
  /** A forum's screen. */
  forumSingleHooksApi: new objects.ForumSingleHooksApi(),
  /** The course directory, course categories and course cards. */
  coursesHooksApi: new objects.CoursesHooksApi(),
  /** Colours and styles of the app, also of site content. */
  cssApi: new objects.CssApi(),
  /** Translations of your own. */
  translationApi,
  /** Block types of app pages: new ones, and what built-in ones receive. */
  blocksApi: new objects.BlocksApi(),
  /** The version of the app's core. */
  appVersion: coreVersion,
  /** Requests to the site. */
  requestApi: new objects.RequestApi(),
  /** Switches of this build: guest login, app switch, audio player, verification codes and others. */
  configApi: new objects.ConfigApi(),
  /** Start-up, the splash screen and sandbox sessions. */
  appInitialisationApi: new objects.AppInitialisationApi(),
  /** The quiz screen. */
  quizApi: new objects.QuizApi(),
  /** Products bought through the phone's store. */
  inappProductsHooksApi: new objects.InappProductsApi(),
  /** The style of modals. */
  modalApi: new objects.ModalApi(),
  /** A question of the quiz screen: title, hint, submit button and overview. */
  questionApiHooks: new objects.QuestionApiHooks(),
  /** The settings and about screens. */
  settingsScreenApi: new objects.SettingsScreenApi(),
  /** The header of every list screen. */
  indexScreenApiHooks: new objects.IndexScreenApi(),
  /** A blog post: header, body and comments. */
  blogSingleApi: new objects.BlogSingleApi(),
  /** The blog and the saved items. */
  blogApi: new objects.BlogApi(),
  /** The search input of list screens. */
  searchScreenApiHooks: new objects.SearchScreenApi(),
  /** The filters of list screens. */
  filterScreenApiHooks: new objects.FilterScreenApi(),
  /** Document lists. */
  documentsScreenApi: new objects.DocumentsScreenApi(),
  /** The notification list. */
  notificationsScreenApi: new objects.NotificationsScreenApi(),
  /** The list of message threads. */
  messagesScreenApi: new objects.MessagesScreenApi(),
  /** A message thread. */
  messagesSingleScreenApi: new objects.MessagesSingleScreenApi(),
  /** Photo lists. */
  photosScreenApi: new objects.PhotosScreenApi(),
  /** The result of a quiz. */
  quizResultApi: new objects.QuizResultApi(),
  /** The details of a quiz result. */
  quizDetailApi: new objects.QuizDetailApi(),
  /** A forum topic and its replies. */
  topicSingleApi: new objects.TopicSingleApi(),
  /** The review of a quiz's answers. */
  quizReviewApi: new objects.QuizReviewApi(),
  /** The steps by which a group is created. */
  addGroupScreenApi: new objects.AddGroupScreenApi(),
  /** The composer for activities. */
  addActivityScreenApi: new objects.AddActivityScreenApi(),
  /** The answer inputs of a quiz: choices, free text, blanks and sorting. */
  quizAnswersApi: new objects.QuizAnswersApi(),
};

/** The one record of hook objects. They are never replaced, only changed, so whoever reads one may hold on to it. */
export type ExternalCodeSetup = typeof setup;

type CustomCode = (setup: ExternalCodeSetup) => unknown;
type DevSessionManager = { reload: () => unknown; end: () => unknown };

const noCustomCode: CustomCode = () => {};

let applyCustomCode = noCustomCode;
let getDevSessionManager: (() => DevSessionManager) | undefined;
let isApplied = false;

/** Hands in this build's custom code; it runs when a part of the app first asks for the hook objects. */
export const registerCustomCode = (entry: CustomCode, getManager?: () => DevSessionManager) => {
  if (isApplied) throw new Error('Custom code came too late: a part of the app has already read its hooks.');
  applyCustomCode = entry;
  getDevSessionManager = getManager;
};

export const getExternalCodeSetup = (): ExternalCodeSetup => {
  if (!isApplied) {
    // Noted first, since custom code and what it imports ask for the hook objects as well.
    isApplied = true;
    try {
      applyCustomCode(setup);
    } catch (failure) {
      showFailure(failure);
    }
  }
  return setup;
};

const showFailure = (failure: unknown) => {
  const devSession = getDevSessionManager?.();
  alert('Error Occurred', failure instanceof Error ? failure.message : String(failure), [
    { text: 'Reload Bundle', onPress: () => devSession?.reload() },
    { text: 'End Session', onPress: () => devSession?.end() },
  ]);
};

type HookApi<Name> = Name extends keyof ExternalCodeSetup ? ExternalCodeSetup[Name] : Record<string, any> | undefined;

/** For parts that several screens share: a screen says whose slots replace them, as with `QuizApi.API_NAME`. */
export const getHookApiByName = <Name extends string | undefined>(name: Name) => {
  const hookObjects: Record<string, unknown> = getExternalCodeSetup();
  return (name && Object.hasOwn(hookObjects, name) ? hookObjects[name] : undefined) as HookApi<Name>;
};

/** For tests: takes custom code away and gives every slot its default again. */
export const resetExternalCodeSetup = () => {
  applyCustomCode = noCustomCode;
  isApplied = false;
  for (const hookObject of Object.values(setup)) {
    if (typeof hookObject === 'object') restoreDefaults(hookObject);
  }
};
