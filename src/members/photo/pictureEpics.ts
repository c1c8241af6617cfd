/** Replacing and removing the photo or the cover of a member or a group. */
import { filter, takeUntil } from 'rxjs/operators';
import type { CancelableRequest, SiteApiClient } from '@/api';
import { isObject, VALIDATION_ERROR } from '@/api/validators';
import type { Action, ActionOf } from '@/store/action';
import { createRequestEpic, ofType, untilLogout } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import type { RootState } from '@/store/state';
import type { PictureChange } from './actions';

/**
 * What differs from picture to picture. `loading` and `failure` get the path, so that the state
 * can tell one file's upload from another's.
 */
interface UploadRules<Type extends string> {
  request: Type;
  /** Stops the upload of the file that it names. */
  removed: 'PROFILE_IMAGE_REMOVED' | 'GROUP_IMAGE_REMOVED' | 'GROUP_COVER_REMOVED';
  loading: (path: string) => Action;
  send: (api: SiteApiClient, action: ActionOf<Type>, state: RootState) => CancelableRequest<unknown>;
  success: (action: ActionOf<Type>, media: NonNullable<PictureChange['media']>, state: RootState) => Action;
  failure: (path: string, errorCode: string) => Action;
}

type UploadType = `${'PROFILE_IMAGE' | 'GROUP_IMAGE' | 'GROUP_COVER'}_UPLOAD_REQUESTED`;

/**
 * Typed for the union, so that `path` can be read while `Type` is still open in the generic epic.
 */
const pathOf = ({ path }: ActionOf<UploadType>) => path;

/**
 * Builds an upload epic from its rules. An answer that isn't an object is thrown as a validation
 * error, so `success` only gets a record, and a failed upload leads to `failure` with the path of
 * its file.
 */
export const createPictureUploadEpic = <Type extends UploadType>(rules: UploadRules<Type>) =>
  createRequestEpic({
    ofType: rules.request,
    loadingActionBuilder: (action) => rules.loading(pathOf(action)),
    requestPromiseBuilder: (action, state, api) => rules.send(api, action, state),
    successActionBuilder: (action, media, state) => {
      // An error page in place of the answer must not replace the picture.
      if (!isObject(media)) throw `${VALIDATION_ERROR} The upload was not answered with a record`;
      return rules.success(action, media, state);
    },
    errorActionBuilder: (error, _state, action) => errorToAction(error, (code) => rules.failure(pathOf(action), code)),
    afterModifications: (output$, action$, _store, action) => {
      // The file is known by its path: removing photo.png ends the upload of that path and leaves
      // the one of cover.png alone. A removal with a media type other than 'file' or 'uri' is
      // ignored.
      const removal$ = action$.pipe(
        ofType(rules.removed),
        filter(({ item, mediaType }) => item === pathOf(action) && ['file', 'uri'].includes(mediaType)),
      );
      // `takeUntil` comes last, so a removal ends the whole output and nothing of a late answer
      // reaches the store.
      return untilLogout(output$, action$).pipe(takeUntil(removal$));
    },
  });

interface RemovalRules<Type extends string, Media> {
  request: Type;
  loading: () => Action;
  /** Removes the picture, and gives what stands in its place. */
  send: (api: SiteApiClient, action: ActionOf<Type>) => CancelableRequest<Media>;
  success: (action: ActionOf<Type>, media: Media) => Action;
  failure: (errorCode: string) => Action;
}

/**
 * Unlike an upload, a removal carries no path and can't be stopped by a later action on the file.
 * The answer isn't checked either, so `send` must give a `Media` that `success` can use, even if
 * it is an empty object.
 */
export const createPictureRemovalEpic = <Type extends string, Media>(rules: RemovalRules<Type, Media>) =>
  createRequestEpic({
    ofType: rules.request,
    loadingActionBuilder: () => rules.loading(),
    requestPromiseBuilder: (action, _state, api) => rules.send(api, action),
    successActionBuilder: rules.success,
    errorActionBuilder: (error) => errorToAction(error, rules.failure),
    afterModifications: untilLogout,
  });
