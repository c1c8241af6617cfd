/*
 * Carries out a Google login that custom code asks for by action. It signs the person in on the
 * phone, trades the result at `tokenUrl` for a session, loads the member and then tells the store.
 * Login counts as in process only after the phone's sign-in has succeeded.
 */
import { map } from 'rxjs/operators';
import type { Login } from '@/api/records';
import { signInWith, type SocialSettings } from '@/platform/socialLogin';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { ofType, type Epic, type Thunk } from '@/store/effects';
import { getErrorCode } from '@/store/effects/errors';
import { getUserFailure, getUserSuccess } from '../session/user';
import { socialLoginInProcess, socialLoginSuccess } from './actions';

const scopes = ['plus.login', 'plus.me', 'userinfo.email'].map((scope) => `https://www.googleapis.com/auth/${scope}`);

/** How custom code asks for a login of its own making. */
interface GoogleLogin {
  /**
   * When given, it replaces both the build's settings and the default scopes.
   */
  config?: SocialSettings;
  /** The site's path that trades the sign-in for a session. */
  tokenUrl: string;
  errorCallBack?: (failure: unknown) => void;
}

const logInWithGoogle =
  ({ config: own, tokenUrl, errorCallBack }: GoogleLogin): Thunk<Promise<void>> =>
  async (dispatch, getState, { getApi, buildConfig }) => {
    const { config } = getState();
    const api = getApi(config);
    // Returns nothing, so a failed request caught by it leaves `answer` undefined, and the check
    // below ends the login without reporting twice.
    const fail = (failure: unknown) => {
      if (typeof errorCallBack === 'function') errorCallBack(failure);
      dispatch(makeAction(ActionTypes.SOCIALLOGIN_FAILURE));
    };

    const signIn = await signInWith('google', own ? {} : buildConfig.social_login, own ?? { scopes });
    if (signIn.status !== 'signedIn') return fail(signIn);
    dispatch(socialLoginInProcess());

    const { profile } = signIn;
    const answer = await api
      .customRequest<Login>(tokenUrl, 'post', {
        username: profile?.name,
        email: profile?.email,
        password: profile?.id,
        first_name: profile?.givenName,
        last_name: profile?.familyName,
        avatarUrl: profile?.photo,
        data: signIn.result ?? signIn,
      })
      .promise.catch(fail);
    if (!answer) return undefined;
    const { access_token, user_id } = answer.data ?? {};
    // A 200 without an access token is a failure too.
    if (answer.status !== 200 || !access_token) return fail(answer);

    try {
      // The token is handed over directly, because the login is announced to the store only in the
      // next step. If the member can't be loaded, no success is dispatched.
      const member = await api.getMember(user_id, config.app_id, config.app_version, access_token).promise;
      dispatch(socialLoginSuccess(answer, { ...answer.data, id: user_id }, 'google'));
      dispatch(getUserSuccess(member));
    } catch (failure) {
      dispatch(getUserFailure(getErrorCode(failure)));
      // Else no other login could begin.
      dispatch(makeAction(ActionTypes.SOCIALLOGIN_FAILURE));
    }
    return undefined;
  };

/** No screen of the app asks for this one: it serves custom code. */
export const googleLogin: Epic = (action$) =>
  action$.pipe(
    ofType(ActionTypes.GOOGLE_LOGIN_REQUESTED),
    map((action) => logInWithGoogle(action)),
  );

declare module '@/store/action' {
  interface ActionFields {
    GOOGLE_LOGIN_REQUESTED: GoogleLogin;
  }
}
