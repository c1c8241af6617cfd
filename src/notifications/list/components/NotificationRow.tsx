/*
 * Turns a stored record into the view model that NotificationItem draws, by adding the handlers
 * that suit the notifications screen. Marking and deleting pass through one wrapper, which checks
 * the connection and prepares the fade before the action is dispatched. The app's custom code gets
 * the finished model last and may change it.
 */
import { memo, useMemo } from 'react';
import type { NotificationRecord } from '@/api/records';
import { groupActions } from '@/groups/group/actions';
import { getExternalCodeSetup } from '@/hooks';
import { navigateToProfile } from '@/navigation';
import { useActions } from '@/store/react/useActions';
import { useOnline } from '@/store/react/useOnline';
import { isChangeable, leadsNowhere, type NotificationViewModel } from '../actionButtons';
import { notificationActions } from '../actions';
import { NotificationItem, type NotificationItemProps } from './NotificationItem';
import type { FilterProps } from './NotificationsListHeader';

interface Props extends Omit<NotificationItemProps, 'notification' | 'selectedFilter'> {
  record: NotificationRecord;
  filterProps: FilterProps;
  fadeNextChange: () => void;
}

const creators = { ...notificationActions, navigateToProfile, navigateToGroup: groupActions.navigateToGroup };

/** A row of the notifications screen: the record with what can be done with it there. */
export const NotificationRow = memo(({ record, filterProps, fadeNextChange, ...row }: Props) => {
  const { navigation } = row;
  const actions = useActions(creators);
  const online = useOnline();

  // Memoized so that the memo of NotificationItem can work: a fresh object in each render would
  // draw the row again every time.
  const notification = useMemo((): NotificationViewModel => {
    const { id, is_new, object, object_id } = record;
    const filter = filterProps.selectedFilter;
    // The fade has to be requested before remove, because the row leaves its list as soon as the
    // action is dispatched. Offline, neither happens, so no fade is left waiting for an unrelated
    // change.
    const fadingOut = (remove: () => unknown) => () => {
      if (!online) return;
      fadeNextChange();
      remove();
    };
    // Fills navigateToProfile, though for a group it leads to the group. Without an object_id, for
    // an unchangeable record and for other kinds of object it is leadsNowhere.
    const findWayToOwner = () => {
      if (!object_id || !isChangeable(record)) return leadsNowhere;
      if (object === 'user') return () => actions.navigateToProfile(navigation, null, { id: object_id });
      if (object === 'group') return () => actions.navigateToGroup({ id: object_id });
      return leadsNowhere;
    };
    return getExternalCodeSetup().notificationsScreenApi.notificationViewModelFilter({
      ...record,
      online,
      actions,
      filterProps,
      navigateToProfile: findWayToOwner(),
      mark: fadingOut(() => actions.notificationMark(filter, id, is_new ? 'read' : 'unread')),
      delete: fadingOut(() => actions.notificationDelete(filter, id)),
    });
  }, [record, filterProps, online, actions, navigation, fadeNextChange]);

  return <NotificationItem {...row} notification={notification} selectedFilter={filterProps.selectedFilter} />;
});
