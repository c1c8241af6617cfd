import { defer, EMPTY, Observable, of } from 'rxjs';
import { catchError, filter, map, mergeMap } from 'rxjs/operators';
import { renewalEnds } from '@/auth/session/tokens';
import { onNotificationPress, type LocalNotification } from '@/platform/localNotifications';
import {
  getInitialPush,
  onPushMessage,
  onPushOpened,
  setBackgroundPushHandler,
  type PushMessage,
} from '@/platform/push';
import type { ReceivedNotification } from '@/store/lists';

type Marks = Pick<ReceivedNotification, 'showLocal' | 'fromBackgroundHandler'>;

export const formatFCMMessage = ({ notification, data }: PushMessage, marks?: Marks): ReceivedNotification => ({
  title: notification?.title,
  message: notification?.body,
  data: data ?? {},
  ...marks,
});

export const formatDeviceNotification = ({ title, message, data }: LocalNotification): ReceivedNotification => ({
  title,
  message,
  data: data ?? {},
});

const heard = <Event>(listen: (tell: (event: Event) => void) => (() => void) | void) =>
  new Observable<Event>((events) => listen((event) => events.next(event)));

export const foregroundNotificationObservable = heard<PushMessage>((tell) => onPushMessage(tell)).pipe(
  map((message) => formatFCMMessage(message, { showLocal: true })),
);

/** The service's handler can only be replaced, not removed: while nobody listens, messages are dropped. */
export const backgroundNotificationHandlerObservable = heard<PushMessage>((tell) =>
  setBackgroundPushHandler(async (message) => {
    tell(message);
    // The phone halts the app afterwards, and a refresh token whose answer is lost can't be spent again.
    await renewalEnds();
  }),
).pipe(map((message) => formatFCMMessage(message, { fromBackgroundHandler: true })));

/** Taps on what the system showed while the app was in the background. */
export const backgroundNotificationObservable = heard<PushMessage>((tell) => onPushOpened(tell)).pipe(
  map((message) => formatFCMMessage(message)),
);

/** Taps on what the app showed itself. */
export const foregroundNotificationClickedObservable = heard<LocalNotification>((tell) =>
  onNotificationPress(tell),
).pipe(
  filter(({ data }) => Boolean(data?.localNotification)),
  map(formatDeviceNotification),
);

let isLaunchKnown = false;

/** The notification that launched the app: once only, or each new store would open it again. */
export const initialNotificationObservable = defer(() => (isLaunchKnown ? EMPTY : getInitialPush())).pipe(
  mergeMap((message) => {
    isLaunchKnown = true;
    return message ? of(formatFCMMessage(message)) : EMPTY;
  }),
  catchError(() => EMPTY),
);
