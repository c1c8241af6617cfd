/*
 * Keeps the record of the member whose eyes the app sees through, together with the progress of
 * viewing as somebody else, of picture uploads and of loading the record. Switching to another
 * member puts the administrator's own record aside, and restoring brings it back; records that
 * arrive in between are not taken up. Picture changes are written into the current record at once.
 * Of all this only the records and the viewed member's id are kept between starts.
 */
import type { MemberRecord } from '@/api/records';
import type { PictureChange } from '@/members/photo/actions';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import type { PersistorTransform } from '@/store/lists';
import { updateUserAvatars, updateUserCover } from '@/store/lists/badges';
import { on, slice } from '@/store/slice';

export interface UserState {
  errorCode?: string;
  isFetching: boolean;
  /** The current member; while viewing as another one, that one. */
  userObject?: MemberRecord;
  /**
   * True from the moment the state is read from storage until a login or a fetch brings a record
   * from the site.
   */
  restoredState: boolean;
  uploadingImage: boolean;
  uploadingImageErrorCode?: string;
  /** The administrator's own record, kept while viewing as another member. */
  restoreUser?: MemberRecord;
  viewAsLoading: boolean;
  viewAsError?: string;
  /**
   * While it is set, a record from a login or a fetch only ends isFetching: it would otherwise
   * replace the viewed member's.
   */
  isViewingAsUserId?: number;
  deleteAccountLoading: boolean;
  deleteAccountError?: string;
  coverWarning?: string;
}

/**
 * Also what a logout or a change of site returns to, so a record put aside for viewing as another
 * member goes with it.
 */
const initialState: UserState = {
  isFetching: false,
  restoredState: false,
  uploadingImage: false,
  viewAsLoading: false,
  deleteAccountLoading: false,
};

export const getUserSuccess = (member: MemberRecord) => makeAction(ActionTypes.GET_USER_SUCCESS, { user: member });
export const getUserFailure = (errorCode: string) => makeAction(ActionTypes.GET_USER_FAILURE, { errorCode });

/**
 * Without a record put aside, the current one stays, so a restore that comes twice doesn't lose
 * the member.
 */
const restored = (state: UserState): UserState => ({
  ...state,
  userObject: state.restoreUser ?? state.userObject,
  restoreUser: undefined,
  isViewingAsUserId: undefined,
});

/**
 * A cover takes the image address alone, an avatar all the fields of the media. When there is no
 * media, the spread adds nothing and is_default alone tells what happened.
 */
export const withImage = (
  user: MemberRecord,
  action: PictureChange['action'],
  media: PictureChange['media'],
  isDeletion: boolean,
): MemberRecord =>
  action === 'cover'
    ? updateUserCover(user, media?.image, isDeletion)
    : updateUserAvatars(user, { ...media, is_default: isDeletion });

/**
 * A warning can come only with a new picture; a deletion clears an earlier one. Without a member
 * record there is nothing to change, and it stays undefined.
 */
const imageChanged =
  (isDeletion: boolean) =>
  (state: UserState, { action, media }: PictureChange): UserState => ({
    ...state,
    uploadingImage: false,
    coverWarning: isDeletion ? undefined : media?.warning,
    userObject: state.userObject && withImage(state.userObject, action, media, isDeletion),
  });

export const user = slice<UserState>(initialState, {
  ...on(
    [
      ActionTypes.UPDATE_VIEW_AS_SESSION_LOADING,
      ActionTypes.VIEW_AS_RESTORE_LOADING,
      ActionTypes.VIEW_AS_SWITCH_LOADING,
    ],
    (state: UserState) => ({ ...state, viewAsLoading: true, viewAsError: undefined }),
  ),
  // Switching twice keeps the first record: when administrator 1 views 3 and then 5, restoreUser
  // is still that of 1. viewAsLoading is left on here and goes off when the app has started again
  // for the new member.
  [ActionTypes.VIEW_AS_SWITCH_SUCCESS]: (state, action) => ({
    ...state,
    userObject: { ...action.user, can_report: false },
    restoreUser: state.restoreUser ?? state.userObject,
    isViewingAsUserId: action.user.id,
  }),
  [ActionTypes.VIEW_AS_RESTORE_SUCCESS]: restored,
  ...on([ActionTypes.APP_INITIALISATION_FINISHED, ActionTypes.APP_FEEDBACK_REQUEST_FAILURE], (state: UserState) =>
    state.viewAsLoading ? { ...state, viewAsLoading: false } : state,
  ),
  ...on([ActionTypes.VIEW_AS_SWITCH_FAILURE, ActionTypes.VIEW_AS_RESTORE_FAILURE], (state: UserState, { error }) =>
    // The site says that nobody is viewed as any more.
    error === 'rest_tqapp_not_switched'
      ? { ...restored(state), viewAsLoading: false }
      : { ...state, viewAsError: error, viewAsLoading: false },
  ),
  // Unlike a failed switch or restore, this keeps no error and leaves the records as they are.
  [ActionTypes.UPDATE_VIEW_AS_SESSION_FAILURE]: (state) => ({ ...state, viewAsLoading: false }),
  [ActionTypes.GET_USER_FAILURE]: (state, { errorCode }) => ({ ...state, errorCode, isFetching: false }),
  [ActionTypes.GET_USER_IN_PROCESS]: (state) => ({ ...state, isFetching: true }),
  ...on([ActionTypes.CHANGE_URL, ActionTypes.GET_USER_EXIT, ActionTypes.LOGOUT], () => initialState),
  ...on(
    [ActionTypes.GET_USER_SUCCESS, ActionTypes.SOCIALLOGIN_SUCCESS, ActionTypes.LOGIN_SUCCESS],
    (state: UserState, action) =>
      action.siteIsGoingToChange || state.isViewingAsUserId
        ? { ...state, isFetching: false }
        : { ...state, errorCode: undefined, userObject: action.user, isFetching: false, restoredState: false },
  ),
  ...on([ActionTypes.DELETE_PROFILE_PHOTO_LOADING, ActionTypes.PROFILE_IMAGE_UPLOADING], (state: UserState) => ({
    ...state,
    uploadingImage: true,
  })),
  ...on(
    [ActionTypes.DELETE_PROFILE_PHOTO_REQUESTED, ActionTypes.PROFILE_IMAGE_UPLOAD_REQUESTED],
    (state: UserState) => ({ ...state, coverWarning: undefined, uploadingImageErrorCode: undefined }),
  ),
  ...on(
    [ActionTypes.PROFILE_IMAGE_UPLOAD_FAILURE, ActionTypes.DELETE_PROFILE_PHOTO_FAILURE],
    (state: UserState, { errorCode }) => ({ ...state, uploadingImageErrorCode: errorCode, uploadingImage: false }),
  ),
  [ActionTypes.DELETE_PROFILE_PHOTO_SUCCESS]: imageChanged(true),
  [ActionTypes.PROFILE_IMAGE_UPLOAD_SUCCESS]: imageChanged(false),
});

type KeptUser = Pick<UserState, 'userObject' | 'isViewingAsUserId' | 'restoreUser'>;

export const userTransform: PersistorTransform<UserState, KeptUser> = {
  // Flags and errors are not written, as an upload or a request doesn't outlive the app.
  beforeWrite: ({ userObject, isViewingAsUserId, restoreUser }) => ({ userObject, isViewingAsUserId, restoreUser }),
  // The kept fields come last and win over the initial ones. An app closed during an upload starts
  // with uploadingImage false.
  afterRead: (kept) => ({ ...initialState, ...kept, restoredState: true }),
};

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof getUserSuccess | typeof getUserFailure> {}
}
