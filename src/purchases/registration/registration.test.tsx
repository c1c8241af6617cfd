/*
 * Plays a person who registers and pays, in the opened app, against a local site and a simulated
 * phone store. The tests fill in the form, choose a product, answer the alerts in the order they
 * appear and then look at what the site was sent or has stored. Between those steps they break a
 * request, empty the store's purchases or reopen the app, to show that a payment leads to an
 * account without being made twice. `site` and `app` are shared with the hooks, so a test that
 * reopens the app must assign it anew for the cleanup to close the right one.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { openApp } from '@/app/testing/openApp';
import { answer, go, press } from '@/app/testing/person';
import { getNavigationService } from '@/navigation';
import { purchaseClient } from '@/platform/purchases';
import { keep } from '@/platform/standIns/kept';
import { closeAlerts, playPhone, waitForAlert } from '@/platform/testing';
import { AppStorage } from '@/store/persistence/storage';
import { startSite, type Site } from '../../../site/server';

const SIGNUP = 'POST tessarine-app/v1/signup';
const ORDER = 'POST tessarine-app/iap/v2/order';

let site: Site;
let app: Awaited<ReturnType<typeof openApp>>;

beforeEach(async () => {
  // Phone and storage are emptied before the app opens, or a payment left by the previous test
  // would be taken up in this one.
  playPhone.reset();
  await AppStorage.clear();
  site = await startSite();
  Object.assign(site.db.settings.iap, { registration_products_available: true });
  // Leaves just the two fields that `fillIn` types into.
  site.db.signupFields = site.db.signupFields.filter(({ id }) => ['signup_email', 'signup_password'].includes(id));
  app = await openApp(site);
});
afterEach(async () => {
  jest.restoreAllMocks();
  // The app closes before the site it talks to stops.
  await app.close();
  await site.stop();
});

/** From a link to the form. */
const fillIn = async (button = 'Continue') => {
  await act(async () => getNavigationService().navigate('SignupScreen'));
  await fireEvent.changeText(await screen.findByPlaceholderText('Enter email'), 'rosa@garden.example');
  await fireEvent.changeText(screen.getByPlaceholderText('Enter password'), 'long enough');
  await fireEvent.press(screen.getByLabelText('User Agreement'));
  await press(button);
};

test('an account is bought with the form, once, however often the way there is interrupted', async () => {
  await fillIn();
  await fireEvent.press(await screen.findByText('Friend of the garden'));
  await press('Continue');

  const buy = 'Subscribe and Sign Up';
  await press(buy);
  await waitForAlert();
  await answer('Cancel');
  // A cancelled sheet gives no message to wait for, and `makePurchase` drops a request while
  // `isPurchasing` is still true, so the next press has to wait for this.
  await waitFor(() => expect(app.store.getState().inAppPurchases.purchasing.isPurchasing).toBe(false));

  // The payment goes through but its order is lost, so the purchase stays in
  // `pendingPurchaseInfo`.
  site.fail(ORDER, 'dropped connection', 1);
  await press(buy);
  await waitForAlert();
  await answer('Buy');
  expect((await waitForAlert()).title).toBe('Purchase Not Confirmed');
  await answer('OK');

  // No sheet to answer this time: `buy` finds the held purchase still listed by the store and goes
  // straight to its completion.
  await press(buy);
  expect((await waitForAlert()).title).toBe('Check Your Email To Activate Your Account.');
  expect(site.sent(ORDER).at(-1)!.body).toMatchObject({ email: 'rosa@garden.example', tqapp_product_id: 1 });
  // `toEqual` on the whole list also proves that the form was sent once, with the order's id as a
  // string.
  expect(site.sent(SIGNUP).map(({ body }) => body)).toEqual([
    expect.objectContaining({
      signup_email: 'rosa@garden.example',
      iap_order_id: String(site.db.orders.at(-1)!.order_id),
    }),
  ]);
});

test('what the store has paid back before the site confirmed it can be bought anew', async () => {
  await fillIn();
  await fireEvent.press(await screen.findByText('Friend of the garden'));
  await press('Continue');
  site.fail(ORDER, 'dropped connection', 1);
  await press('Subscribe and Sign Up');
  await waitForAlert();
  await answer('Buy');
  expect((await waitForAlert()).title).toBe('Purchase Not Confirmed');
  await answer('OK');
  // The store no longer lists the payment, so `isPaidBack` is true, the held purchase is passed
  // over and the sheet opens again.
  keep('purchases', []);
  await press('Subscribe and Sign Up');
  await waitForAlert();
  await answer('Buy');
  expect((await waitForAlert()).title).toBe('Check Your Email To Activate Your Account.');
});

test('an account comes with a free product too, which is ordered once though the form was refused', async () => {
  // Set for both platforms, so the test holds whichever one the phone plays.
  for (const entry of [site.db.products[0]!.ios, site.db.products[0]!.android]) entry.store_product_type = 'free';
  await fillIn();
  await fireEvent.press(await screen.findByText('Friend of the garden'));
  await press('Continue');
  site.fail(SIGNUP, { status: 500, message: 'Not now.' }, 1);
  await press('Confirm and Sign Up');
  await waitForAlert();
  await answer('Ok');
  // The order succeeded before the form was refused, so what is left is to send the form again,
  // under another button.
  await press('Create Account');
  expect((await waitForAlert()).title).toBe('Check Your Email To Activate Your Account.');
  // Matching against an array checks its length too, so a second order would fail here.
  expect(site.sent(ORDER)).toMatchObject([{ body: { email: 'rosa@garden.example', iap_receipt_token: '' } }]);
});

