/*
 * Keeps what the logged-in member may do and asks the site for it again when that may have
 * changed. An epic turns a login, purchase or enrolment into a request, whose outcome the slice
 * stores and `memberHasPermission` reads. A second epic is separate from this state: after a login
 * on Android it asks the phone for the permission to upload files.
 */
import { defer, EMPTY } from 'rxjs';
import { catchError, filter, ignoreElements, mergeMap } from 'rxjs/operators';
import { isAndroid } from '@/platform/os';
import { isFileUploadSupported } from '@/platform/webView';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { isPlatformDisabled } from '@/store/config';
import { createRequestEpic, ofType, untilLogout, type Epic } from '@/store/effects';
import { getErrorMessage } from '@/store/effects/errors';
import { slice } from '@/store/slice';
import type { RootState } from '@/store/state';
import { requestFileUploadPermission } from '@/ui/sharing/permissions';

/**
 * The values are the site's own names, used directly as keys of the stored data; a changed value
 * would read as undefined, and so forbid nothing.
 */
export const Permissions = Object.freeze({
  canCreateActivity: 'can_create_activity',
  canCreateGroup: 'can_create_group',
  canJoinGroup: 'can_join_group',
  canCreateMedia: 'can_create_media',
  canCreateVideo: 'can_create_video',
  canCreateDocument: 'can_create_document',
  canCreateForumMedia: 'can_create_forum_media',
  canCreateForumDocument: 'can_create_forum_document',
  canCreateForumVideo: 'can_create_forum_video',
  canCreateMessageMedia: 'can_create_message_media',
  canCreateMessageDocument: 'can_create_message_document',
  canCreateMessageVideo: 'can_create_message_video',
});

export type Permission = (typeof Permissions)[keyof typeof Permissions];

export const permissionsRequestLoading = () => makeAction(ActionTypes.PERMISSIONS_REQUEST);
export const permissionsRequestSuccess = (granted: Record<string, boolean>) =>
  makeAction(ActionTypes.PERMISSIONS_REQUEST_SUCCESS, { permissions: granted });
export const permissionsRequestFailure = (error: string) =>
  makeAction(ActionTypes.PERMISSIONS_REQUEST_FAILURE, { error });

/**
 * Adds the fields of these actions to the shared type, so that the reducers can read `permissions`
 * and `error`.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof permissionsRequestSuccess | typeof permissionsRequestFailure> {}
}

interface PermissionsState {
  /** What the member may create and join, as the site names it. A missing one forbids nothing. */
  data: Record<string, boolean>;
  loading: boolean;
  error: string | null;
}

export const permissions = slice<PermissionsState>(
  { data: {}, loading: false, error: null },
  {
    [ActionTypes.PERMISSIONS_REQUEST]: (state) => ({ ...state, loading: true, error: null }),
    [ActionTypes.PERMISSIONS_REQUEST_SUCCESS]: (state, action) => ({
      ...state,
      loading: false,
      data: action.permissions,
    }),
    // Empties the data instead of keeping the old: after a failure an earlier `false` no longer
    // applies.
    [ActionTypes.PERMISSIONS_REQUEST_FAILURE]: (_, { error }) => ({ data: {}, loading: false, error }),
  },
);

/** Undefined where the site has said nothing of the permission, which forbids nothing by itself. */
export const memberHasPermission =
  (state: RootState) =>
  (permission: Permission): boolean | undefined =>
    state.permissions.data[permission];

/** Start-up loads them with its batch; a login, a purchase or an enrolment changes them. */
export const loadMemberPermissions: Epic = createRequestEpic({
  ofType: [
    ActionTypes.LOGIN_SUCCESS,
    ActionTypes.SOCIALLOGIN_SUCCESS,
    ActionTypes.PURCHASE_SUCCESS,
    'SINGLE_COURSE_ENROLL_SUCCESS',
  ],
  // A social login passes whatever `auth` says; the other three need a member who is logged in. In
  // each case nothing is asked while the settings disable the platform.
  trigger: ({ type }, { auth, settings }) =>
    (type === ActionTypes.SOCIALLOGIN_SUCCESS || auth.isLoggedIn) && !isPlatformDisabled(settings.settings),
  loadingActionBuilder: permissionsRequestLoading,
  requestPromiseBuilder: (_action, _state, api) => api.getMemberPermissions(),
  successActionBuilder: (_action, granted) => permissionsRequestSuccess(granted),
  errorActionBuilder: (error) => permissionsRequestFailure(getErrorMessage(error)),
  afterModifications: untilLogout,
});

/**
 * Support is checked first, so the phone isn't asked in vain. The epic below starts this anew for
 * each login and swallows a rejection, so that one failure doesn't end its listening to later
 * logins.
 */
const askIfSupported = async () => {
  if (await isFileUploadSupported()) await requestFileUploadPermission();
};

/** Android's web view can't ask for them itself when a page wants a file. */
export const askFileUploadPermissions: Epic = (action$, { getState }) =>
  action$.pipe(
    ofType(ActionTypes.LOGIN_SUCCESS, ActionTypes.SOCIALLOGIN_SUCCESS),
    filter(() => isAndroid && getState().settings.settings?.access_controls?.app?.can_access !== false),
    mergeMap(() => defer(askIfSupported).pipe(catchError(() => EMPTY))),
    ignoreElements(),
  );
