import type { ReactNode } from 'react';
import { component, filter, hookObject, optional, switchedOn, value, via } from '../hookObject';
import type { Entries, Params } from './types';

export class MessagesScreenApi extends hookObject({
  fetchParamsFilter: filter<Params>(),
  MessageSingleComponent: component<'item index collapseRowMap isScreenFocused toThread archiveThread refreshThread'>(),
}) {}

export class MessagesSingleScreenApi extends hookObject({
  actionsFilter: filter<Entries>(),
  ThreadItemAvatar: component(),
  ThreadItemHeader: component<'global message thread item'>(),
  ThreadItemText: component(),
}) {}

type ListProps = (inputs: { notifications: any }) => Record<string, any> | undefined;

export class NotificationsScreenApi extends hookObject({
  fetchParamsFilter: filter<Params>(),
  notificationsFiltersFilter: filter<string[]>(),
  notificationViewModelFilter: filter(),
  renderHeaderRight: optional<ReactNode | ((inputs: any) => ReactNode)>(),
  alwaysShowHeaderRight: via('enableAlwaysShowHeaderRight', switchedOn()),
  NotificationsListHeaderComponent: component<'styles'>(),
  notificationsListProps: value<ListProps>(() => undefined),

  NotificationsItemWrapperComponent: component<'item swipeRef notList collapseExpandedItem actionsExpandedCallback'>(),
  NotificationsItemRowComponent: component<
    'styles renderContent global colors item textColor' | 'navigation formatDateFunc DefaultMetadataComponent t'
  >(),
  NotificationsItemWidgetAvatarComponent: component<'item styles notList notificationAvatarSource'>(),
  NotificationsItemWidgetContentComponent:
    component<'item textStyle textProps truncate capitalizedStrippedTitle colors global navigation'>(),
  NotificationsItemWidgetMetadataComponent: component<'global formatDateFunc item'>(),
  NotificationItemMoreButton: component(),
  NotificationsMoreButtonWrapperComponent: component(),
}) {}
