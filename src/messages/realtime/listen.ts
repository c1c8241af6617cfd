import { defer, EMPTY, merge, type ObservableInput } from 'rxjs';
import { catchError, mergeMap } from 'rxjs/operators';
import type { Action } from '@/store/action';
import type { RootState } from '@/store/state';
import type { EventName, Payload } from './events';
import { channelEvents } from './manager';

export type Reaction = (payload: Payload, state: RootState) => ObservableInput<Action>;

/** What follows from the events of a channel. */
export type Reactions = [events: EventName[], react: Reaction][];

/** A reaction that stumbles over its payload is dropped; the channel is listened to as before. */
export const listen = (getState: () => RootState, channelName: string, reactions: Reactions) =>
  merge(
    ...reactions.flatMap(([events, react]) =>
      events.map((event) =>
        channelEvents(getState(), channelName, event).pipe(
          mergeMap((payload) => defer(() => react(payload, getState())).pipe(catchError(() => EMPTY))),
        ),
      ),
    ),
  );
