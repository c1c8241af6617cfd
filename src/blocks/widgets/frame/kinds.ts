import type { ComponentType } from 'react';
import type { ExternalCodeSetup } from '@/hooks';
import type { TextKey } from '@/i18n';
import type { PlainRouteName } from '@/navigation';
import {
  WidgetAvatarsPlaceholder,
  WidgetCardsPlaceholder,
  WidgetListPlaceholder,
  type WidgetPlaceholderProps,
} from './placeholders';

/** How a widget's items are laid out. Below cards the border runs from edge to edge. */
export const layouts = {
  rows: { Placeholder: WidgetListPlaceholder, count: 4 },
  cards: { Placeholder: WidgetCardsPlaceholder, count: 2 },
  faces: { Placeholder: WidgetAvatarsPlaceholder, count: 6 },
} satisfies Record<string, { Placeholder: ComponentType<WidgetPlaceholderProps>; count: number }>;

export interface WidgetKind {
  layout: keyof typeof layouts;
  /** The label of "See all", and where it leads. */
  seeAll: TextKey;
  route: PlainRouteName;
  /** The slots through which custom code replaces its header and its icon. */
  titleSlot: Exclude<Extract<keyof ExternalCodeSetup['appPagesHooksApi'], `${string}WidgetTitle`>, `set${string}`>;
  iconSlot?: Extract<keyof ExternalCodeSetup['screenHooksApi'], `${string}WidgetIconRenderer`>;
}

/** The widgets that load records, by the name of their list. */
export const kinds = {
  topics: { layout: 'rows', seeAll: 'home:seeAllTopics', route: 'HomeTopicsScreen', titleSlot: 'TopicsWidgetTitle' },
  forums: {
    layout: 'rows',
    seeAll: 'home:seeAllForums',
    route: 'HomeForumsScreen',
    titleSlot: 'ForumsWidgetTitle',
    iconSlot: 'forumsWidgetIconRenderer',
  },
  activities: {
    layout: 'rows',
    seeAll: 'home:seeAllActivities',
    route: 'HomeActivityScreen',
    titleSlot: 'ActivitiesWidgetTitle',
    iconSlot: 'activitiesWidgetIconRenderer',
  },
  notifications: {
    layout: 'rows',
    seeAll: 'home:seeAllNotifications',
    route: 'HomeNotificationsScreen',
    titleSlot: 'NotificationsWidgetTitle',
    iconSlot: 'notificationsWidgetIconRenderer',
  },
  users: {
    layout: 'faces',
    seeAll: 'home:seeAll',
    route: 'HomeMembersScreen',
    titleSlot: 'MembersWidgetTitle',
    iconSlot: 'usersWidgetIconRenderer',
  },
  courses: {
    layout: 'cards',
    seeAll: 'home:seeAllCourses',
    route: 'CoursesScreen',
    titleSlot: 'CoursesWidgetTitle',
    iconSlot: 'coursesWidgetIconRenderer',
  },
  groups: { layout: 'cards', seeAll: 'home:seeAllGroups', route: 'HomeGroupsScreen', titleSlot: 'GroupsWidgetTitle' },
  blogs: { layout: 'cards', seeAll: 'home:seeAllPosts', route: 'HomeBlogScreen', titleSlot: 'BlogWidgetTitle' },
} satisfies Record<string, WidgetKind>;

export type ListName = keyof typeof kinds;
