import type { Observable } from 'rxjs';
import { filter, takeUntil } from 'rxjs/operators';
import { t } from '@/i18n';
import { isOfType, type Action } from '@/store/action';
import { ActionTypes as Types } from '@/store/actionTypes';
import { createRequestEpic, type Epic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import type { Id } from '@/lib/id';
import type { RootState } from '@/store/state';
import * as uploads from './actions';

/**
 * What is uploaded in a chat belongs to it. A customer's composer that doesn't say in which one it stands is taken for the
 * open one's: that stays open below other screens, whose uploads are none of its own.
 */
const threadOf = ({ thread }: RootState, component?: string, threadId?: Id | null) =>
  (threadId === undefined && component === 'messages' ? thread.currentId : threadId) ?? undefined;

/** A reply without the id that a post needs is a failure, whatever its status. */
function refuse(reply: unknown): never {
  throw reply || t('common:failDefaultMessage');
}

/**
 * Cancels an upload's request, and says no more of it, when it is removed. A composer that closes removes its own:
 * others may be open below it, and their uploads go on.
 */
const untilRemoved =
  <Request>(isRemoval: (action: Action, request: Request) => boolean) =>
  (output$: Observable<Action>, action$: Observable<Action>, _store: unknown, request: Request) => {
    const stops = (action: Action) => action.type === Types.LOGOUT || isRemoval(action, request);
    return output$.pipe(takeUntil(action$.pipe(filter(stops))));
  };

const removalOf =
  (type: 'MEDIA_REMOVED' | 'VIDEO_REMOVED') =>
  (action: Action, { path }: { path: string }) =>
    isOfType(action, type) && uploads.isLocalKind(action.itemType) && action.item === path;

const uploadMedia = createRequestEpic({
  ofType: Types.MEDIA_UPLOAD_REQUESTED,
  loadingActionBuilder: ({ path, mimeType, name }) => uploads.mediaUploadLoading(path, mimeType, name),
  requestPromiseBuilder: ({ path, mimeType, name, component, group_id, thread_id }, state, api) =>
    api.uploadTQPlatformMedia(path, mimeType, name, component, group_id, threadOf(state, component, thread_id)),
  successActionBuilder: ({ path, mimeType, name, dimensions }, reply) =>
    uploads.mediaUploadSuccess(path, mimeType, name, {
      ...reply,
      upload_id: reply?.upload_id ?? refuse(reply),
      local_dimensions: dimensions,
    }),
  errorActionBuilder: (error, _state, { path, mimeType, name }) =>
    errorToAction(error, (message) => uploads.mediaUploadFailure(path, mimeType, name, message)),
  afterModifications: untilRemoved(removalOf(Types.MEDIA_REMOVED)),
});

const uploadVideos: Epic = (action$, store, io) =>
  createRequestEpic({
    ofType: Types.VIDEO_UPLOAD_REQUESTED,
    loadingActionBuilder: ({ path, mimeType, name }) => uploads.videoUploadLoading(path, mimeType, name),
    requestPromiseBuilder: ({ path, mimeType, name, preview, component, group_id, thread_id }, state, api) =>
      api.uploadTQPlatformVideo(
        path,
        mimeType,
        name,
        preview,
        ({ loaded, total }) => total && store.dispatch(uploads.videoUploadProgress((loaded / total) * 100, path)),
        component,
        group_id,
        threadOf(state, component, thread_id),
      ),
    successActionBuilder: ({ path, mimeType, name, preview }, reply) =>
      uploads.videoUploadSuccess(path, mimeType, name, {
        ...reply,
        upload_id: reply?.upload_id ?? refuse(reply),
        upload_thumb: preview,
      }),
    errorActionBuilder: (error, _state, { path, mimeType, name }) =>
      errorToAction(error, (message) => uploads.videoUploadFailure(path, mimeType, name, message)),
    afterModifications: untilRemoved(removalOf(Types.VIDEO_REMOVED)),
  })(action$, store, io);

const uploadDocument = createRequestEpic({
  ofType: Types.FILE_UPLOAD_REQUESTED,
  loadingActionBuilder: ({ document }) => uploads.documentUploadLoading(document),
  requestPromiseBuilder: ({ document, component, group_id, thread_id }, state, api) =>
    api.uploadDocument(document, component, group_id, threadOf(state, component, thread_id)),
  successActionBuilder: ({ document }, reply) =>
    uploads.documentUploadSuccess(document, { type: 'document', ...reply, id: reply?.id ?? refuse(reply) }),
  errorActionBuilder: (error, _state, { document }) =>
    errorToAction(error, (message) => uploads.documentUploadFailure(document, message)),
  afterModifications: untilRemoved(
    (action, { document }) => isOfType(action, Types.FILE_REMOVED) && action.document.uri === document.uri,
  ),
});

export const uploadEffects = { uploadMedia, uploadVideos, uploadDocument };
