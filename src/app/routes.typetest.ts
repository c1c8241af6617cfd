// Checked by tsc and never run: each line under `@ts-expect-error` is a mistake that must not compile.
import {
  getNavigationService,
  getParam,
  navigateCommand,
  openScreen,
  unlistedRoute,
  type RouteName,
  type RouteRows,
  type ScreenComponent,
  type ScreenInputs,
} from '@/navigation';
import type { fromFeatures } from './features';

declare const { navigation, route }: ScreenInputs<'TopicsTagScreen'>;
declare const screen: ScreenComponent;
const service = getNavigationService();

openScreen(navigation, 'ForumsScreen');
openScreen(service, 'TopicsTagScreen', { tagsParam: 'tea' }, 'tag-tea');
openScreen(navigation, unlistedRoute('OfCustomCode'), { anything: 1 });
getParam('tagsParam', route) satisfies string;
route.params.tagsParam satisfies string;

// @ts-expect-error: no such route
openScreen(navigation, 'ForumzScreen');
// @ts-expect-error: the parameters are missing
openScreen(navigation, 'TopicsTagScreen');
// @ts-expect-error: no such parameter
openScreen(navigation, 'PageScreen', { uri: '' });
// @ts-expect-error: this route has no parameters
openScreen(navigation, 'SettingsScreen', { url: '' });
// @ts-expect-error: no such route
navigation.navigate('ForumzScreen');
// @ts-expect-error: the tag is a string
navigation.navigate('TopicsTagScreen', { tagsParam: 1 });
// @ts-expect-error: no such route
service.navigate('ForumzScreen');
// @ts-expect-error: another route's parameter
service.navigate({ name: 'PageScreen', params: { tagsParam: 'tea' } });
// @ts-expect-error: the parameters are missing
navigateCommand({ name: 'TopicsTagScreen' });
// @ts-expect-error: no such parameter
getParam('tagParam', route);
// @ts-expect-error: a row whose route isn't declared
export const rows = { ForumzScreen: screen } satisfies RouteRows;

// A route that is declared without a row would open nothing. These have their screens outside the features' rows.
type Elsewhere =
  | '(unlisted)'
  | 'Auth'
  | 'noAuth'
  | 'Main'
  | 'AccessPageScreen'
  | 'AuthSiteSelectionScreen'
  | 'ContentUnavailableScreen'
  | `Development${string}`
  | 'MaintenanceModeScreen'
  | 'ResetPasswordScreen'
  | 'SettingsLinkHandlingScreen'
  | 'SiteSelectionScreen'
  | 'TestAppOptionsScreen'
  | 'UserAgreementScreen'
  | 'VersionControlScreen';
type WithRow = keyof ReturnType<typeof fromFeatures<'routes'>> | keyof ReturnType<typeof fromFeatures<'loginRoutes'>>;
declare const routeWithoutRow: Exclude<RouteName, WithRow | Elsewhere>;
routeWithoutRow satisfies never;
