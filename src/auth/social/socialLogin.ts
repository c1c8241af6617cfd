import { concat, of, throwError, type Observable } from 'rxjs';
import { catchError, filter, map, mergeMap, switchMap } from 'rxjs/operators';
import { isObject, type SiteApiClient, type SiteRecord } from '@/api';
import type { Login } from '@/api/records';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { answerTo } from '@/store/answers';
import { settingsLoadingSuccess, shouldSettingsResetState, type AppConfig } from '@/store/config';
import { asObservable, ofType, unlessLeft, type Epic } from '@/store/effects';
import { errorToActionWithMessage, isMissingRoute } from '@/store/effects/errors';
import type { RootState } from '@/store/state';
import { isOnline } from '../session/login';
import {
  socialLoginExit,
  socialLoginFailure,
  socialLoginInProcess,
  socialLoginSuccess,
  type SocialLoginArguments,
} from './actions';

/** Anything but an error record of the site says nothing that helps. */
const toFailure = (failure: SiteRecord | undefined) =>
  isObject(failure?.data) ? errorToActionWithMessage(failure, socialLoginFailure) : socialLoginFailure();

/**
 * Who the member is, in WordPress's record with the community's fields over it. To hide its members from strangers, a
 * site may have taken the former away.
 */
const askMember = (api: SiteApiClient, { app_id, app_version }: AppConfig, { user_id, token }: Login) =>
  asObservable(api.getUser(user_id, app_id, app_version, token)).pipe(
    catchError((failure: unknown) => (isMissingRoute(failure) ? of({ id: user_id }) : throwError(() => failure))),
    switchMap((user) =>
      asObservable(api.getMember(user.id, app_id, app_version, token)).pipe(map((member) => ({ ...user, ...member }))),
    ),
  );

/** Trades what the provider gave for a session on the site. Giving up aborts the request that is under way. */
const openSession = (args: SocialLoginArguments, api: SiteApiClient, getState: () => RootState): Observable<Action> => {
  const asked = getState();
  const { config } = asked;
  return asObservable(api.socialLogin(args, config.app_id, config.app_version)).pipe(
    switchMap((response) =>
      askMember(api, config, response.data).pipe(
        switchMap((member) =>
          asObservable(api.loadSettings(config.app_id, response.data.token)).pipe(
            mergeMap((settings) => [
              settingsLoadingSuccess(settings, shouldSettingsResetState(getState().settings.settings, settings)),
              answerTo(asked, socialLoginSuccess(response, member, args.service)),
            ]),
          ),
        ),
      ),
    ),
    catchError((failure: SiteRecord | undefined) => of(toFailure(failure))),
  );
};

export const isLeaving = ({ type }: Action) =>
  type === ActionTypes.SOCIALLOGIN_EXIT || type === 'LOGIN' || type.startsWith('Navigation');

export const socialLogin: Epic = (action$, { getState }, { getApi, t }) =>
  action$.pipe(
    ofType(ActionTypes.SOCIALLOGIN_REQUESTED),
    filter(() => !getState().auth.isFetching && isOnline(getState(), t)),
    mergeMap(({ args }) =>
      unlessLeft(
        concat(of(socialLoginInProcess()), openSession(args, getApi(getState().config), getState)),
        action$,
        isLeaving,
        socialLoginExit,
      ),
    ),
  );
