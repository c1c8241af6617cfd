/** Brings the learner's files to the site. One that has no answer is sent again until it has one. */
import { isAxiosError } from 'axios';
import { defer, merge, of, timer, type Observable } from 'rxjs';
import {
  catchError,
  concatMap,
  finalize,
  first,
  map,
  mergeMap,
  retry,
  startWith,
  takeUntil,
  tap,
} from 'rxjs/operators';
import { isRefused, rememberAsker } from '@/api';
import type { AssignmentRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import { alert } from '@/platform/alert';
import { oneByOne } from '@/platform/database/turns';
import { getFileInfo } from '@/platform/files';
import { findPickedCopy } from '@/platform/mediaPicker/copies';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { asObservable, ofType, untilPersonChanges, type Epic, type StoreAccess } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { STORE_CLOSED } from '@/store/lifecycle/closing';
import { getReadableJsonItem, saveStoredJsonItem } from '@/store/persistence/storage';
import type { IoOptions, RootState } from '@/store/state';
import { getAuthor, isSameOwner, type Owner } from '../offline/owner';
import { assignmentActions as actions, type PickedFile } from './actions';
import { getAssignments } from './selectors';

const LONGEST_PAUSE = 60_000;

interface Unsent {
  owner: Owner;
  assignment: PickedFile;
  lesson_topic_id: Id;
  /** The files that the site had before. Without them nothing tells whether this one has arrived. */
  known?: number[];
}

const KEY = 'unsentAssignments';
const keyOf = ({ owner, assignment }: Unsent) => [owner.siteId, owner.userId, assignment.uri].join('-');
/**
 * Keys of the uploads that are running now. `findUnsent` passes over them, so that a login in the
 * middle of an upload doesn't send the same file a second time.
 */
const underWay = new Set<string>();
/**
 * Each use of the stored list goes through this queue. `change` reads the whole list, edits it and
 * writes it back, so two of them at once would lose one of the edits.
 */
const inTurn = oneByOne();

/** Of every member and site. */
async function readAll(): Promise<Record<string, Unsent>> {
  const stored = Object.values(await getReadableJsonItem<Record<string, Unsent>>(KEY));
  const files = stored.map((file) => {
    const uri = findPickedCopy(file.assignment.uri);
    return { ...file, assignment: { ...file.assignment, uri } };
  });
  // The key holds the file's address, so it is made anew from the one just found. Under its old
  // key the entry would be missed by `forget`, which makes its key from the current address.
  return Object.fromEntries(files.map((file) => [keyOf(file), file]));
}

/** The addresses of all files that the phone still needs. */
export const listUnsentAssignments = async (): Promise<string[]> =>
  Object.values(await inTurn(readAll)).map(({ assignment }) => assignment.uri);

/**
 * Callers don't wait for the write, and a failure of the storage is swallowed, so it can't stop
 * the upload itself. `edit` changes the object in place; what it returns is ignored.
 */
const change = (edit: (unsent: Record<string, Unsent>) => void) =>
  void inTurn(async () => {
    const unsent = await readAll();
    edit(unsent);
    await saveStoredJsonItem(KEY, unsent);
  }).catch(() => undefined);

/** Those that the last run of the app, or the last session, has left of this member's. */
async function findUnsent(state: RootState) {
  const isSameAsker = rememberAsker();
  const unsent = await inTurn(readAll);
  const own = Object.values(unsent).filter(
    (file) => isSameOwner(file.owner, getAuthor(state)) && !underWay.has(keyOf(file)),
  );
  // The phone may have cleared what was picked.
  const areThere = await Promise.all(
    own.map(({ assignment }) =>
      getFileInfo(assignment.uri).then(
        ({ exists }) => exists,
        () => false,
      ),
    ),
  );
  // The answers in `areThere` stand in the order of `own`, so the index matches them. If the
  // member has changed during the reads, the result is empty, as these files belong to the former
  // one.
  return isSameAsker() ? own.filter((_, at) => areThere[at]) : [];
}

/** WordPress changes some characters of a file's name, and numbers a second one of the same name. */
const plain = (name = '') =>
  name
    .toLowerCase()
    .replace(/(-\d+)?\.\w+$/, '')
    .replace(/[^\p{L}\p{N}]/gu, '');

/**
 * Sends one file and gives the actions of its course: loading first, then success or failure. The
 * file is put in the stored list at the start and taken out when it has succeeded, failed for good
 * or been cancelled. If the store closes or the person changes, the stream ends with the entry
 * still stored, and `findUnsent` can pick it up later.
 */
function upload(
  file: Unsent & { uploadCallback?: (percent: number) => unknown; mayHaveArrived?: boolean },
  action$: Observable<Action>,
  { getState }: StoreAccess,
  { getApi, t }: IoOptions,
) {
  // A function can't be stored as JSON, and `mayHaveArrived` concerns this run alone, so both are
  // kept out of the stored entry.
  const { uploadCallback, mayHaveArrived, ...unsent } = file;
  const { assignment, lesson_topic_id, known } = unsent;
  const key = keyOf(unsent);
  const forget = () => change((all) => delete all[key]);
  let isLookedFor = mayHaveArrived;

  const send = () =>
    asObservable(
      getApi(getState().config).uploadAssignment(assignment, lesson_topic_id, ({ loaded, total }) => {
        // Without a total there is no percentage to tell. With one, 512 of 2048 bytes give 25.
        if (total) uploadCallback?.(Math.round((100 * loaded) / total));
      }),
      // Without a record in the answer, the file shows with the next load of the list.
    ).pipe(map(({ data }) => (data?.id ? { ...data, id: data.id } : undefined)));

  // An attempt that got no answer may still have reached the site. The step's first page of ten is
  // searched for the file, which is sent if it isn't there; a match counts as the answer. Token
  // and settings are read at each attempt, as they may have changed during the pause.
  const sendUnlessArrived = () => {
    const { auth, config } = getState();
    const query = { per_page: 10, page: 1, lesson_topic_id };
    const api = getApi(config);
    return asObservable(api.fetchAssignments(auth.token ?? '', query, config.app_id, config.app_version)).pipe(
      mergeMap((list): Observable<AssignmentRecord | undefined> => {
        // Leaving out the known ids keeps an older file of the same name from being taken for this
        // one. Names are compared in plain form: 'My Essay.pdf' and 'my-essay-2.pdf' both become
        // 'myessay'.
        const isThis = ({ id, title }: AssignmentRecord) =>
          !known?.includes(id) && plain(title?.rendered) === plain(assignment.name);
        const arrived = list.find(isThis);
        return arrived ? of(arrived) : send();
      }),
    );
  };

  // Checks the network at once and again after each action, until it is online. Without the
  // `of(undefined)`, a phone that is already online would wait for the next action before it
  // sends.
  const isOnline$ = merge(of(undefined), action$).pipe(first(() => getState().network.online));
  // `retry` subscribes anew, and `defer` then runs this again, so each attempt waits for the
  // network first.
  const output$ = defer(() => {
    underWay.add(key);
    change((all) => (all[key] = unsent));
    return isOnline$;
  }).pipe(
    mergeMap(() => (isLookedFor ? sendUnlessArrived() : send())),
    retry({
      delay: (error, tries) => {
        // An error of the code itself would come back at each attempt, and a refusal is an answer.
        // Without `known`, a second sending could leave two copies on the site. In these cases the
        // error goes on to `catchError` below.
        const isOwnFault = error instanceof Error && !isAxiosError(error);
        if (isRefused(error) || isOwnFault || !known) throw error;
        isLookedFor = true;
        // What has been sent whole can't be cancelled, and this hasn't arrived.
        uploadCallback?.(0);
        // `tries` starts at 1, so the pauses are 1, 2, 4, 8, 16 and 32 seconds. The seventh would
        // be 64 and is held at 60, as are those after it.
        return timer(Math.min(500 * 2 ** tries, LONGEST_PAUSE));
      },
    }),
    tap({ next: forget, error: forget }),
    map((data): Action => actions.assignmentUploadSuccess(assignment, data, lesson_topic_id)),
    catchError((error: unknown) => {
      const failure = errorToAction(error, (message) => actions.assignmentUploadFailure(assignment, message));
      alert(t('common:message'), failure.errorCode, [{ text: t('common:ok') }]);
      return of(failure);
    }),
    startWith(actions.assignmentUploadLoading(assignment)),
  );
  const cancelled$ = action$.pipe(ofType(ActionTypes.ASSIGNMENT_UPLOAD_CANCEL), tap(forget));
  const ends$ = merge(cancelled$, action$.pipe(ofType(STORE_CLOSED)));
  // `finalize` runs on completion and on an early end alike. A key left behind would hide the file
  // from `findUnsent` for the rest of the run.
  return untilPersonChanges(output$, action$).pipe(
    takeUntil(ends$),
    finalize(() => underWay.delete(key)),
  );
}

export const uploadAssignment: Epic = (action$, store, io) => {
  const picked$ = action$.pipe(
    ofType(ActionTypes.ASSIGNMENT_UPLOAD_REQUESTED),
    mergeMap(({ assignment, lesson_topic_id, uploadCallback }) => {
      const state = store.getState();
      // Taken before the file is sent, while the list can't hold it yet. It is undefined when the
      // list of this step isn't loaded, and the upload then isn't tried again after an error.
      const known = getAssignments(state, lesson_topic_id)?.map(({ id }) => id);
      const file = { owner: getAuthor(state), assignment, lesson_topic_id, known, uploadCallback };
      return upload(file, action$, store, io);
    }),
  );
  const left$ = action$.pipe(
    ofType(ActionTypes.APP_INITIALISATION_FINISHED, ActionTypes.LOGIN_SUCCESS, ActionTypes.SOCIALLOGIN_SUCCESS),
    // One after the other, so that none is found twice.
    concatMap(() => findUnsent(store.getState()).catch(() => [])),
    mergeMap((files) => files),
    mergeMap((file) => {
      // A stored entry has no callback of its own, so its progress goes to the store. As an
      // earlier attempt may have got through, `upload` is told to look for the file before sending
      // it.
      const uploadCallback = (percent: number) => store.dispatch(actions.assignmentUploadProgress(percent));
      return upload({ ...file, uploadCallback, mayHaveArrived: true }, action$, store, io);
    }),
  );
  return merge(picked$, left$);
};