test('an account can be had for a payment that went through later, or while the app was closed', async () => {
  const proof = { transactionReceipt: 'paid', purchaseToken: 'paid' };
  // The store holds a payment that this app never saw begin. `findUnconfirmed` comes upon it, and
  // as nobody is logged in there are no orders to compare it with, so it is completed without a
  // sheet.
  keep('purchases', [{ productId: 'orvane.friend.month', transactionId: 'late', transactionDate: 1, ...proof }]);
  await fillIn();
  await fireEvent.press(await screen.findByText('Friend of the garden'));
  await press('Continue');
  await press('Subscribe and Sign Up');
  expect((await waitForAlert()).title).toBe('Check Your Email To Activate Your Account.');
  expect(site.sent(ORDER)).toMatchObject([{ body: { email: 'rosa@garden.example', iap_receipt_token: 'paid' } }]);
});

test('a payment that belongs to another account keeps nobody from buying their own', async () => {
  const proof = { transactionReceipt: 'theirs', purchaseToken: 'theirs' };
  // The refused transaction's id goes into `ofOthers`, which belongs to the module and outlasts
  // the test. Another test in this file that needs its payment found must use a different id.
  keep('purchases', [{ productId: 'orvane.friend.month', transactionId: 'theirs', transactionDate: 1, ...proof }]);
  site.fail(ORDER, { status: 400, code: 'iap_already_in_used', message: 'Linked to another account.' }, 1);
  await fillIn();
  await fireEvent.press(await screen.findByText('Friend of the garden'));
  await press('Continue');
  await press('Subscribe and Sign Up');
  expect(await waitForAlert()).toMatchObject({ title: 'Purchase Failed', message: 'Linked to another account.' });
  await answer('OK');
  // `findUnconfirmed` now skips the refused transaction, so the sheet opens for a purchase of
  // one's own.
  await press('Subscribe and Sign Up');
  await waitForAlert();
  await answer('Buy');
  expect((await waitForAlert()).title).toBe('Check Your Email To Activate Your Account.');
});

test.each(['on_registration', 'before_registration', 'after_registration'])(
  'a store that sells none of the products %s says so, and nobody registers unpaid',
  async (register_show_products) => {
    Object.assign(site.db.settings.iap, { register_show_products });
    // The app from `beforeEach` was opened under the old settings.
    await app.close();
    app = await openApp(site);
    const nothing = jest.spyOn(purchaseClient, 'getProducts').mockResolvedValue([]);
    // With `on_registration` the products stand inside the form, so their absence shows without
    // filling it in. In the other two cases they follow the form here, as `fillIn` goes to it
    // directly.
    if (register_show_products === 'on_registration') await go('SignupScreen');
    else await fillIn();
    await screen.findByText('No products found');
    expect(screen.getByRole('button', { name: 'Continue' })).toBeDisabled();
    // The store answers again before the retry, which must then bring the products without
    // reopening the app.
    nothing.mockRestore();
    await press('Retry');
    await screen.findByText('Friend of the garden');
    expect(site.sent(SIGNUP)).toEqual([]);
  },
);

test('products that fail to load after the form can be asked for again', async () => {
  Object.assign(site.db.settings.iap, { register_show_products: 'after_registration' });
  await app.close();
  app = await openApp(site);
  // Without a count the request keeps failing until `mend` is called.
  const mend = site.fail('GET tessarine-app/iap/v1/products', { status: 500 });
  await fillIn();
  await screen.findByRole('button', { name: 'Retry' });
  mend();
  await press('Retry');
  expect(await screen.findByText('Friend of the garden')).toBeTruthy();
});

test.each([
  ['the order', ORDER],
  ['the account', SIGNUP],
])(
  'whoever has paid, and lost the line before %s was there, is led to the form and pays no more',
  async (_what, lost) => {
    Object.assign(site.db.settings.iap, { register_show_products: 'before_registration' });
    await app.close();
    app = await openApp(site);
    const signUp = async () => fireEvent.press(await screen.findByText('Sign Up'));
    await signUp();
    await fireEvent.press(await screen.findByText('Friend of the garden'));
    await press('Continue');
    await fillIn();
    site.fail(lost, 'dropped connection', 1);
    await press('Subscribe and Sign Up');
    await waitForAlert();
    await answer('Buy');
    await waitForAlert();
    closeAlerts();

    // Storage isn't cleared between closing and opening, so what was paid or ordered is still
    // known afterwards.
    await app.close();
    app = await openApp(site);
    await signUp();
    await screen.findByPlaceholderText('Enter email');
    expect(screen.queryByText('Friend of the garden')).toBeNull();
    // With the account lost, the order is already there and the form alone remains. With the order
    // lost, the payment still has to be confirmed, hence the further step through the purchase
    // button.
    await fillIn(lost === SIGNUP ? 'Create Account' : 'Continue');
    if (lost === ORDER) await press('Subscribe and Sign Up');
    expect((await waitForAlert()).title).toBe('Check Your Email To Activate Your Account.');
    // One order in both cases, whichever answer was lost.
    expect(site.db.orders).toHaveLength(1);
  },
);

test('who comes to the form past the products chooses one after it', async () => {
  Object.assign(site.db.settings.iap, { register_show_products: 'before_registration' });
  await app.close();
  app = await openApp(site);
  // Goes to the form directly, past the product screen that this setting puts before it.
  await go('SignupScreen');
  // The form is a next step here, so its name stands in the bar alone.
  expect(await screen.findByRole('heading', { name: 'Account Details' })).toBeTruthy();
  // Hidden elements count as well, so a second title that is merely out of sight would fail.
  expect(screen.getAllByText('Account Details', { includeHiddenElements: true })).toHaveLength(1);
  await fillIn();
  await fireEvent.press(await screen.findByText('Friend of the garden'));
  await press('Continue');
  expect(await screen.findByRole('button', { name: 'Subscribe and Sign Up' })).toBeTruthy();
});
