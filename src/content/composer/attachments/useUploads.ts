import type { Set } from 'immutable';
import { useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react';
import { useStore } from 'react-redux';
import { makeListeners } from '@/lib/listeners';
import type { Action } from '@/store/action';
import type { RootState } from '@/store/state';

/** How the uploads of one kind are found in the store, which all composers share. */
export interface UploadKind<Local, Uploaded, Result extends { path: string }> {
  pathOf: (picked: Local) => string;
  idOf: (uploaded: Uploaded) => number;
  isLoading: (state: RootState, path: string) => boolean;
  results: (state: RootState) => Set<Result>;
  recordOf: (result: Result) => Uploaded;
  /** What the last failed upload was told as. */
  errorOf: (state: RootState) => string | undefined;
  /** Stops an upload. */
  cancel: (path: string) => Action;
}

interface Store {
  getState: () => RootState;
  dispatch: (action: Action) => unknown;
  subscribe: (listener: () => void) => () => void;
}

interface Pick<Local> {
  picked: Local;
  /** None while it is still being prepared. */
  request?: Action;
  isRunning?: boolean;
  /** When it ended without a result. */
  failedAt?: number;
  /** The network was lost while it ran. It is sent again when that is back. */
  isWaiting?: boolean;
  /** How often its connection broke while the phone counted as online. */
  breaks?: number;
}

/** The phone tells of a lost network a moment after the uploads have noticed. */
const NOTICED_WITHIN = 5000;

/** After a broken connection, in milliseconds. It doubles each time, until the file is given up. */
const FIRST_PAUSE = 2000;
const MOST_BREAKS = 5;

/** An iPhone ends a connection on which nothing moves with the second one. */
const BROKEN = ['Network Error', 'timeout exceeded'];

function createUploads<Local, Uploaded, Result extends { path: string }>(
  kind: UploadKind<Local, Uploaded, Result>,
  store: Store,
  initial: Uploaded[],
) {
  /** This composer's own picks that have no result yet, by path. */
  const picks = new Map<string, Pick<Local>>();
  const listeners = makeListeners();
  let lists = { local: [] as Local[], uploaded: initial };
  let begun = initial;
  let isOpen = false;
  let seen = kind.results(store.getState());
  let wasOnline = store.getState().network.online;

  function publish(uploaded = lists.uploaded) {
    const local = [...picks]
      .filter(([path, { request, isWaiting }]) => !request || isWaiting || kind.isLoading(store.getState(), path))
      .map(([, { picked }]) => picked);
    const isSame = local.length === lists.local.length && local.every((picked, at) => picked === lists.local[at]);
    if (isSame && uploaded === lists.uploaded) return;
    lists = { local: isSame ? lists.local : local, uploaded };
    listeners.tell();
  }

  function send(pick: Pick<Local>, request: Action) {
    Object.assign(pick, { request: undefined, failedAt: undefined, isWaiting: false });
    store.dispatch(request);
    pick.request = request;
  }

  /** The phone needn't know that a connection broke. */
  function sendAfterPause(path: string, pick: Pick<Local>) {
    pick.breaks = (pick.breaks ?? 0) + 1;
    if (pick.breaks > MOST_BREAKS) return void picks.delete(path);
    pick.isWaiting = true;
    setTimeout(
      () => {
        const isWanted = picks.get(path) === pick && pick.isWaiting && store.getState().network.online;
        if (isWanted && pick.request) send(pick, pick.request);
      },
      FIRST_PAUSE * 2 ** (pick.breaks - 1),
    );
  }

  function followNetwork() {
    const { online } = store.getState().network;
    const isBack = online && !wasOnline;
    wasOnline = online;
    for (const [path, pick] of picks) {
      const state = store.getState();
      const isRunning = kind.isLoading(state, path);
      if (pick.isRunning && !isRunning) {
        pick.failedAt = Date.now();
        if (online && BROKEN.includes(kind.errorOf(state) ?? '')) sendAfterPause(path, pick);
      }
      if (pick.failedAt && !online) pick.isWaiting ||= Date.now() - pick.failedAt < NOTICED_WITHIN;
      pick.isRunning = isRunning;
      if (isBack && pick.isWaiting && pick.request) {
        pick.breaks = 0;
        send(pick, pick.request);
      }
    }
  }

  /** Only results that have just arrived count: an older one may be of a file that was removed and picked again. */
  function takeResults() {
    const [before, now] = [seen, kind.results(store.getState())];
    seen = now;
    if (picks.size === 0) return;
    let { uploaded } = lists;
    for (const result of now === before ? [] : now.subtract(before)) {
      const record = kind.recordOf(result);
      const isNew = !uploaded.some((other) => kind.idOf(other) === kind.idOf(record));
      if (picks.delete(result.path) && isNew) uploaded = [...uploaded, record];
    }
    followNetwork();
    publish(uploaded);
  }

  function drop(path: string) {
    picks.delete(path);
    publish();
  }

  return {
    get: () => lists,
    subscribe: listeners.add,
    /** Returns what ends it, and with it the uploads that nothing will carry now. */
    watch() {
      const stop = store.subscribe(takeResults);
      isOpen = true;
      return () => {
        stop();
        isOpen = false;
        for (const path of picks.keys()) if (kind.isLoading(store.getState(), path)) store.dispatch(kind.cancel(path));
        picks.clear();
      };
    },
    /** The file counts as uploading while its request is still being prepared. Rejects when that fails. */
    add: async (picked: Local, request: () => Action | Promise<Action>) => {
      const path = kind.pathOf(picked);
      // A big photo may be ready only after the composer has closed.
      if (!isOpen) return;
      if (lists.local.some((other) => kind.pathOf(other) === path)) return;
      const pick: Pick<Local> = { picked };
      picks.set(path, pick);
      publish();
      try {
        const action = await request();
        if (picks.get(path) === pick) send(pick, action);
      } catch (error) {
        if (picks.get(path) === pick) picks.delete(path);
        throw error;
      } finally {
        publish();
      }
    },
    drop,
    /** Whether something was attached or removed here. */
    isChanged: () => lists.uploaded !== begun,
    /** The record has others by now, or a draft has. */
    restart(next: Uploaded[]) {
      begun = next;
      publish(next);
    },
    remove: (gone: Uploaded) => publish(lists.uploaded.filter((other) => kind.idOf(other) !== kind.idOf(gone))),
    /** What has come in since `sent` was sent stays. */
    clear: (sent?: Uploaded[]) => {
      if (!sent) picks.clear();
      publish(sent ? lists.uploaded.filter((record) => !sent.includes(record)) : []);
    },
  };
}

/** One composer's files of one kind: `local` are still uploading, `uploaded` are done. */
export function useUploads<Local, Uploaded, Result extends { path: string }>(
  kind: UploadKind<Local, Uploaded, Result>,
  initial: Uploaded[] = [],
) {
  const store = useStore<RootState>();
  const [uploads] = useState(() => createUploads(kind, store, initial));
  useEffect(() => uploads.watch(), [uploads]);
  const ids = initial.map(kind.idOf).join();
  const begunWith = useRef(ids);
  const restart = useEffectEvent(() => uploads.restart(initial));
  useEffect(() => {
    if (begunWith.current !== ids) restart();
    begunWith.current = ids;
  }, [ids]);
  const { add, drop, remove, clear, isChanged } = uploads;
  return { ...useSyncExternalStore(uploads.subscribe, uploads.get), add, drop, remove, clear, isChanged: isChanged() };
}
