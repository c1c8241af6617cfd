import { isIos } from '@/platform/os';
import { checkPermission, requestPermission, type PermissionAnswer } from '@/platform/permissions';
import { requestPushPermission, type PushPermission } from '@/platform/push';

/** Android's for pictures that are taken and sent. */
export const requestFileUploadPermission = async () => ({
  writeStorage: await requestPermission('writeStorage'),
  camera: await requestPermission('camera'),
});

/** On iOS the messaging service asks, which answers in numbers. A build without that service asks by itself. */
export type NotificationPermission = PermissionAnswer | PushPermission;

export const requestNotificationPermission = (): Promise<NotificationPermission> =>
  isIos ? requestPushPermission().catch(() => requestPermission('notifications')) : requestPermission('notifications');

/** Android before version 10 asks for what goes into its folder of downloads. */
export const requestFileWritePermission = (): Promise<PermissionAnswer> => requestPermission('writeStorage');
export const checkStorageWritePermission = async (): Promise<boolean> =>
  (await checkPermission('writeStorage')) === 'granted';

/** Only to add pictures, not to see those that are there. */
export const checkAndRequestIOSPhotoSavePermission = async (): Promise<boolean> =>
  (await checkPermission('savePhotos')) === 'granted' || (await requestPermission('savePhotos')) === 'granted';
