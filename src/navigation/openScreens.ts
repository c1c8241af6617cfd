/** One function for each screen that several features open, so that its route and parameters are written once. */
import type { NavigationAction } from '@react-navigation/native';
import type { Forum, ForumTopic } from '@/api/records';
import { builtKey, type Translate } from '@/i18n';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { REGISTER_FLOW, whenToBuyOnRegister as selectFlow } from '@/store/config';
import type { RootState } from '@/store/state';
import { jsUcfirst } from '@/lib/text';
import { unlistedRoute, type ParamsArguments, type ParamsOf, type RouteName } from './routeParams';
import { navigateCommand, toRouteRecord, type NavigationService } from './service';

/** A screen's `navigation`, or the navigation service. */
export type Target = { dispatch: (command: NavigationAction) => unknown };

type WithId = { id: Id };

/** Opens a screen, or returns to the one that is open under the same name and key. */
export const openScreen = <Name extends RouteName>(
  target: Target,
  name: Name,
  ...[params, key]: ParamsArguments<Name, [key?: string]>
) => {
  target.dispatch(navigateCommand(toRouteRecord(name, params, key)));
};

/** Above all others: the link to it may stand where something is under way. */
export const openPageScreen = (target: Target, url: string) => {
  target.dispatch(navigateCommand(toRouteRecord('PageScreen', { url }, url), false));
};

export const toGroup = (target: Target, group: ParamsOf<'GroupsSingleScreen'>['group']) =>
  openScreen(target, 'GroupsSingleScreen', { group });
export const openGroupSingleScreen = toGroup;
export const openGroupsScreen = (target: Target) => openScreen(target, 'HomeGroupsScreen');

export const openForumsScreen = (target: Target) => openScreen(target, 'HomeForumsScreen');
export const openForumSingleScreen = (target: Target, forum: Forum) =>
  openScreen(target, 'ForumsSingleScreen', { forum });
/** A screen of its own for each forum. */
export const toForumSingleScreen = (target: Target, forum: Forum) =>
  openScreen(target, 'ForumsSingleScreen', { forum }, `ForumsSingleScreen-${forum.id}`);

export const openTopicsScreen = (target: Target) => openScreen(target, 'HomeTopicsScreen');
export const openTopicSingleScreen = (target: Target, topic: ForumTopic, replyId?: Id) =>
  openScreen(target, 'TopicsSingleScreen', { topic, replyId });
/** A screen of its own for each topic. */
export const toTopicSingleScreen = (target: Target, topic: ForumTopic, replyId?: Id) =>
  openScreen(target, 'TopicsSingleScreen', { topic, replyId }, `TopicsSingleScreen-${topic.id}`);
export const toAddTopicScreen = (target: Target, params: ParamsOf<'AddTopicScreen'>) =>
  openScreen(target, 'AddTopicScreen', params);

export const openCoursesScreen = (target: Target) => openScreen(target, 'CoursesScreen');
export const openCourseSingleScreen = (target: Target, course: WithId) =>
  openScreen(target, 'CoursesSingleScreen', { id: course.id, course }, String(course.id));

export const openBlogScreen = (target: Target, params: ParamsOf<'HomeBlogScreen'>, keySuffix: Id) =>
  openScreen(target, 'HomeBlogScreen', params, `openBlogScreen-${keySuffix}`);
export const openBlogSingleScreen = (target: Target, post: WithId) =>
  openScreen(target, 'BlogSingleScreen', { id: post.id, blog: post }, `openBlogSingleScreen-${post.id}`);

export const openActivitiesScreen = (target: Target) => openScreen(target, 'HomeActivityScreen');
export const openMembersScreen = (target: Target) => openScreen(target, 'HomeMembersScreen');
export const openMemberScreen = (target: Target) => openScreen(target, 'HomeMemberScreen');
export const navigateToNotifications = (target: Target, params?: ParamsOf<'HomeNotificationsScreen'>) =>
  openScreen(target, 'HomeNotificationsScreen', params);

export const openProductSingleScreen = (
  target: Target,
  route: { params?: { withSignup?: boolean } },
  productPair: NonNullable<ParamsOf<'ProductSingleScreen'>['productPair']>,
  productLocation?: ParamsOf<'ProductSingleScreen'>['productLocation'],
) =>
  openScreen(target, 'ProductSingleScreen', {
    withSignup: route.params?.withSignup,
    productId: productPair[1].product_id,
    productPair,
    productLocation,
  });

export const openAppLockScreen = (target: Target, hideLogoutButton = false, allowNavigation = false) =>
  openScreen(target, 'AppLockScreen', { hideLogoutButton, allowNavigation });

export const navigateToReport = (target: Target, t: Translate, itemType: string) => (itemId: Id) =>
  openScreen(target, 'ReportFormScreen', {
    type: itemType,
    title: t(builtKey(`Report ${jsUcfirst(itemType)}`)),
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
    name: unlistedRoute(profileRoute(tab)),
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

/** For a link, whose member's record is as old as the look-up that brought it: the site is asked for a newer one. */
export const navigateToLinkedProfile = (
  navigation: unknown,
  tab: string | null | undefined,
  member: object | undefined,
  params?: object,
) => navigateToProfile(navigation, tab, member, params, Object.keys(member ?? {}).length > 1);

/** When a new member buys something. What somebody has paid for already isn't offered again. */
export const selectRegisterFlow = (state: RootState) => {
  const { purchasingResult, pendingPurchaseInfo } = state.inAppPurchases.purchasing;
  const hasPaid = purchasingResult?.withSignup || (pendingPurchaseInfo?.withSignup && pendingPurchaseInfo.purchase);
  return hasPaid ? undefined : selectFlow(state);
};

/** The first step towards an account. */
export const signUpRoute = (whenToBuyOnRegister: unknown) =>
  whenToBuyOnRegister === REGISTER_FLOW.BEFORE ? 'RegisterProductsScreen' : 'SignupScreen';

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
  if (kind === 'activation' && email && code) openScreen(target, 'CodeVerificationScreen', { email, code });
  if (kind === 'invitation') {
    openScreen(target, signUpRoute(whenToBuyOnRegister));
  }
};

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof navigateToProfile> {}
}
