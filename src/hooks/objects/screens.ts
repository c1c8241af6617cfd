/*
 * Describes the hooks of whole screens: navigation and shared parts first, then lists, search,
 * filters, settings, login and web pages. Most fields come from the description passed to
 * `hookObject`, and `via` gives an operation a name that differs from its field. Where a function
 * is the starting value, it returns its input or undefined, so a screen can call it before custom
 * code has set anything. ScreenHooksApi also has plain fields, which are assigned directly and
 * start as undefined.
 */
import type { ComponentType, ReactNode } from 'react';
import {
  callback,
  component,
  filter,
  flag,
  hookObject,
  optional,
  predicate,
  switchedOff,
  switchedOn,
  value,
  via,
  type Inputs,
} from '../hookObject';

/**
 * Undefined is part of the type because nothing is set at first, so a widget has to check before
 * it calls the renderer.
 */
type IconRenderer = ((inputs: { colors: any }) => ReactNode) | undefined;

/**
 * The social buttons start in the order apple, twitter, facebook, google. That array is readonly,
 * so another order needs a new array. The starting `assetFilter` ignores its first argument and
 * returns the asset unchanged. `wrapperSwitchCountCoursesWidget` is optional, which keeps an unset
 * count apart from 0.
 */
export class ScreenHooksApi extends hookObject({
  BackButtonComponent: via(
    'setBackButtonRenderer',
    component<
      | 'navigation headerColor styles delay withUnderlay underlayTheme text textStyle textMaxWidth colors'
      | 'afterAction handlePressParam containerStyle fontIconName fontIconWeight style course'
    >(),
  ),
  versionControlIconRenderer: optional<() => ReactNode>(),
  socialLoginButtonsOrder: value<readonly string[]>(['apple', 'twitter', 'facebook', 'google']),
  customMoreScreenRenderer: component<'onMenuItemPress sections user'>(),
  moreScreenShowProfile: via('disableProfileInMoreScreen', switchedOff()),

  forceShowBlocks: value(false),
  courseSingleHideAdmin: via('hideCourseSingleAdmin', switchedOn()),
  ProgressListItemComponent: component(),
  ProgressCircleComponent:
    component<'isCompleted progress colors size thickness unfilledColor progressColor checkIcon'>(),
  ProgressBarComponent: component<'progress width height color unfilledColor style'>(),
  wrapperSwitchCountCoursesWidget: optional<number>(),
  buildEmbedUrlHeaders: filter<Record<string, string>, [pageUrl: string, siteUrl: string, accessToken: string]>(),

  musicController: optional<any>(),
  assetFilter: value((_first: any, asset: any): any => asset),
}) {
  // These have no operation: custom code assigns them.
  DrawerButtonComponent: ComponentType<Inputs<'navigation colors iconColor newNotificationsCount online'>> | undefined =
    undefined;
  /**
   * Class fields are set after the base constructor has run, separately for each object. Custom
   * code therefore has to assign these once the object exists, and a name used in the description
   * above shouldn't be repeated here, as the undefined would take its place.
   */
  notificationsWidgetIconRenderer: IconRenderer = undefined;
  usersWidgetIconRenderer: IconRenderer = undefined;
  activitiesWidgetIconRenderer: IconRenderer = undefined;
  coursesWidgetIconRenderer: IconRenderer = undefined;
  forumsWidgetIconRenderer: IconRenderer = undefined;

  /** Kept for custom code that still calls it: it changes nothing. */
  addHomeScreenWidget = (..._widget: unknown[]) => {};
}

/**
 * The navigation may be left out, so a function of this type has to work without it. The starting
 * one returns undefined, which a caller has to tell apart from a height of 0.
 */
type HeaderHeight = (height: number, filterType: any, navigation?: any) => unknown;
/**
 * The function form receives the present right side and its action, so it can wrap them instead of
 * replacing them.
 */
type HeaderRight = ReactNode | ((inputs: Inputs<'headerRight headerAction'>) => ReactNode);

