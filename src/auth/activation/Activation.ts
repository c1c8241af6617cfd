import { getApi, type CancelableRequest } from '@/api';
import type { Login } from '@/api/records';
import type { Translate } from '@/i18n';
import { alert } from '@/platform/alert';
import { getAppState, onAppStateChange, type AppState } from '@/platform/appState';
import { onUrl } from '@/platform/links';
import { buildConfig, settingsLoadingFailure } from '@/store/config';
import type { StoreAccess } from '@/store/effects';
import { getErrorMessage } from '@/store/effects/errors';
import { isEmailValid } from '@/lib/patterns';
import { openSession } from '../session/openSession';
import { readActivationLink } from './activationLink';

export const CODE_LENGTH = 6;

/** Meanwhile somebody may open the link of the mail in a browser. */
const BETWEEN_LOGINS = 15_000;

interface Shown {
  /** Whom the code was sent to, or their user name. */
  email: string;
  /** What the button sends. */
  code: string;
  submitting: boolean;
  /** Why the last code was refused. */
  problem?: string;
}

/** Activates an account by its code, and logs its owner in as soon as it is active by any other way. */
export class Activation {
  shown: Shown;
  private checkingVerification = false;
  private checkTimeout?: ReturnType<typeof setInterval>;
  private appState = getAppState();
  private isLeft = false;
  /** A code counts once. Should the login after it fail, the next try goes on from here. */
  private granted?: { code: string; data: Login };

  private readonly store: StoreAccess;
  private readonly t: Translate;
  private readonly credentials: { username: string; password: string };
  private readonly listeners = new Set<() => void>();
  private readonly pending = new Set<() => void>();

  constructor(store: StoreAccess, t: Translate, account: Pick<Shown, 'email' | 'code'>, password = '') {
    this.store = store;
    this.t = t;
    this.credentials = { username: account.email, password };
    this.shown = { ...account, submitting: false };
  }

  subscribe = (listener: () => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

  private show(change: Partial<Shown>) {
    this.shown = { ...this.shown, ...change };
    this.listeners.forEach((listener) => listener());
  }

  /** Works as long as its screen is there; returns what ends it. */
  start = () => {
    this.isLeft = false;
    const ends = [onUrl(this.getParams), onAppStateChange(this.handleAppStateChange)];
    this.setCheckTimeout();
    return () => {
      this.isLeft = true;
      this.removeCheckTimeout();
      [...ends, ...this.pending].forEach((end) => end());
    };
  };

  private ask = <Answer>({ promise, cancel }: CancelableRequest<Answer>) => {
    this.pending.add(cancel);
    return promise.finally(() => this.pending.delete(cancel));
  };

  _onFinishCheckingCode = (code: string) => {
    this.show({ code });
    void this._submitCode();
  };

  _submitCode = async () => {
    const { submitting, code, email } = this.shown;
    if (submitting) return;
    this.show({ submitting: true, problem: undefined });
    this.checkingVerification = true;
    try {
      if (this.granted?.code !== code) {
        const account = isEmailValid(email) ? { email } : { username: email };
        const data = await this.ask(this.api.verifyCode({ code, ...account }));
        this.granted = { code, data };
      }
      await this._completeVerification(this.granted!.data);
    } catch (failure) {
      const problem = getErrorMessage(failure);
      this.show({ problem, submitting: false });
      if (!this.isLeft) alert(this.t('verification:confirmationFailTitle'), problem);
    }
    this.checkingVerification = false;
  };

  private _completeVerification = async (data: Login) => {
    this.show({ submitting: true });
    try {
      await this.store.dispatch(openSession({ data: { ...data, access_token: data.token || data.access_token } }));
    } catch (failure) {
      this.store.dispatch(settingsLoadingFailure(getErrorMessage(failure)));
      throw failure;
    } finally {
      this.show({ submitting: false });
    }
  };

  private checkForVerification = async () => {
    const { username, password } = this.credentials;
    if (!username || !password || this.checkingVerification) return;
    this.checkingVerification = true;
    try {
      const { config } = this.store.getState();
      const { data } = await this.ask(this.api.login(this.credentials, config.app_id, buildConfig.app_version));
      await this._completeVerification(data);
    } catch {
      // The account isn't active yet, or nobody answers: the next try may find it so.
    }
    this.checkingVerification = false;
  };

  private get api() {
    return getApi(this.store.getState().config);
  }

  private setCheckTimeout = () => {
    this.removeCheckTimeout();
    const check = () => void this.checkForVerification();
    check();
    this.checkTimeout = setInterval(check, BETWEEN_LOGINS);
  };

  private removeCheckTimeout = () => clearInterval(this.checkTimeout);

  private handleAppStateChange = (next: AppState) => {
    const wasActive = this.appState === 'active';
    this.appState = next;
    if (next !== 'active') this.removeCheckTimeout();
    else if (!wasActive) this.setCheckTimeout();
  };

  /**
   * A link may bring the code, here or when it opens the screen. Only a press sends it: any web page can open a link, and
   * the code would log its reader into an account of somebody else's.
   */
  private getParams = (link: string) => {
    const account = readActivationLink(link);
    if (account) this.show({ ...account, problem: undefined });
  };
}
