import { makeListeners } from '@/lib/listeners';
import type * as Phone from './index';
import { checkPermission } from '../permissions';
import { showBanner } from '../standIns/ask';
import { banners } from '../standIns/banners';
import { keep } from '../standIns/kept';

export type * from './index';

const listeners = makeListeners<Phone.LocalNotification>();

export const createChannel: typeof Phone.createChannel = async () => {};

export const showNotification: typeof Phone.showNotification = async (notification) => {
  const { title, message, badge } = notification;
  if (badge !== undefined) await setBadgeNumber(badge);
  if ((await checkPermission('notifications')) !== 'granted') return;
  showBanner({ title, message, press: () => listeners.tell(notification) });
};

export const onNotificationPress: typeof Phone.onNotificationPress = listeners.add;

export const cancelAllNotifications: typeof Phone.cancelAllNotifications = async () => banners.clear();

export const setBadgeNumber: typeof Phone.setBadgeNumber = async (count) => keep('badge', count);
