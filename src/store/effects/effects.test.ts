/*
 * Checks the request handlers and their stream helpers against promises that each test settles by
 * hand, so that the order of answers is under its control. The handler tests run a real store with
 * one epic and compare the actions that reach its reducers. The others feed a helper directly with
 * a subject, a prepared state or fake time.
 */
import { Subject } from 'rxjs';
import { retryWhen, takeUntil } from 'rxjs/operators';
import { toCancelable, type CancelableRequest } from '@/api';
import { getExternalCodeSetup } from '@/hooks';
import { makeAction, type Action } from '../action';
import { ActionTypes, familyOf, familyTypes } from '../actionTypes';
import { config } from '../config';
import { storeFactory } from '../lifecycle/createStore';
import { errorToAction } from './errors';
import { listsOf } from '../lists';
import { combine, slice } from '../slice';
import type { IoOptions, RootState } from '../state';
import {
  asObservable,
  createCallbackObserver,
  createColdObservable,
  createRequestEpic,
  createRequestObservableCancel,
  getPinnedPostFromActivities,
  listRequestFilter,
  retryWithDelay,
} from '.';

/** A request that the test answers. */
const openRequest = () => {
  // The promise's own `resolve` and `reject` are put on the request, so a test can answer it at
  // any later point. `cancel` is a mock and doesn't settle the promise.
  const { promise, resolve, reject } = Promise.withResolvers<string>();
  const cancel = jest.fn();
  return Object.assign(toCancelable(cancel, promise), { resolve, reject });
};

/**
 * `setImmediate` fires after the pending promise callbacks have run, so an answer has passed
 * through the whole stream by then.
 */
const settle = () => new Promise((resolve) => setImmediate(resolve));

/**
 * Gives the request type its `id`, which the builders below read from the action.
 */
declare module '@/store/action' {
  interface ActionFields {
    PLANT_DELETE_REQUESTED: { id: number };
  }
}

describe('a handler of one request', () => {
  const { request, loading, success, failure } = familyTypes('PLANT_DELETE', 'requested');

  const start = (send: (id: number) => CancelableRequest<string>, queue?: () => string) => {
    const seen: Action[] = [];
    const deletePlant = createRequestEpic({
      ofType: request,
      queue,
      loadingActionBuilder: ({ id }) => makeAction(loading, { id }),
      requestPromiseBuilder: ({ id }) => send(id),
      successActionBuilder: ({ id }, answer) => makeAction(success, { id, answer }),
      errorActionBuilder: (error, _state, { id }) =>
        errorToAction(error, (message) => makeAction(failure, { id, message })),
      // Giving this replaces the epic's default end at logout, so the logout test below exercises
      // `createRequestObservableCancel`.
      afterModifications: (output$, action$) =>
        output$.pipe(takeUntil(createRequestObservableCancel(action$, request))),
    });
    // The `seen` reducer records each action and returns its state unchanged. Reducers run before
    // epics, so a request is listed ahead of the actions it causes.
    const reducers = { config, auth: slice({}, {}), seen: (state = 0, action: Action) => (seen.push(action), state) };
    const { createAppStore } = storeFactory(reducers, { deletePlant });
    // The epic calls `getApi` before it builds a request, so the function must exist, though
    // `send` gets only the id.
    const io = { getApi: () => ({}) } as unknown as IoOptions;
    const { dispatch } = createAppStore({}, getExternalCodeSetup(), io);
    // Creating the store dispatches actions of its own; they are dropped here, so that tests see
    // only what they caused.
    seen.length = 0;
    return {
      ask: (id: number) => dispatch(makeAction(request, { id })),
      logout: () => dispatch(makeAction(ActionTypes.LOGOUT)),
      seen,
    };
  };

  // Request 1 is answered before request 0, and its success comes first: neither waits for the
  // other, and each result carries the id of its own request.
  test('lets requests run side by side and tells how each ended', async () => {
    const requests = [openRequest(), openRequest()];
    const { ask, seen } = start((id) => requests[id]!);
    ask(0);
    ask(1);
    requests[1]!.resolve('gone');
    await settle();
    requests[0]!.reject({ code: 'rest_forbidden', message: 'Not yours' });
    await settle();
    expect(seen).toEqual([
      makeAction(request, { id: 0 }),
      makeAction(loading, { id: 0 }),
      makeAction(request, { id: 1 }),
      makeAction(loading, { id: 1 }),
      makeAction(success, { id: 1, answer: 'gone' }),
      makeAction(failure, { id: 0, message: 'Not yours' }),
    ]);
  });

  test('goes on after a request that could not even be made', async () => {
    const running = openRequest();
    // The throw happens while the request is being built. It has to become the failure of request
    // 1 alone; if it escaped into the merged stream, request 0 would end with it.
    const { ask, seen } = start((id) => {
      if (id === 1) throw new Error('No such group');
      return running;
    });
    ask(0);
    ask(1);
    running.resolve('gone');
    await settle();
    // The failure needs no answer from outside, so it comes before the success of the request that
    // began earlier.
    expect(seen.slice(-2)).toEqual([
      makeAction(failure, { id: 1, message: 'No such group' }),
      makeAction(success, { id: 0, answer: 'gone' }),
    ]);
  });

  test('waits for the one before it in its queue', async () => {
    const requests = [openRequest(), openRequest()];
    const send = jest.fn((id: number) => requests[id]!);
    // Both ids get the same queue name, which puts them in one line; without a queue they would
    // run in parallel.
    const { ask } = start(send, () => 'bed 1');
    ask(0);
    ask(1);
    await settle();
    // Checked after settling, so the second request is really held back and not merely a few
    // callbacks late.
    expect(send).toHaveBeenCalledTimes(1);
    requests[0]!.resolve('gone');
    await settle();
    expect(send).toHaveBeenCalledTimes(2);
  });

  test('ends with the session', async () => {
    const running = openRequest();
    const { ask, logout, seen } = start(() => running);
    ask(0);
    logout();
    // The answer still arrives, as the mock doesn't stop it, but the stream has ended and no
    // success may follow the logout.
    running.resolve('gone');
    await settle();
    expect(running.cancel).toHaveBeenCalled();
    expect(seen.at(-1)).toEqual(makeAction(ActionTypes.LOGOUT));
  });
});

