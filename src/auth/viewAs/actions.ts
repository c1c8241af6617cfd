/*
 * Builds the actions that carry a switch to another member, and the way back, through the store. A
 * request starts an epic, which answers with loading and then success or failure. The actions of a
 * switch carry the member up to its success, so nobody has to look them up again.
 */
import type { MemberRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

/** Asks the site to let this administrator see the app as another member. */
export const viewAsSwitchRequest = (user: MemberRecord) => makeAction(ActionTypes.VIEW_AS_SWITCH_REQUEST, { user });
/**
 * Has no `user`, and `viewAsRestore` tells it from a switch request by just that.
 */
export const viewAsRestoreRequest = () => makeAction(ActionTypes.VIEW_AS_RESTORE_REQUEST);

export const viewAsSwitchLoading = (user: MemberRecord) => makeAction(ActionTypes.VIEW_AS_SWITCH_LOADING, { user });
export const viewAsRestoreLoading = () => makeAction(ActionTypes.VIEW_AS_RESTORE_LOADING);

/**
 * Also ends the look-up that follows `viewAsSessionChanged`, where no switch was requested.
 */
export const viewAsSwitchSuccess = (user: MemberRecord) => makeAction(ActionTypes.VIEW_AS_SWITCH_SUCCESS, { user });
export const viewAsRestoreSuccess = () => makeAction(ActionTypes.VIEW_AS_RESTORE_SUCCESS);

export const viewAsSwitchFailure = (error: string) => makeAction(ActionTypes.VIEW_AS_SWITCH_FAILURE, { error });
export const viewAsRestoreFailure = (error: string) => makeAction(ActionTypes.VIEW_AS_RESTORE_FAILURE, { error });
/** The site says that it answers as this member. */
export const viewAsSessionChanged = (userId: Id) => makeAction(ActionTypes.UPDATE_VIEW_AS_SESSION, { userId });

/**
 * Adds the fields of these actions to the shared type, which lets epics take `user` or `userId`
 * straight from an action.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<
    | typeof viewAsSwitchRequest
    | typeof viewAsSwitchSuccess
    | typeof viewAsSwitchFailure
    | typeof viewAsRestoreFailure
    | typeof viewAsSessionChanged
  > {}
}
