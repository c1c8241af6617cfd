/*
 * Runs the requests behind the sign-up form as two epics: one has the site check the form and then
 * opens the purchase, the other registers the account. The first hands the form on in
 * signupVerificationSuccess, and after PURCHASE_SUCCESS the second takes it from signup.signupData
 * in the state, so that action has to go out before the purchase opens. Requests that fail end as
 * actions, and after a purchase the second epic also leads back to the form.
 */
import { concat, defer, EMPTY, of, type Observable } from 'rxjs';
import { catchError, filter, mergeMap } from 'rxjs/operators';
import { isObject } from '@/api';
import type { SignupResult } from '@/api/records';
import { alert } from '@/platform/alert';
import { makeAction, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { REGISTER_FLOW } from '@/store/config';
import { asObservable, ofType, unlessLeft, type Epic } from '@/store/effects';
import type { IoOptions } from '@/store/state';
import { isActivationByCode } from '../session/activationByCode';
import {
  signupExit,
  signupFailure,
  signupInProcess,
  signupSuccess,
  signupVerificationSuccess,
} from '../social/actions';
import { isLeaving } from '../social/socialLogin';
import { fieldsRefused, requestFailed } from './problems';
import { loadProductsForRegisterProductScreen, selectPaidOrder, selectPaidProduct } from './products';

const ORDER = 'iap_order_id';

const withOrder = (form: FormData, orderId: string | number | undefined) => {
  // Changes the given form itself. A form that already carries an order, say from an earlier try,
  // keeps its one part instead of getting a second.
  if (orderId !== undefined && form.getAll(ORDER).length === 0) form.append(ORDER, String(orderId));
  return form;
};

interface Created {
  email: string;
  password: string;
  fromPurchase: boolean;
  isByCode: boolean;
}

/** Says that the account is there, and leads to the next step: the code from the e-mail, or the login. */
const showSuccess = ({ email, password, fromPurchase, isByCode }: Created, { t, navigationService }: IoOptions) => {
  const kind = isByCode ? '' : 'WP';
  const goOn = () => {
    if (!isByCode) return navigationService.navigate('LoginScreen');
    const params = { fromPurchase, code: '', email, password };
    return navigationService.navigate({ name: 'CodeVerificationScreen', params });
  };
  // The form's own windows are gone by then.
  setTimeout(
    () =>
      alert(t(`signup:successModalTitle${kind}`), t(`signup:successModalText${kind}`), [
        { text: t('signup:successModalOk'), onPress: goOn },
      ]),
    10,
  );
};

/** Any code in an answer says that there is no account. */
const failureIn = ({ code, message }: SignupResult): Action | undefined => {
  // A message by field becomes field errors. Otherwise the code bp_rest_register_errors gives
  // plain "Error" whatever its message says, and another code gives its message, or "Error" if
  // that is empty.
  if (!code) return undefined;
  if (isObject(message)) return fieldsRefused(message);
  return signupFailure(code === 'bp_rest_register_errors' ? 'Error' : message || 'Error');
};

/** Makes the account, at once or when what belongs to it is paid for. */
export const signup: Epic = (action$, { getState }, io) =>
  action$.pipe(
    ofType(ActionTypes.SIGNUP_REQUESTED, ActionTypes.PURCHASE_SUCCESS),
    filter((action) => action.type === ActionTypes.SIGNUP_REQUESTED || action.withSignup),
    mergeMap((action) => {
      const { network, config, signup: held } = getState();
      const orderId = selectPaidOrder(getState());
      const isByCode = isActivationByCode(getState());
      const fromPurchase = action.type === ActionTypes.PURCHASE_SUCCESS;
      const form: FormData | null = fromPurchase ? held.signupData : action.data;
      /** Whoever has paid gets back to the form, wherever they are. */
      const reopenForm = defer(() => {
        // defer holds the navigation back until concat gets here, after the failure action; EMPTY
        // adds no action of its own.
        if (fromPurchase) io.navigationService.navigate('SignupScreen');
        return EMPTY;
      });
      // Returns before signupInProcess goes out, so this try isn't marked as being sent.
      if (!network.online) {
        alert(io.t('common:offlineTitle'), io.t('common:offlineSignup'));
        return reopenForm;
      }
      if (!form) return reopenForm;

      const request = io.getApi(config).register(withOrder(form, orderId), config.app_id, config.app_version);
      // An answer can arrive and still hold a refusal, so both ways to fail are handled.
      // catchError sits inside the outer mergeMap because an error that reached the action stream
      // would end the epic for later requests.
      const answer$: Observable<Action> = asObservable(request).pipe(
        mergeMap((response) => {
          const failure = failureIn(response.data);
          if (failure) return concat(of(failure), reopenForm);
          const [password = ''] = form.getAll('signup_password').map(String);
          const email = response.data.data?.user_email ?? '';
          // Goes by the order, not by the action: whoever has paid, was refused and sends the form
          // again by hand arrives as SIGNUP_REQUESTED and still counts as a purchase.
          showSuccess({ email, password, fromPurchase: orderId !== undefined, isByCode }, io);
          return of(signupSuccess(response));
        }),
        catchError((failure: unknown) => concat(of(requestFailed(failure)), reopenForm)),
      );
      return unlessLeft(concat(of(signupInProcess()), answer$), action$, isLeaving, signupExit);
    }),
  );

/** Has the site check the form before anything is bought, and opens the purchase. */
export const signupVerification: Epic = (action$, { getState }, { getApi, navigationService }) =>
  action$.pipe(
    ofType(ActionTypes.SIGNUP_VERIFICATION_REQUESTED),
    mergeMap(({ data, signupEmail, whenToBuyOnRegister }) => {
      const { config, inAppPurchases } = getState();
      const paid = selectPaidProduct(getState());
      // What is paid for already wins over what is merely chosen.
      const chosen = paid ?? inAppPurchases.purchasing.readyForPurchasing;
      const openPurchase = defer((): Observable<Action> => {
        // In the AFTER flow the products are loaded now, once the form has passed. With something
        // paid for, its own screen opens instead.
        if (whenToBuyOnRegister === REGISTER_FLOW.AFTER && !paid) return of(loadProductsForRegisterProductScreen());
        if (!chosen) {
          // A link has led to the form past the products.
          navigationService.navigate('RegisterProductsScreen');
          return EMPTY;
        }
        const { product, storeProduct, productLocation } = chosen;
        navigationService.navigate({
          name: 'ProductSingleScreen',
          params: {
            productId: product.product_id,
            productPair: [storeProduct, product],
            productLocation,
            withSignup: true,
          },
        });
        return EMPTY;
      });
      const answer$ = asObservable(getApi(config).verifySignup(data)).pipe(
        mergeMap(() => concat(of(signupVerificationSuccess(data, signupEmail)), openPurchase)),
        catchError((failure: unknown) => of(requestFailed(failure))),
      );
      return unlessLeft(
        concat(of(makeAction(ActionTypes.SIGNUP_VERIFICATION_IN_PROCESS)), answer$),
        action$,
        isLeaving,
        signupExit,
      );
    }),
  );
