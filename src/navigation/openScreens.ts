/** One function for each screen that several rooms open, so that its route and parameters are written once. */
import type { NavigationAction } from '@react-navigation/native';
import type { Translate } from '@/i18n';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { REGISTER_FLOW } from '@/store/config';
import { jsUcfirst } from '@/lib/text';
import { navigateCommand, type NavigationService } from './service';

/** A screen's `navigation`, or the navigation service. */
export type Target = { dispatch: (command: NavigationAction) => unknown };

type WithId = { id: Id };

const open = (target: Target, name: string, params?: object, key?: string) => {
  target.dispatch(navigateCommand({ name, params, key }));
};

export const openPageScreen = (target: Target, url: string) => open(target, 'PageScreen', { url }, url);

export const toGroup = (target: Target, group: object) => open(target, 'GroupsSingleScreen', { group });
export const openGroupSingleScreen = toGroup;
export const openGroupsScreen = (target: Target) => open(target, 'HomeGroupsScreen');

export const openForumsScreen = (target: Target) => open(target, 'HomeForumsScreen');
export const openForumSingleScreen = (target: Target, forum: object) => open(target, 'ForumsSingleScreen', { forum });
/** A screen of its own for each forum. */
export const toForumSingleScreen = (target: Target, forum: WithId) =>
  open(target, 'ForumsSingleScreen', { forum }, `ForumsSingleScreen-${forum.id}`);

export const openTopicsScreen = (target: Target) => open(target, 'HomeTopicsScreen');
export const openTopicSingleScreen = (target: Target, topic: object, replyId?: Id) =>
  open(target, 'TopicsSingleScreen', { topic, replyId });
/** A screen of its own for each topic. */
export const toTopicSingleScreen = (target: Target, topic: WithId, replyId?: Id) =>
  open(target, 'TopicsSingleScreen', { topic, replyId }, `TopicsSingleScreen-${topic.id}`);
export const toAddTopicScreen = (target: Target, params: object) => open(target, 'AddTopicScreen', params);

export const openCoursesScreen = (target: Target) => open(target, 'CoursesScreen');
export const openCourseSingleScreen = (target: Target, course: WithId) =>
  open(target, 'CoursesSingleScreen', { id: course.id, course }, String(course.id));

export const openBlogScreen = (target: Target, params: object, keySuffix: Id) =>
  open(target, 'HomeBlogScreen', params, `openBlogScreen-${keySuffix}`);
export const openBlogSingleScreen = (target: Target, post: WithId) =>
  open(target, 'BlogSingleScreen', { id: post.id, blog: post }, `openBlogSingleScreen-${post.id}`);

export const openActivitiesScreen = (target: Target) => open(target, 'HomeActivityScreen');
export const openMembersScreen = (target: Target) => open(target, 'HomeMembersScreen');
export const openMemberScreen = (target: Target) => open(target, 'HomeMemberScreen');
export const navigateToNotifications = (target: Target, params?: object) =>
  open(target, 'HomeNotificationsScreen', params);

export const openProductSingleScreen = (
  target: Target,
  route: { params?: { withSignup?: boolean } },
  productPair: readonly [unknown, { product_id: Id }],
  productLocation?: unknown,
) =>
  open(target, 'ProductSingleScreen', {
    withSignup: route.params?.withSignup,
    productId: productPair[1].product_id,
    productPair,
    productLocation,
  });

export const openAppLockScreen = (target: Target, hideLogoutButton = false, allowNavigation = false) =>
  open(target, 'AppLockScreen', { hideLogoutButton, allowNavigation });

export const navigateToReport = (target: Target, t: Translate, itemType: string) => (itemId: Id) =>
  open(target, 'ReportFormScreen', {
    type: itemType,
    title: t(`Report ${jsUcfirst(itemType)}`),
    item_type: itemType,
    item_id: itemId,
  });

type Navigate = NavigationService['navigate'];

export const openContentUnavailablePage = (navigate: Navigate) =>
  navigate({ name: 'ContentUnavailableScreen', waitForNavigator: true });

const profileRoute = (tab?: string | null) => {
  if (!tab) return 'ProfileScreen';
  return `Profile${jsUcfirst(tab === 'connections' ? 'friends' : tab)}`;
};

/** Always on a screen of its own, since one leads from member to member. */
export const openProfilePage = (navigate: Navigate, tab: string | null | undefined, user: WithId, extra?: object) => {
  const isGiven = ([, value]: [string, unknown]) => value !== undefined && value !== null;
  const params = Object.entries({ selectedTabId: tab, user, ...extra }).filter(isGiven);
  return navigate({
    name: profileRoute(tab),
    params: Object.fromEntries(params),
    waitForNavigator: true,
    key: `user_profile${user.id}${Math.random()}`,
  });
};

/** Opens the profile of a member who has one. */
export const toUserBasedOnSettings = (
  { navigate }: { navigate: Navigate },
  tab: string | null | undefined,
  user: WithId & { link?: string },
  extra?: object,
) => {
  if (user.link) openProfilePage(navigate, tab, user, extra);
};

/** Opens a member's profile once it is known whether the member has one; without a member it is one's own. */
export const navigateToProfile = (
  navigation?: unknown,
  selectedTabId?: string | null,
  user?: object,
  params?: object,
  skipCache = false,
) => makeAction(ActionTypes.NAVIGATE_TO_PROFILE, { navigation, selectedTabId, user, params, skipCache });

/** What a link in a mail of the site is for, as in "myapp://activation/mara@example.org:1234". */
export const readAccountLink = (url: string | null | undefined) => {
  const path = url?.split('://').at(-1) ?? '';
  const [email, code] = /\/([^/]+)\/?$/.exec(path)?.[1]?.split(':') ?? [];
  return { kind: path.split('/')[0], email, code };
};

/** Follows such a link. */
export const authDeeplinkNavigate = (
  url: string | null | undefined,
  target: Target,
  { whenToBuyOnRegister }: { whenToBuyOnRegister?: unknown },
) => {
  const { kind, email, code } = readAccountLink(url);
  if (kind === 'activation' && email && code) open(target, 'CodeVerificationScreen', { email, code });
  if (kind === 'invitation') {
    open(target, whenToBuyOnRegister === REGISTER_FLOW.BEFORE ? 'RegisterProductsScreen' : 'SignupScreen');
  }
};
