import type { Query } from '@/api';
import { getExternalCodeSetup } from '@/hooks';

/** The size of a page. Custom code knows it by this spelling. */
export const pre_page = 15;

export const defaultNotificationGetParam = {
  _embed: false,
  per_page: pre_page,
  page: 1,
  sort_order: 'DESC',
  order_by: 'date_notified',
  app_id: '',
};

export const queryFor = (filter: string, page: number, markAllAsRead: boolean): Query =>
  getExternalCodeSetup().notificationsScreenApi.fetchParamsFilter({
    ...defaultNotificationGetParam,
    // Marking all names the last page that is loaded.
    page: markAllAsRead ? page - 1 : page,
    markAllAsRead,
    _embed: true,
    is_new: filter === 'unread' ? 1 : 0,
  });
