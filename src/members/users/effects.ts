/*
 * Keeps member records fresh and opens profiles. `getUser` reloads the logged-in member after
 * actions that change their record, and `getAnyUser` loads one member on request.
 * `navigateToProfile` opens a profile at once from a known record, or asks `getAnyUser` to load it
 * and opens it from the callback. Successes also reach `usersCache`, so a profile opened from an
 * older copy can pick up the newer one.
 */
import { defer, EMPTY, forkJoin, of, throwError, type Observable } from 'rxjs';
import { catchError, filter, map, mergeMap, startWith, takeUntil } from 'rxjs/operators';
import type { SiteApiClient } from '@/api';
import type { MemberRecord } from '@/api/records';
import { getUserFailure, getUserSuccess } from '@/auth/session/user';
import { isSameId, type Id } from '@/lib/id';
import { toUserBasedOnSettings } from '@/navigation';
import { makeAction, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { answerTo } from '@/store/answers';
import { isPlatformDisabled } from '@/store/config';
import { asObservable, createRequestEpic, ofType, untilLogout, type Epic } from '@/store/effects';
import { errorToAction, isMissingRoute } from '@/store/effects/errors';
import type { RootState } from '@/store/state';
import {
  getAnyUserFailure,
  getAnyUserInProcess,
  getAnyUserRequested,
  getAnyUserSuccess,
  getUserInProcess,
} from './actions';
import { isWholeMember } from './reducers';
import { getCachedUser } from './selectors';

/** After these, the member's own record has changed: their counts, or their profile. */
const refreshingTypes: string[] = [
  ActionTypes.GET_USER_REQUESTED,
  ActionTypes.NEW_TOPIC_SUCCESS,
  ActionTypes.NEW_REPLY_SUCCESS,
  ActionTypes.MEMBER_PROFILE_INFO_EDIT_REQUEST_SUCCESS,
  ActionTypes.MEMBER_PROFILE_INFO_REQUEST,
];

/**
 * An explicit request names its id itself. With own id 7, a profile info request for member 9
 * gives undefined and refreshes nothing, while one for 7, or a new topic or reply, gives 7.
 */
const idToRefresh = ({ type, id, userId }: Action & { id?: Id; userId?: Id }, { auth }: RootState) => {
  const ownId = auth.user?.user_id;
  if (type === ActionTypes.GET_USER_REQUESTED) return id;
  return type !== ActionTypes.MEMBER_PROFILE_INFO_REQUEST || isSameId(userId, ownId) ? ownId : undefined;
};

/** The site's user, with what the community knows of them laid over it. */
function requestUser(api: SiteApiClient, id: Id, { config, auth, settings }: RootState): Observable<MemberRecord> {
  const user$ = asObservable(api.getUser(id, config.app_id, config.app_version));
  if (isPlatformDisabled(settings.settings)) return user$;
  const member$ = asObservable(api.getMember(id, config.app_id, config.app_version, auth.token));
  // To hide its members from strangers, a site may have taken its own records of them away.
  const known$ = user$.pipe(
    catchError((failure: unknown) => (isMissingRoute(failure) ? of({}) : throwError(() => failure))),
  );
  // Waits for both answers, and the community's value wins where both have a field: `{ id: 7,
  // name: 'A' }` with `{ name: 'B' }` gives `{ id: 7, name: 'B' }`. A failure of the member
  // request still fails the whole.
  return forkJoin([known$, member$]).pipe(map(([user, member]) => ({ ...user, ...member })));
}

/**
 * A refreshing action that arrives while `isFetching` is set is dropped, not queued.
 */
const getUser: Epic = (action$, { getState }, { getApi }) =>
  action$.pipe(
    filter(({ type }) => refreshingTypes.includes(type) && !getState().user.isFetching),
    mergeMap((action) => {
      const id = idToRefresh(action, getState());
      if (!id) return EMPTY;
      const asked = getState();
      // `defer` turns a throw while the request is being built into a stream error, which becomes
      // the failure action. `startWith` stands after the catch and announces the loading before
      // the request begins, and the logout at the end of the chain cancels whatever is still
      // running.
      return defer(() => requestUser(getApi(asked.config), id, asked)).pipe(
        map((user) => answerTo(asked, getUserSuccess(user))),
        catchError((error: unknown) => of(errorToAction(error, getUserFailure))),
        startWith(getUserInProcess()),
        takeUntil(action$.pipe(ofType(ActionTypes.LOGOUT))),
      );
    }),
  );

const getAnyUser = createRequestEpic({
  ofType: ActionTypes.GET_ANY_USER_REQUESTED,
  loadingActionBuilder: getAnyUserInProcess,
  requestPromiseBuilder: ({ id }, _state, api, token, appId, appVersion) => api.getMember(id, appId, appVersion, token),
  // The callback runs before the success action is sent, so it must work with the record it is
  // given and not look for it in the cache.
  successActionBuilder: ({ callbackAfterSuccess }, user) => {
    callbackAfterSuccess?.(user);
    return getAnyUserSuccess(user);
  },
  errorActionBuilder: (error) => errorToAction(error, getAnyUserFailure),
  afterModifications: untilLogout,
});

const navigateToProfile: Epic = (action$, { getState }, { navigationService }) =>
  action$.pipe(
    ofType(ActionTypes.NAVIGATE_TO_PROFILE),
    mergeMap(({ user: given, selectedTabId, params, skipCache }) =>
      defer(() => {
        const state = getState();
        if (isPlatformDisabled(state.settings.settings)) return of(makeAction('NOTHING'));
        // Without a named member, the profile is that of the logged-in one; if there is none
        // either, nothing happens.
        const user: { id?: Id } | undefined = given ?? state.user.userObject;
        if (!user?.id) return EMPTY;

        const open = (member: MemberRecord) => toUserBasedOnSettings(navigationService, selectedTabId, member, params);
        const done = makeAction(ActionTypes.NAVIGATE_TO_PROFILE_DONE);
        // The cached copy comes first, unless `skipCache` is set, then the given record if it is
        // whole. `{ id: 7 }` has a single key and is not whole, so an uncached member named that
        // way must be loaded first.
        const known = (!skipCache && getCachedUser(state, user.id)) || (isWholeMember(user) && user);
        if (!known) {
          // Taken before the request goes out, so that the callback can tell whether the person
          // has moved on meanwhile; if so, the profile is not opened over their new screen.
          const isStillThere = navigationService.rememberPlace();
          return of(
            getAnyUserRequested(user.id, (member) => isStillThere() && open(member)),
            done,
          );
        }
        // Opened before any refresh is asked for, so the person does not wait for the network.
        open(known);
        // Who is named by an id alone comes from a notification or a link, which often tells of what has just changed. A
        // link may also bring a record that is long out of date.
        return isWholeMember(user) && !skipCache ? of(done) : of(getAnyUserRequested(user.id), done);
      }).pipe(catchError(() => EMPTY)),
    ),
  );

export const userEffects = { getUser, getAnyUser, navigateToProfile };
