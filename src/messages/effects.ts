/*
 * Gathers the epics of messaging into one record. Those for threads, connection, channels and
 * delivery pass through `untilClosed`, which ends each of them at `STORE_CLOSED`. The others are
 * added as they are.
 */
import { takeUntil } from 'rxjs/operators';
import { ofType, type Epic } from '@/store/effects';
import { STORE_CLOSED } from '@/store/lifecycle/closing';
import { loadMessagesToList } from './inbox/effects';
import { updateUserPresence } from './presence/effects';
import { connectionEffects } from './realtime/connection';
import { deliveryEffects } from './realtime/delivery';
import { siteChannelEffects } from './realtime/siteChannels';
import { threadChannelEffects } from './realtime/threadChannels';
import { threadEffects } from './thread/effects';

/** Late answers and timers of a closed store would connect the next one's realtime client for the wrong member. */
const untilClosed = <Name extends string>(epics: Record<Name, Epic>) =>
  Object.fromEntries(
    Object.entries<Epic>(epics).map(([name, epic]): [string, Epic] => [
      name,
      (action$, ...context) => epic(action$, ...context).pipe(takeUntil(action$.pipe(ofType(STORE_CLOSED)))),
    ]),
  ) as Record<Name, Epic>;

/**
 * Taken out of the group because a wrapped epic is ended by `STORE_CLOSED` and can do nothing more
 * afterwards.
 */
const { unsubscribePusher, ...connecting } = connectionEffects;

/**
 * The names must differ across the groups, since a later spread replaces an equal one.
 */
export const effects = {
  loadMessagesToList,
  ...untilClosed({
    ...threadEffects,
    ...connecting,
    ...siteChannelEffects,
    ...threadChannelEffects,
    ...deliveryEffects,
  }),
  unsubscribePusher,
  updateUserPresence,
};
