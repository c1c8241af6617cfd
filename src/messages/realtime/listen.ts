import { defer, EMPTY, merge, type ObservableInput } from 'rxjs';
import { catchError, mergeMap } from 'rxjs/operators';
import type { Action } from '@/store/action';
import type { RootState } from '@/store/state';
import type { Payload } from './events';
import type { EventStream } from './streams';

/** One that waits reads the state anew. */
export type Reaction = (payload: Payload, state: RootState, getState: () => RootState) => ObservableInput<Action>;

/** What follows from the events of a channel. */
export type Reactions<Key = void> = [streams: EventStream<Key>[], react: Reaction][];

/** A reaction that stumbles over its payload is dropped; the channel is listened to as before. */
export const listen = <Key>(getState: () => RootState, reactions: Reactions<Key>, key: Key) =>
  merge(
    ...reactions.flatMap(([streams, react]) =>
      streams.map((stream) =>
        stream(getState(), key).pipe(
          mergeMap((payload) => defer(() => react(payload, getState(), getState)).pipe(catchError(() => EMPTY))),
        ),
      ),
    ),
  );