/**
 * The type of `alwaysShowHeaderRight` includes undefined, so a screen can tell a setting that
 * nobody touched from a choice. A plain truth test treats undefined and false alike.
 */
export class IndexScreenApi extends hookObject({
  ScrollHeaderTitleComponent:
    component<'headerProps navigation screenTitle global t headerTitleStyle screenSubtitle'>(),
  AnimatedListHeaderTitleComponent: component<'title subtitle global titleStyle'>(),
  renderHeaderRight: optional<HeaderRight>(),
  alwaysShowHeaderRight: via('enableAlwaysShowHeaderRight', flag<boolean | undefined>(undefined, true)),
  headerHeight: value<HeaderHeight>(() => undefined),
  listSearchHeaderHeight: optional<number>(),
  AfterHeaderComponent: component(),
}) {}

/**
 * The input's ref arrives as the ordinary input `innerRef`, so a replacement has to attach it to
 * its own text field, or the screen's ref stays empty.
 */
export class SearchScreenApi extends hookObject({
  BeforeSearchInputComponent: component(),
  SearchInputComponent: component<
    't global colors innerRef setSearchTerm inputProps' | 'onDone autoFocus dismissKeyboardOnCancel lightStyle'
  >(),
  AfterSearchInputComponent: component(),
}) {}

/**
 * Whether the button for all entries is hidden is asked with a filter type, so one list can hide
 * it while another keeps it.
 */
export class FilterScreenApi extends hookObject({
  BeforeFilterComponent: component(),
  FilterComponent: component(),
  AfterFilterComponent: component(),
  FilterItemComponent: component<'isSelected onPress text global style index icon colors'>(),
  shouldHideFilterAllButton: via('setFilterAllButtonHidden', predicate<[filterType: any]>(false)),
  activeSubFilters: filter<Record<string, any>>(),
}) {}

/**
 * The filter works on the whole array of settings, with the screen's inputs beside it, so entries
 * can be added, removed or put in another order in one step.
 */
export class SettingsScreenApi extends hookObject({
  SettingsTopComponent: component(),
  BeforeListComponent: component(),
  settingsListFilter: filter<any[], [screenInputs: any]>(),
  AfterListComponent: component(),
  LogoutComponent: component<'_globalStyles t isLoggingOut logout'>(),
  SandBoxResetComponent: component<'t global textColor iconColor arrowTint listProps'>(),
  SandBoxReportComponent: component<'t global'>(),
  AfterAboutTabListComponent: component<'t itemProps listProps global colors'>(),
}) {}

/**
 * The operation is named for switching off, the field for what remains allowed. Screens test the
 * field as it is, without negating it.
 */
export class LoginInfoScreenApi extends hookObject({
  isEmailInputEditable: via('disableEmailInput', switchedOff()),
}) {}

/**
 * Undefined stands for no further props. Spreading it into an object adds nothing, so a caller
 * that spreads the result needs no check.
 */
type WebViewProps = (
  inputs: Inputs<'url index online screenProps source injectedJavaScript'>,
) => Record<string, any> | undefined;

/**
 * The starting PageComponent returns its second argument, the page's content, unchanged. A
 * replacement that leaves this argument out of its result drops the page itself. The operations
 * for WebKit and the template header are worded as switching off, while their fields say what is
 * in use.
 */
export class PageScreenHooksApi extends hookObject({
  PageScreenTitle: component<'colors title titlePromise styles'>(),
  PageComponent: value((_screenInputs: any, content: ReactNode) => content),
  webViewProps: value<WebViewProps>(() => undefined),
  useWebKit: via('disableWebKit', switchedOff()),
  usePageModeTemplateHeader: via('disablePageModeTemplateHeader', switchedOff()),
  onNavigationStateChange: optional<(state: any) => unknown>(),
  shouldStartLoadWithRequest: via(
    'setOnShouldStartLoadWithRequest',
    callback<
      | 'index req event isLoading isFocused isExternalDeeplink onNext openExternal shouldOpenInExternalBrowser'
      | 'attemptDeepLink currentUrl nextUrl isSameSite'
    >(),
  ),
}) {}
