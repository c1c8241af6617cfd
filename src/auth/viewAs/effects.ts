/*
 * Switches the session on the site to another member, switches it back, and follows a switch that
 * the site reports. The first two epics both hear the switch request, and their triggers divide
 * it: the administrator's own record goes to the restore, anybody else to the switch. Neither
 * starts while `viewAsLoading` is set. The third epic asks for no switch, but finds the member's
 * record and then reports the same success.
 */
import { from, of } from 'rxjs';
import { catchError, filter, map, mergeMap, startWith, takeUntil } from 'rxjs/operators';
import type { MemberRecord } from '@/api/records';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, ofType, type Epic } from '@/store/effects';
import { errorToAction, getErrorCode } from '@/store/effects/errors';
import type { RootState } from '@/store/state';
import {
  viewAsRestoreFailure,
  viewAsRestoreLoading,
  viewAsSwitchLoading,
  viewAsRestoreSuccess,
  viewAsSwitchFailure,
  viewAsSwitchSuccess,
} from './actions';

/**
 * The fallback gives a failure without a code something to be compared and reported by.
 */
const codeOf = (failure: unknown) => getErrorCode(failure) || 'default';

/** The site had ended it before. */
const NOT_SWITCHED = 'rest_tqapp_not_switched';
const isOver = (failure: unknown) => codeOf(failure) === NOT_SWITCHED;

/** To view as oneself is to go back. */
const isOneself = (user: MemberRecord, { user: session }: RootState) =>
  session.restoreUser !== undefined && session.restoreUser.id === user.id;

export const viewAsSwitch: Epic = createRequestEpic({
  ofType: ActionTypes.VIEW_AS_SWITCH_REQUEST,
  // With a `restoreUser` of id 2, a request for 3 passes here and one for 2 goes to
  // `viewAsRestore`. Without a `restoreUser` each member passes.
  trigger: ({ user }, state) => !state.user.viewAsLoading && !isOneself(user, state),
  loadingActionBuilder: ({ user }) => viewAsSwitchLoading(user),
  requestPromiseBuilder: ({ user }, _state, api, _token, app_id) =>
    api.viewAsSwitch({ switch_user_id: String(user.id), action: 'switch', app_id }),
  // The member comes from the request, as the site's answer is not read.
  successActionBuilder: ({ user }) => viewAsSwitchSuccess(user),
  // People read why it failed; only that nobody is viewed as any more is known by its code.
  errorActionBuilder: (failure) =>
    errorToAction(failure, (message) => viewAsSwitchFailure(isOver(failure) ? NOT_SWITCHED : message)),
});

export const viewAsRestore: Epic = createRequestEpic({
  ofType: [ActionTypes.VIEW_AS_RESTORE_REQUEST, ActionTypes.VIEW_AS_SWITCH_REQUEST],
  // A restore request has no `user` and passes by that. A switch request has to name the
  // administrator.
  trigger: ({ user }, state) => !state.user.viewAsLoading && (!user || isOneself(user, state)),
  loadingActionBuilder: viewAsRestoreLoading,
  requestPromiseBuilder: (_action, _state, api, _token, app_id) => api.viewAsSwitch({ action: 'restore', app_id }),
  successActionBuilder: viewAsRestoreSuccess,
  // If the site has ended the switch already, the aim is reached. Success then brings the store in
  // line, where a failure would leave the app viewing as somebody.
  errorActionBuilder: (failure) =>
    isOver(failure) ? viewAsRestoreSuccess() : errorToAction(failure, viewAsRestoreFailure),
});

/** Follows the site when it says by itself that it answers as another member, as after a switch in the browser. */
export const updateViewAsSession: Epic = (action$, { getState }, { getApi }) => {
  // The cache is keyed by strings, hence the `String(userId)` below. Being async, it gives a
  // cached record as a promise too, and turns a throw into a rejection that `catchError` can
  // handle.
  const findMember = async (userId: string) => {
    const { usersCache, config, auth } = getState();
    const known = usersCache.byId.get(userId);
    return known ?? getApi(config).getMember(userId, config.app_id, config.app_version, auth.token);
  };
  // A signal during a switch is dropped, not kept for later. Errors are caught within the inner
  // stream, so that one failed look-up does not end the epic. A logout stops the look-up, and a
  // late record cannot bring a member into the ended session.
  return action$.pipe(
    ofType(ActionTypes.UPDATE_VIEW_AS_SESSION),
    filter(() => !getState().user.viewAsLoading),
    mergeMap(({ userId }) =>
      from(findMember(String(userId))).pipe(
        map((member) => viewAsSwitchSuccess(member)),
        catchError((failure: unknown) =>
          of(makeAction(ActionTypes.UPDATE_VIEW_AS_SESSION_FAILURE, { error: codeOf(failure) })),
        ),
        startWith(makeAction(ActionTypes.UPDATE_VIEW_AS_SESSION_LOADING)),
        takeUntil(action$.pipe(ofType(ActionTypes.LOGOUT))),
      ),
    ),
  );
};
