import { useCallback, useEffect, useMemo, useState } from 'react';
import { builtKey, useTranslation } from '@/i18n';
import type { Id } from '@/lib/id';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { useAppState } from '@/ui/device/useAppState';
import { notificationActions } from './actions';
import { getIsLastPages, getLastLoadedPages, getLoading, getNotifications } from './selectors';

/** How the screen is asked to open. */
export interface Opening {
  selectedFilter?: string;
  /** The notification whose sheet opens. */
  idToOpen?: Id;
  /** The notification whose link opens. */
  idToView?: Id;
}

/** Which filter shows, and which row opens by itself. `askedBy` changes when an open screen is opened again. */
export const useSelection = (opening: Opening, askedBy: unknown) => {
  const { t } = useTranslation();
  const names = useAppSelector(({ notifications }) => notifications.notificationFilters);
  const push = useAppSelector(({ notifications }) => notifications.receivedNotification);
  const [selection, setSelection] = useState(opening);
  const [seen, setSeen] = useState({ askedBy, push });
  if (seen.askedBy !== askedBy || seen.push !== push) {
    setSeen({ askedBy, push });
    if (seen.askedBy !== askedBy) setSelection(opening);
    else if (push) setSelection({ selectedFilter: 'unread' });
  }

  const { selectedFilter = 'unread', idToOpen, idToView } = selection;
  const filterProps = useMemo(
    () => ({
      selectedFilter,
      filterClickCallBack: (filter: string) => setSelection({ selectedFilter: filter }),
      filters: names.map((value) => ({ value, label: t(builtKey(`notifications:${value}`)) })),
    }),
    [selectedFilter, names, t],
  );
  const onOpened = useCallback(() => setSelection({ selectedFilter }), [selectedFilter]);
  return { filterProps, idToOpen, idToView, onOpened };
};

/** One filter's rows and paging. It loads while nothing is loaded; what was loaded before shows as it is. */
export const useNotificationList = (filter: string) => {
  const { notificationsRequested } = useActions(notificationActions);
  const online = useOnline();
  const isSeen = useAppState().appState !== 'background';
  const state = { notifications: useAppSelector(({ notifications }) => notifications) };
  const notifications = useAppSelector((all) => getNotifications(all)(filter));
  const loading = getLoading(state)(filter);
  const loaded = getLastLoadedPages(state)(filter) > 0;

  useEffect(() => {
    if (!loaded && online && isSeen) notificationsRequested(filter, true);
  }, [filter, loaded, online, isSeen, notificationsRequested]);

  // A page repeats rows when newer ones have come in meanwhile.
  const data = useMemo(() => [...new Map(notifications.map((row) => [row.id, row])).values()], [notifications]);
  const refresh = () => notificationsRequested(filter, true);
  return {
    notifications,
    markAllRead: () => notificationsRequested(filter, true, true),
    listProps: {
      data,
      loaded,
      isLastPage: getIsLastPages(state)(filter),
      loading: loading === 'loading' && data.length > 0,
      // Also where all rows were read or deleted, and the next ones are on their way.
      refreshing: loading === 'refreshing' || (loading === 'loading' && data.length === 0),
      failed: !loaded && loading === 'idle' && Boolean(state.notifications.notificationsErrorMessageCode),
      onRefresh: refresh,
      onRetry: refresh,
      onEndReached: () => loaded && notificationsRequested(filter, false),
    },
  };
};
