/*
 * Creates the actions that carry users through the store: requests for the logged-in member or
 * another one, their outcomes, bulk loads and online presence. Effects answer the requests with
 * the matching progress, success and failure actions, and `usersCache` takes its records from the
 * successes. The module declaration at the end makes the fields of these actions known to the
 * shared action type.
 */
import type { Presence, MemberRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { normalize, usersSchema } from '@/store/records/schemas';

// The member who is logged in. The success and the failure stand beside the `user` slice.

export const getUserRequested = (id: Id) => makeAction(ActionTypes.GET_USER_REQUESTED, { id });
export const getUserInProcess = () => makeAction(ActionTypes.GET_USER_IN_PROCESS);
export const getUserExit = () => makeAction(ActionTypes.GET_USER_EXIT);

// Any member

export const getAnyUserRequested = (id: Id, callbackAfterSuccess?: (user: MemberRecord) => unknown) =>
  makeAction(ActionTypes.GET_ANY_USER_REQUESTED, { id, callbackAfterSuccess });
export const getAnyUserInProcess = () => makeAction(ActionTypes.GET_ANY_USER_IN_PROCESS);
export const getAnyUserSuccess = (user: MemberRecord) => makeAction(ActionTypes.GET_ANY_USER_SUCCESS, { user });
export const getAnyUserFailure = (errorCode = 'default') => makeAction(ActionTypes.GET_ANY_USER_FAILURE, { errorCode });

/**
 * Normalizing turns the array into `response.entities.users`, the place from which `usersCache`
 * reads it.
 */
export const usersLoaded = (users: MemberRecord[]) =>
  makeAction(ActionTypes.USERS_LOADED, { response: normalize(users, usersSchema) });
/**
 * `usersIds` are the ids that were asked for, since a failed request brings no records that could
 * name them.
 */
export const usersLoadingFailure = (error: string, usersIds: Id[]) =>
  makeAction(ActionTypes.USERS_LOADING_FAILURE, { error, usersIds });

// Who is online

export const userPresenceUpdate = (onlineUsers: Record<string, Presence>) =>
  makeAction(ActionTypes.USER_PRESENCE_UPDATE, { onlineUsers });
export const userOnlineStatusUpdate = (id: Id) => makeAction(ActionTypes.USER_ONLINE_STATUS_UPDATE, { id });

/**
 * A new creator that carries fields has to join this union for its fields to be typed elsewhere.
 * Creators without fields are left out, as they would add nothing.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<
    | typeof getUserRequested
    | typeof getAnyUserRequested
    | typeof getAnyUserSuccess
    | typeof getAnyUserFailure
    | typeof usersLoaded
    | typeof usersLoadingFailure
    | typeof userPresenceUpdate
    | typeof userOnlineStatusUpdate
  > {}
}
