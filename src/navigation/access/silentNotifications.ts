import { useEffect, useEffectEvent } from 'react';
import { DeviceEventEmitter } from 'react-native';

/** The site tells by a silent push message when access to some kinds of pages has changed. */
export const SILENT_NOTIFICATION_RECEIVED = 'silentNotificationReceived';

export const notifySilentNotificationReceived = (pageTypes: unknown = []) => {
  if (Array.isArray(pageTypes) && pageTypes.every((type) => typeof type === 'string')) {
    DeviceEventEmitter.emit(SILENT_NOTIFICATION_RECEIVED, pageTypes);
  }
};

/** Tells a screen, while it is there, which kinds of pages each such message names. */
export const useSilentNotificationReceived = (onReceived: (pageTypes: string[]) => unknown) => {
  const tell = useEffectEvent(onReceived);
  useEffect(() => {
    const subscription = DeviceEventEmitter.addListener(SILENT_NOTIFICATION_RECEIVED, (pageTypes) => tell(pageTypes));
    return () => subscription.remove();
  }, []);
};
