/*
 * Describes the hooks of content blocks, pages, widgets and their headers as classes, through
 * which custom code can replace parts of the app. The object passed to `hookObject` states the
 * kind of each field, and the class extends what that call returns while the module loads. Strings
 * in angle brackets list input names separated by spaces. They are types and vanish at run time,
 * so editing one changes what custom code may read by type, not what a screen passes.
 */
import type { ReactNode } from 'react';
import { component, hookObject, image, keyed, optional, renderer, switchedOn, value, via } from '../hookObject';

type Style = Record<string, any>;

export class BlocksApi extends hookObject({
  customBlockRenders: via('addCustomBlockRender', keyed<(block: any) => ReactNode>()),
  blockProps: keyed<(inputs: any) => any>(),
  profileBlockBgImage: image(),
}) {}

/**
 * A function and not a shared constant, so each title that calls it gets a description of its own
 * while the list of inputs stays in one place.
 */
const widgetHeader = () =>
  component<'global colors title WidgetIcon icon headerTextColor seeMoreHidden seeMoreHandler seeMoreLabel t'>();

export class AppPagesApi extends hookObject({
  homePageTitleIcon: image(),

  CoursesWidgetComponent: component<
    'coursesIds icon title config t bgColor' | 'onCourseClick onCourseSeeAllClick border category index lastItem'
  >(),
  CoursesItemWidgetDetailsComponent: component<'styles course global colors hideAuthor'>(),
  ActivitiesWidgetComponent: component(),
  ActivitiesItemWidgetComponent: component<
    | 't hidePrivacy user item global colors tagsStyles baseFontStyle'
    | 'attemptDeepLink lightStyle showAvatar avatarSize textColor'
  >(),
  TopicsWidgetComponent: component(),
  TopicItemWidgetComponent: component<'isLast topic colors global textColor'>(),
  TopicsItemWidgetDetailsComponent: component<'styles global topic'>(),
  BlogItemWidgetDetailsComponent: component<'styles global blog'>(),

  CoursesWidgetTitle: widgetHeader(),
  TopicsWidgetTitle: widgetHeader(),
  ForumsWidgetTitle: widgetHeader(),
  GroupsWidgetTitle: widgetHeader(),
  MembersWidgetTitle: widgetHeader(),
  ActivitiesWidgetTitle: widgetHeader(),
  NotificationsWidgetTitle: widgetHeader(),
  LinksWidgetTitle: widgetHeader(),
  BlogWidgetTitle: widgetHeader(),
}) {}

/**
 * A function among these must be called with inputs before its result can be drawn. A ReactNode is
 * never a function, so `typeof` is enough to tell them apart.
 */
type HeaderPart = ReactNode | ((inputs: any) => ReactNode);

export class BlockScreenApi extends hookObject({
  beforeBlockList: optional<HeaderPart>(),
  renderHeaderLeft: optional<HeaderPart>(),
  alwaysShowHeaderLeft: via('enableAlwaysShowHeaderLeft', switchedOn()),
  renderHeaderTitle: optional<HeaderPart>(),
  renderHeaderRight: optional<HeaderPart>(),
  alwaysShowHeaderRight: via('enableAlwaysShowHeaderRight', switchedOn()),
  headerRightRenderer: renderer(),
  headerStyle: value<Style>({}),
  iconStyle: value<Style>({}),
}) {}

/**
 * The starting renderer returns undefined, so it can be called without a check and adds nothing
 * after the list.
 */
export class ProgressWidgetApi extends hookObject({
  afterListRenderer: via(
    'setAfterContentRenderer',
    value<(...inputs: any[]) => ReactNode>(() => undefined),
  ),
}) {}
