/** Effect handlers that the app doesn't run by itself. Custom code adds them with `storeApi.addEpic`. */
export { refreshCoursesCache } from '@/learn/course/refreshCoursesCache';
export { loadNotificationUsers } from '@/notifications/list/loadNotificationUsers';