test('a list asks for more only while it is idle and has more, and always on a refresh', () => {
  const { loading, success } = familyOf('GROUPS_FETCH');
  const groups = combine(listsOf(['all'], 'GROUPS_FETCH'));
  // Runs the reducer once from its initial state, so the list is in just the condition that the
  // given action leaves behind.
  const mayLoad = (action: Action, refresh?: boolean) => {
    const state = {
      socialGroups: groups(undefined, makeAction(action.type, { filter: 'all', ...action })),
    } as unknown as RootState;
    return listRequestFilter(() => state, 'socialGroups', makeAction('', { filter: 'all', refresh }));
  };
  expect(mayLoad(makeAction(success, { page: 1, isLastPage: false }))).toBe(true);
  // The first state is busy and the second has no further page. Each refuses a plain request and
  // lets a refresh through.
  for (const busy of [makeAction(loading), makeAction(success, { page: 2, isLastPage: true })]) {
    expect([mayLoad(busy), mayLoad(busy, true)]).toEqual([false, true]);
  }
});

test('a pending list gives way to a search and to a logout, not to its next page', () => {
  const action$ = new Subject<Action>();
  const ends: string[] = [];
  createRequestObservableCancel(action$, 'ASK').subscribe(({ type }) => ends.push(type));
  // The first has the right type but an empty search term, as a next page would; the second has a
  // term but another type. Neither may end the request.
  for (const action of [
    { type: 'ASK', searchTerm: '' },
    { type: 'OTHER', searchTerm: 'a' },
  ])
    action$.next(action);
  expect(ends).toEqual([]);
  for (const action of [{ type: 'ASK', searchTerm: 'a' }, makeAction(ActionTypes.LOGOUT)]) action$.next(action);
  expect(ends).toEqual(['ASK', 'LOGOUT_SUCCESS']);
});

describe('trying again', () => {
  beforeEach(() => jest.useFakeTimers());
  // `settle` in the next test needs the real `setImmediate`; under fake timers it would wait
  // forever.
  afterEach(() => jest.useRealTimers());

  const outcome = async (tries: (() => Promise<string>)[]) => {
    const heard: unknown[] = [];
    const begun: number[] = [];
    const start = Date.now();
    createColdObservable(() => {
      // Fake time stands still between timers, so the start of each try is an exact number. Each
      // retry subscribes anew and calls this function again, which takes the next entry of
      // `tries`.
      begun.push(Date.now() - start);
      return tries[begun.length - 1]!();
    })
      .pipe(retryWhen((errors) => retryWithDelay(errors, 2, 500)))
      .subscribe({ next: (value) => heard.push(value), error: (error) => heard.push(error) });
    // Longer than the one wait of 500, so a third try would show up in `begun`.
    await jest.advanceTimersByTimeAsync(2000);
    return { heard, begun };
  };

  test('waits a moment, sends a second request and then gives up', async () => {
    // Returns a function, so the rejection arises only when its try begins and not while nobody
    // handles it yet.
    const fail = (reason: string) => () => Promise.reject(reason);
    // The 2 counts all tries, the first included: one at 0, one at 500, then the last error is
    // passed on.
    expect(await outcome([fail('first'), fail('second')])).toEqual({ heard: ['second'], begun: [0, 500] });
    expect(await outcome([fail('first'), async () => 'answer'])).toEqual({ heard: ['answer'], begun: [0, 500] });
  });
});

test('a request hands out its one answer and is aborted when nobody waits for it', async () => {
  const answered = openRequest();
  answered.resolve('answer');
  const values: string[] = [];
  asObservable(answered).subscribe((value) => values.push(value));
  await settle();
  expect(values).toEqual(['answer']);

  const dropped = openRequest();
  // Nobody is left before an answer came, so the request is cancelled, and just once.
  asObservable(dropped).subscribe().unsubscribe();
  expect(dropped.cancel).toHaveBeenCalledTimes(1);
});

test('a callback reaches those who listen', () => {
  const { callback, callbackObservable } = createCallbackObserver<number>();
  const heard: number[] = [];
  const listening = callbackObservable.subscribe((value) => heard.push(value));
  callback(40);
  listening.unsubscribe();
  callback(80);
  expect(heard).toEqual([40]);
});

test('only the first post of a feed can be the pinned one', () => {
  // `toBe` asks for the very same object. In second place the pinned post doesn't count, even
  // though its flag is set.
  const [pinned, other] = [{ is_pinned: 1 }, { is_pinned: 0 }];
  expect(getPinnedPostFromActivities([pinned, other])).toBe(pinned);
  expect(getPinnedPostFromActivities([other, pinned])).toBeUndefined();
  expect(getPinnedPostFromActivities([])).toBeUndefined();
});
