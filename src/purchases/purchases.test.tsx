/*
 * Drives the whole app through its screens against a simulated site and a simulated phone store,
 * and checks what becomes of a payment. A typical test opens a screen, presses a button, answers
 * the store's sheet and then the app's own alert. The outcome is read from what was sent to the
 * site, what the site has booked, what the phone's store has charged, and the app's state. Several
 * tests close the app and start it again, because an unconfirmed payment has to survive that.
 * Failures and held answers must be set up before the step that they are to hit.
 */
import { act, screen, waitFor, within } from '@testing-library/react-native';
import { Text } from 'react-native';
import { setUpApp } from '@/app/testing';
import { openApp } from '@/app/testing/openApp';
import { go, press } from '@/app/testing/person';
import { logout } from '@/auth/session/logout';
import { viewAsRestoreRequest, viewAsSwitchRequest } from '@/auth/viewAs/actions';
import { getExternalCodeSetup } from '@/hooks';
import { getNavigationService, type RouteName } from '@/navigation';
import { purchaseClient, type StorePurchase } from '@/platform/purchases';
import * as socialLogin from '@/platform/socialLogin';
import { keep, recall } from '@/platform/standIns/kept';
import { playPhone, pressAlert, waitForAlert } from '@/platform/testing';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { buildConfig, settingsRequested } from '@/store/config';
import { appPageItem } from '../../site/data/menu';

const ORDER = 'POST tessarine-app/iap/v2/order';
const PRODUCTS = 'GET tessarine-app/iap/v1/products';

const app = setUpApp();
/**
 * `start` sets this anew. A test that restarts the app therefore calls it first, and the hook
 * below closes the app that was opened last.
 */
let close: () => Promise<void>;
// The app is closed before the mocks are restored, so what it does while closing still meets the
// mocks of its own test.
afterEach(async () => {
  await close();
  jest.restoreAllMocks();
});

/**
 * Assigns two things at once: `app.store` becomes the store of the app just opened, so helpers
 * that read it after a restart see the running app and not the closed one.
 */
const start = async () => ({ store: app.store, close } = await openApp(app.site));
const seeTabs = () => waitFor(() => screen.getAllByLabelText('Forums'));
/**
 * Waits for the tabs before it navigates, so it doesn't suit a locked app; `openLocked` is for
 * that.
 */
const open = async (name: RouteName, params?: object) => {
  await start();
  await app.logIn();
  await seeTabs();
  await go(name, params);
};
/**
 * The lock is put into the site's data before the start, so that the app finds it in the first
 * settings it gets.
 */
const openLocked = async () => {
  Object.assign(app.site.db.settings.iap, { lock_app: true, has_access: false });
  await start();
  await app.logIn();
  await screen.findByText('Patron of the garden');
};
/**
 * Presses a button of the alert that is open, and returns that alert so its title or message can
 * be checked. It serves the store's sheet ("Buy", "Cancel") as well as the app's own alerts
 * ("OK"), so a purchase usually takes two calls, in that order.
 */
const answer = async (button: string) => {
  const shown = await waitForAlert();
  await act(async () => pressAlert(button));
  return shown;
};
const pending = () => app.store.getState().inAppPurchases.purchasing.pendingPurchaseInfo;
/** The navigator follows new settings by a timer. */
const aTurnLater = () => new Promise<void>((done) => void setTimeout(done, 10));
/**
 * What the phone's store has charged, one entry for each payment, so the length shows whether
 * somebody was charged twice. `isFinished` is absent until the app tells the store that the
 * purchase was delivered.
 */
const charges = () => recall<{ isFinished?: boolean }[]>('purchases', []);

test('a locked app stays shut after a cancelled payment, and opens after a confirmed one', async () => {
  await openLocked();
  expect(screen.queryByText('Bees for the very curious')).toBeNull();
  await press(/Friend of the garden/);
  await press('Subscribe');
  await answer('Cancel');
  expect(app.site.sent(ORDER)).toEqual([]);

  await press('Subscribe');
  await answer('Buy');
  expect((await answer('OK')).message).toBe('You have successfully bought Friend of the garden');
  await seeTabs();
  expect(charges()).toMatchObject([{ isFinished: true }]);
});

test('the lock lets a member log out although the site keeps silent, of the provider too', async () => {
  const signOut = jest.spyOn(socialLogin, 'signOutOf');
  await openLocked();
  const { auth, user } = app.store.getState();
  const response = { data: { access_token: auth.token, refresh_token: auth.refreshToken, ...auth.user } };
  // Replays the present session as one that came from Google, with the same tokens and member, so
  // that the logout has a provider to sign out of.
  const isGoogles = makeAction(ActionTypes.SOCIALLOGIN_SUCCESS, { response, user: user.userObject, service: 'google' });
  await act(async () => void app.store.dispatch(isGoogles));
  // This answer is never released, so the login form can appear only if the app doesn't wait for
  // the site.
  app.site.hold(({ path }) => path.includes('logout'));
  await press('Logout');
  expect(await screen.findByPlaceholderText('Username or email')).toBeTruthy();
  expect(signOut.mock.calls).toMatchObject([['google', {}]]);
});

test('a payment that the site did not confirm is confirmed at the next start, and charged once', async () => {
  await open('ProductSingleScreen', { productId: '3' });
  // The last argument is the number of requests that fail: the first order is dropped, and the one
  // at the next start goes through.
  app.site.fail(ORDER, 'dropped connection', 1);
  await press('Purchase');
  await answer('Buy');
  expect((await answer('OK')).title).toBe('Purchase Not Confirmed');
  expect(app.site.db.progress[1]?.[3004]).toBeUndefined();

  await close();
  await start();
  expect((await answer('OK')).title).toBe('Thank You!');
  await waitFor(() => expect(pending()).toBeUndefined());
  // Failed requests count too: one dropped order and one at the restart make 2. The single charge
  // below shows that the second order used the first payment.
  expect(app.site.sent(ORDER)).toHaveLength(2);
  expect(app.site.db.orders).toMatchObject([{ tqapp_product_id: 3 }]);
  expect(charges()).toMatchObject([{ isFinished: true }]);
});

test('a payment that the site did not confirm waits for whoever paid while others use the phone', async () => {
  const listen = jest.spyOn(purchaseClient, 'onPurchase');
  await open('ProductSingleScreen', { productId: '3' });
  app.site.fail(ORDER, 'dropped connection', 1);
  await press('Purchase');
  await answer('Buy');
  expect((await answer('OK')).message).toMatch(/press "Purchase"/);
  // Changes the account in the running app and then restarts it, because the sync under test
  // belongs to the start. `app.types` is emptied in between, so the `IAP_SYNCED` that is waited
  // for must come from the new start.
  const startAs = async (account: (typeof app.site.logins)['member']) => {
    await act(async () => app.store.dispatch(logout()).request);
    await app.logIn(account);
    await seeTabs();
    await close();
    app.types = [];
    await start();
    await waitFor(() => expect(app.types).toContain(ActionTypes.IAP_SYNCED));
  };

  await startAs(app.site.logins.administrator);
  await go('ProductSingleScreen', { productId: '3' });
  await press('Purchase');
  expect((await answer('OK')).message).toMatch(/^Another member has paid/);
  // The store tells again of what was never delivered.
  await act(async () => listen.mock.calls.at(-1)![0](charges()[0] as StorePurchase));
  // Gives the retold purchase time to reach the site, so that an order sent by mistake would show
  // in the count below.
  await act(aTurnLater);
  await go('ProductsScreen', { item: { data: { iap_products: [3] } } });
  await press('Restore Purchases');
  expect((await answer('OK')).title).toBe('Nothing to Restore');
  // The one order is the dropped attempt of the member who paid. The administrator's start,
  // purchase and restore have added none, and the charge is still unfinished, which keeps it open
  // for its payer.
  expect([app.site.sent(ORDER).length, charges()]).toEqual([1, [expect.not.objectContaining({ isFinished: true })]]);

  await startAs(app.site.logins.member);
  expect(app.site.db.orders).toMatchObject([{ member: 1, tqapp_product_id: 3 }]);
  expect(charges()).toMatchObject([{ isFinished: true }]);
});

test('a payment that was confirmed by restoring it is not confirmed again at the next start', async () => {
  await open('ProductSingleScreen', { productId: '3' });
  app.site.fail(ORDER, 'dropped connection', 1);
  await press('Purchase');
  await answer('Buy');
  await answer('OK');
  await go('ProductsScreen', { item: { data: { iap_products: [3] } } });
  await press('Restore Purchases');
  expect((await answer('OK')).title).toBe('Your purchases have been restored');

  await close();
  await start();
  await waitFor(() => expect(pending()).toBeUndefined());
  // One order was dropped and one was sent by the restore; a third would mean that the restart had
  // confirmed the same payment again.
  expect(app.site.sent(ORDER)).toHaveLength(2);
});

test('an answer without an order confirms nothing, and picking another product does not make it charge twice', async () => {
  await openLocked();
  // This answer has a message but no `order_id`, which `createOrder` turns into a failure.
  app.site.fail(ORDER, { body: { message: 'Try later' } }, 1);
  await press(/Friend of the garden/);
  await press('Subscribe');
  await answer('Buy');
  expect((await answer('OK')).title).toBe('Purchase Not Confirmed');
  expect(charges()[0]?.isFinished).toBeUndefined();

  await press('Back');
  // Another product is picked and cancelled in between, to see that this doesn't wipe out the
  // memory of the unconfirmed payment.
  await press(/Patron of the garden/);
  await press('Subscribe');
  await answer('Cancel');
  await press('Back');
  await press(/Friend of the garden/);
  await press('Subscribe');
  // No "Buy" is answered before this alert. The thanks come without the store's sheet, so the
  // earlier payment was confirmed and no second one was made.
  expect((await answer('OK')).title).toBe('Thank You!');
  await seeTabs();
  expect(charges()).toMatchObject([{ isFinished: true }]);
});

test.each([
  ['a consumable, which iOS never lists', 'consumable', async () => []],
  ['what a store that fails may still hold', 'non_consumable', () => Promise.reject(new Error('Not now'))],
])('%s is confirmed, not bought anew', async (_what, type, getAvailablePurchases) => {
  // Both platforms' entries are changed, so that the test means the same whichever one it runs as.
  for (const entry of [app.site.db.products[2]!.ios, app.site.db.products[2]!.android]) entry.store_product_type = type;
  await open('ProductSingleScreen', { productId: '3' });
  app.site.fail(ORDER, 'dropped connection', 1);
  await press('Purchase');
  await answer('Buy');
  await answer('OK');
  // Set only after the first purchase, so that the second press alone meets it. The store now
  // gives no hint of the payment, by an empty list or by a rejection, and the app has to go by its
  // own record.
  jest.spyOn(purchaseClient, 'getAvailablePurchases').mockImplementation(getAvailablePurchases);
  await press('Purchase');
  expect((await answer('OK')).title).toBe('Thank You!');
  expect(charges()).toHaveLength(1);
});

test('that products aren’t sold on this phone is said where there is no other way on, in a locked app', async () => {
  app.site.db.settings.features.in_app_purchases = { is_enabled_ios: false, is_enabled_android: false };
  const reason = 'Purchases are turned off on this device.';
  await open('ProductsScreen', { item: { label: 'Membership', data: { iap_products: [2] } } });
  await screen.findByText('Membership');
  // Checked only after the title has been found, since a search for something absent would also
  // succeed before the screen is drawn.
  expect(screen.queryByText(reason)).toBeNull();

  await close();
  Object.assign(app.site.db.settings.iap, { lock_app: true, has_access: false });
  await start();
  expect(await screen.findByText(reason)).toBeTruthy();
});

test('a locked app opens after a payment also when the site fails to say so at once', async () => {
  await openLocked();
  await press(/Friend of the garden/);
  await press('Subscribe');
  // Set after the product's page is open and good for one request, so it hits the first settings
  // that are asked for after the payment. The tabs can appear only if the app gets over that
  // failure.
  app.site.fail(({ path }) => path.includes('/core/v1/settings'), { status: 502 }, 1);
  await answer('Buy');
  await answer('OK');
  expect(await seeTabs()).not.toHaveLength(0);
});

test.each([
  ['the product is still open', true],
  ['nothing is sold on this phone', false],
])('a locked app opens when somebody comes back who has paid on the website, also where %s', async (_case, isSold) => {
  if (isSold) {
    await openLocked();
    await press(/Friend of the garden/);
    await screen.findByText('Subscribe');
  } else {
    app.site.db.settings.features.in_app_purchases = { is_enabled_ios: false, is_enabled_android: false };
    Object.assign(app.site.db.settings.iap, { lock_app: true, has_access: false });
    await start();
    await app.logIn();
    await screen.findByText('Purchases are turned off on this device.');
  }
  await act(async () => playPhone.setAppState('background'));
  // The site grants access while the app is in the background, so the return to the foreground is
  // the only cue for the app to ask.
  Object.assign(app.site.db.settings.iap, { has_access: true });
  const before = app.site.sent(PRODUCTS).length;
  await act(async () => playPhone.setAppState('active'));
  expect(await seeTabs()).not.toHaveLength(0);
  // With a product open, the return must ask for products again; where nothing is sold, the count
  // must stay as it was.
  expect(app.site.sent(PRODUCTS).length > before).toBe(isSold);
});

test('the store’s own sheet over a locked app doesn’t count as leaving it', async () => {
  await openLocked();
  await press(/Friend of the garden/);
  await press('Subscribe');
  await waitForAlert();
  const before = app.types.length;
  await act(async () => playPhone.setAppState('background'));
  await act(async () => playPhone.setAppState('active'));
  // Such an answer could come after that of the purchase, and lead the buyer away.
  expect(app.types.slice(before)).not.toContain(ActionTypes.SETTINGS_REQUEST);
  await answer('Cancel');
});

test('a link that was followed before the purchase is open after it', async () => {
  await openLocked();
  // Followed while the app is locked, so the link has to wait until the purchase opens the way to
  // its screen.
  await act(async () => playPhone.openLink(`${app.site.url}/members/mara/messages/view/2/`));
  await press(/Friend of the garden/);
  await press('Subscribe');
  await answer('Buy');
  await answer('OK');
  await screen.findByText('That one is a feature.');
  // The message was already on screen. This second look, after the navigator's timer, shows that
  // the new settings don't lead away from it again.
  await act(aTurnLater);
  expect(getNavigationService().getCurrentRoute()?.name).toBe('MessagesCreatePostScreen');
});

test('settings that come long after a purchase take nobody away from what they do', async () => {
  await open('AppLockScreen', { allowNavigation: true });
  await press(/Friend of the garden/);
  // Without a count, each request for settings fails until `mend` is called.
  const mend = app.site.fail(({ path }) => path.includes('/core/v1/settings'), { status: 500 });
  await press('Subscribe');
  await answer('Buy');
  await answer('OK');
  // The settings that belong to the purchase must have failed before the mending. Otherwise they
  // could still succeed, and the later request would no longer be the first good answer since the
  // payment.
  await waitFor(() => expect(app.types).toContain(ActionTypes.SETTINGS_LOADING_ERROR));
  mend();
  await go('SettingsScreen');
  const before = app.types.length;
  await act(async () => void app.store.dispatch(settingsRequested()));
  await waitFor(() => expect(app.types.slice(before)).toContain(ActionTypes.SETTINGS_LOADING_SUCCESS));
  await act(aTurnLater);
  expect(getNavigationService().getCurrentRoute()?.name).toBe('SettingsScreen');
});

/**
 * Puts a paid but unfinished purchase on the phone without the app taking part. It is called
 * between `close` and `start`, so that the start finds it. A receipt and a token are both given,
 * because iOS proves a payment with the one and Android with the other.
 */
const owned = (productId: string) => {
  const proof = { transactionReceipt: 'paid', purchaseToken: 'paid' };
  keep('purchases', [{ productId, transactionId: 'old', transactionDate: 1, ...proof }]);
};

test('a membership that the site first hears of at a start opens the app in that start', async () => {
  await openLocked();
  await close();
  owned('orvane.friend.month');
  await start();
  await seeTabs();
  // The start has to confirm the payment and then open the lock by itself, with a single order and
  // no press of a button.
  expect(app.site.sent(ORDER)).toHaveLength(1);
});

test('what an administrator’s phone has paid for is never booked to the member whom they view as', async () => {
  await start();
  await app.logIn(app.site.logins.administrator);
  await seeTabs();
  await act(async () => app.store.dispatch(viewAsSwitchRequest({ id: 3, name: 'Amina' })));
  // Waits until the switch is complete, so that the restart begins while member 3 is being viewed.
  await waitFor(() => expect(app.store.getState().user).toMatchObject({ isViewingAsUserId: 3, viewAsLoading: false }));
  await close();
  owned('orvane.friend.month');
  await start();
  await seeTabs();
  const refused = /switch back to your own account/;
  await go('ProductSingleScreen', { productId: 2 });
  await press('Subscribe');
  expect((await answer('OK')).message).toMatch(refused);
  await go('ProductsScreen', { item: { data: { iap_products: [2] } } });
  await press('Restore Purchases');
  expect((await answer('OK')).message).toMatch(refused);
  // Covers the three ways to an order: the start, the purchase and the restore. None may send one
  // during the viewing, as it would be booked to member 3.
  expect(app.site.sent(ORDER)).toEqual([]);

  await act(async () => app.store.dispatch(viewAsRestoreRequest()));
  // Back in their own account, the administrator gets the purchase without asking for it; the
  // order belongs to member 2, not 3.
  await waitFor(() => expect(app.site.db.orders.map(({ member }) => member)).toEqual([2]));
});

test.each([
  ['the same menu', () => {}],
  ['a larger menu', () => void app.site.db.menu.tabbar.pop()],
])('a purchase that began on a closed article leads back to it, also with %s for members', async (_menu, change) => {
  const post = app.site.db.posts[0]!;
  post.isRestricted = true;
  await open('BlogSingleScreen', { id: post.id, blog: { id: post.id } });
  await screen.findByText('For the committee');
  await go('AppLockScreen', { productLocation: { screenType: 'AccessWrapper' } });
  await press(/Friend of the garden/);
  await press('Subscribe');
  // The article opens and the menu changes on the site only after "Subscribe" was pressed, so the
  // app can learn of both only through what follows the payment.
  post.isRestricted = false;
  change();
  await answer('Buy');
  await answer('OK');
  await waitFor(() => expect(getNavigationService().getCurrentRoute()?.name).toBe('BlogSingleScreen'));
  await waitFor(() => expect(screen.queryByText('For the committee')).toBeNull());
  // A late change of the menu could still reset the navigator, so the route is checked once more
  // after its timer.
  await act(aTurnLater);
  expect(getNavigationService().getCurrentRoute()?.name).toBe('BlogSingleScreen');
});

test('a tab that was closed is the one that opens, also where the menu for members has another one before it', async () => {
  const { menu } = app.site.db;
  // "The shed" is the third tab, at index 2, which is the number in the route opened next.
  menu.tabbar = [...menu.tabbar.slice(0, 2), appPageItem(143, 953, 'The shed', 'lock')];
  await open('BlockScreenTabRoute2' as RouteName);
  const { params } = getNavigationService().getCurrentRoute() as { params?: { item?: object } };
  expect(params?.item).toMatchObject({ label: 'The shed' });
  await go('AppLockScreen', { productLocation: { screenType: 'AccessWrapper', initialItem: params?.item } });
  await press(/Friend of the garden/);
  await press('Subscribe');
  // "Today" takes index 2 and moves "The shed" to index 3. A return by position would open the
  // wrong tab, so the last check goes by the label.
  menu.tabbar.splice(2, 0, appPageItem(141, 951, 'Today', 'home'));
  await answer('Buy');
  await answer('OK');
  // Two tabs were kept, "The shed" was added and "Today" put before it, which makes 4. Until this
  // menu has arrived, the check of the route would prove nothing.
  await waitFor(() => expect(app.store.getState().menuSettings.menu.tabbar).toHaveLength(4));
  await act(aTurnLater);
  expect(getNavigationService().getCurrentRoute()).toMatchObject({ params: { item: { label: 'The shed' } } });
});

test('whoever has bought a course is still there, also where that brings another menu', async () => {
  await open('CoursesSingleScreen', { id: 3004 });
  await press('Buy Now');
  await press('Purchase');
  // Read before the `pop`, which shortens the same list. A length of one less in the app's state
  // then shows that the new menu has arrived.
  const { length } = app.site.db.menu.tabbar;
  app.site.db.menu.tabbar.pop();
  await answer('Buy');
  await answer('OK');
  await waitFor(() => expect(app.store.getState().menuSettings.menu.tabbar).toHaveLength(length - 1));
  await act(aTurnLater);
  expect(getNavigationService().getCurrentRoute()).toMatchObject({ name: 'CoursesSingleScreen', params: { id: 3004 } });
  expect(await screen.findByRole('button', { name: 'Start Course' })).toBeTruthy();
});

test('the cards of the courses that a membership opens lose their lock', async () => {
  await open('CoursesScreen');
  const { title } = app.site.db.courses.find(({ entry }) => entry === 'paid')!;
  // Looks the card up anew on each call, as an element found before the purchase may no longer be
  // the one on screen.
  const lock = async () =>
    within(await screen.findByRole('link', { name: new RegExp(title) })).queryByTestId('locked-course');
  expect(await lock()).toBeTruthy();
  await go('ProductSingleScreen', { productId: 2 });
  await press('Subscribe');
  await answer('Buy');
  await answer('OK');
  // Goes back to the list that was open all along, so it has to take up the change without being
  // opened anew.
  await act(async () => getNavigationService().getNavigator()?.goBack());
  await waitFor(async () => expect(await lock()).toBeNull());
});

test('the store is told of what the site has delivered, also where that answer was lost', async () => {
  await start();
  await app.logIn();
  await seeTabs();
  await close();
  const bought = { productId: 'orvane.patron.year', transactionId: 'old', transactionDate: 1 };
  keep('purchases', [{ ...bought, transactionReceipt: 'paid', purchaseToken: 'paid' }]);
  // The site's record of the same purchase: completed, for the same member and store product, and
  // dated 2 where the charge is dated 1.
  app.site.db.orders.push({
    id: 1,
    order_id: 1,
    member: 1,
    order_status: 'completed',
    tqapp_product_id: 2,
    device_platform: 'ios',
    store_product_id: bought.productId,
    transaction_date_ms: 2,
    created: '',
  });
  await start();
  await waitFor(() => expect(charges()).toMatchObject([{ isFinished: true }]));
  // The site already has the order, so the app only has to finish the purchase with the store and
  // not send it again.
  expect(app.site.sent(ORDER)).toEqual([]);
});

test('what the site had booked, though its answer was lost, keeps no other member from buying', async () => {
  await open('ProductSingleScreen', { productId: '3' });
  // Unlike a dropped connection, here the site books the order and only its answer goes missing.
  // That is why one request is enough in the end, although the app first takes the purchase for
  // unconfirmed.
  app.site.fail(ORDER, 'lost answer', 1);
  await press('Purchase');
  await answer('Buy');
  await answer('OK');
  const logInAs = async (account: (typeof app.site.logins)['member']) => {
    await act(async () => app.store.dispatch(logout()).request);
    await app.logIn(account);
    await seeTabs();
  };
  await logInAs(app.site.logins.member);
  await close();
  await start();
  await waitFor(() => expect(charges()).toMatchObject([{ isFinished: true }]));
  expect(app.site.sent(ORDER)).toHaveLength(1);

  await logInAs(app.site.logins.administrator);
  // This is the code that `isOfOtherAccount` looks for. The first press ends in the site's own
  // words; the second must get as far as the store's sheet, where "Buy" can be answered.
  app.site.fail(ORDER, { status: 400, code: 'iap_already_in_used', message: 'Linked to another account.' }, 1);
  await go('ProductSingleScreen', { productId: '3' });
  await press('Purchase');
  expect((await answer('OK')).message).toBe('Linked to another account.');
  await press('Purchase');
  await answer('Buy');
  expect((await answer('OK')).title).toBe('Thank You!');
});

test('a purchase that the site refuses doesn’t keep the others from being restored', async () => {
  await open('ProductsScreen', { item: { label: 'Membership', data: { iap_products: [2] } } });
  await screen.findByText('Patron of the garden');
  const owned = ['orvane.patron.year', 'orvane.friend.month'].map((productId, at) => {
    // Each purchase gets a proof of its own, "paid 0" and "paid 1", by which the hold below tells
    // their orders apart.
    const proof = `paid ${at}`;
    return { productId, transactionId: proof, transactionDate: 1, transactionReceipt: proof, purchaseToken: proof };
  });
  keep('purchases', owned);
  // Holds the order of the second purchase, so that the one refusal set up next falls on the
  // first. `Object(body)` lets the test look at requests that have no body.
  const other = app.site.hold(
    ({ body, path }) => path.endsWith('/order') && Object(body).iap_receipt_token === 'paid 1',
  );
  app.site.fail(ORDER, { status: 400, message: 'Refused' }, 1);
  await press('Restore Purchases');
  // The second order has to arrive although the first is refused. Only then is it let through, and
  // its charge is finished while the restore as a whole still reports a problem.
  await other.arrived;
  await act(other.release);
  expect((await answer('OK')).message).toMatch(/problem restoring/);
  expect(charges()).toMatchObject([{ productId: owned[0]!.productId }, { isFinished: true }]);
});

test('a purchase that nobody waits for is not booked as the product that was picked last', async () => {
  const listen = jest.spyOn(purchaseClient, 'onPurchase');
  await open('ProductSingleScreen', { productId: 3 });
  await press('Purchase');
  await answer('Cancel');
  const renewal = { productId: 'orvane.friend.month', transactionId: 'renewal', transactionDate: 1 };
  // Calls the listener that the app registered last, as the store would for a renewal. The
  // purchase of product 3 was cancelled, so nobody waits for this one and it must not be sent as
  // an order for product 3.
  await act(async () => listen.mock.calls.at(-1)![0](renewal));
  expect(app.store.getState().inAppPurchases.purchasing.isPurchasing).toBe(false);
  expect(app.site.sent(ORDER)).toEqual([]);
});

test('an order that is refused after the logout leaves no purchase behind that renewals would be compared with', async () => {
  const listen = jest.spyOn(purchaseClient, 'onPurchase');
  await open('ProductSingleScreen', { productId: 3 });
  app.site.fail(ORDER, { status: 400, code: 'iap_already_in_used', message: 'Linked to another account.' }, 1);
  // The order is held so that the logout comes between the request and its refusal.
  const held = app.site.hold(ORDER, 1);
  await press('Purchase');
  await answer('Buy');
  await held.arrived;
  await act(async () => app.store.dispatch(logout()).request);
  await act(held.release);
  // The refusal must have been dealt with before the renewal is told, or the test would look at
  // the state too early.
  await waitFor(() => expect(app.types).toContain(ActionTypes.PURCHASE_FAILED));
  const renewal = { productId: 'orvane.friend.month', transactionId: 'renewal', transactionDate: 1 };
  await act(async () => listen.mock.calls.at(-1)![0](renewal));
  // A purchase left over from the logged-out member would show here.
  expect(pending()).toBeUndefined();
});

test('the menu’s products are listed and restored, and the restore says how it ended', async () => {
  await open('ProductsScreen', { item: { label: 'Membership', data: { iap_products: [2] } } });
  await screen.findByText('Patron of the garden');
  // The item lists product 2 alone, so the other product must not be drawn.
  expect(screen.queryByText('Friend of the garden')).toBeNull();
  await press('Restore Purchases');
  expect((await answer('OK')).title).toBe('Nothing to Restore');

  const proof = { transactionReceipt: 'paid', purchaseToken: 'paid' };
  keep('purchases', [{ productId: 'orvane.patron.year', transactionId: 'old', transactionDate: 1, ...proof }]);
  // One failed order gives the second of three endings: nothing to restore, a problem, and
  // success. The same charge is still on the phone for the next press, which confirms it.
  app.site.fail(ORDER, 'dropped connection', 1);
  await press('Restore Purchases');
  expect((await answer('OK')).message).toMatch(/problem restoring/);
  await press('Restore Purchases');
  expect((await answer('OK')).title).toBe('Your purchases have been restored');
  await screen.findByText('Subscribed');
  expect(charges()).toMatchObject([{ isFinished: true }]);
});

test('without network the shop says so, and it opens when the network is back', async () => {
  await start();
  await app.logIn();
  await seeTabs();
  const mend = app.site.fail(PRODUCTS, 'dropped connection');
  await act(async () => playPhone.setOffline());
  await go('ProductsScreen', { item: { data: { iap_products: [2] } } });
  expect(await screen.findByText('No Internet Connection')).toBeTruthy();
  // The site is mended before the phone goes online, because the return of the network is the only
  // cue for loading again, and that request must succeed.
  mend();
  await act(async () => playPhone.setOnline());
  expect(await screen.findByText('Patron of the garden')).toBeTruthy();
});

test('a product that did not load is asked for again, and its purchase leads back to the tab it began on', async () => {
  app.site.fail(PRODUCTS, 'dropped connection', 1);
  const initialItem = app.site.db.menu.tabbar[1];
  // The product's page is given the second tab as the place where the purchase began; the failed
  // load and the retry must not lose it.
  await open('ProductSingleScreen', { productId: 1, productLocation: { screenType: 'AccessWrapper', initialItem } });
  await screen.findByText('Product Not Available');
  await press('Retry');
  await press('Subscribe');
  await answer('Buy');
  await answer('OK');
  await waitFor(() => expect(app.store.getState().menuSettings.initialItem).toEqual(initialItem));
});

test('what the store has not released is hidden, and custom code may replace the list', async () => {
  // Neither word is the one that `onSale` holds for its platform, so product 1 is filtered out and
  // one of the two asked for remains.
  Object.assign(app.site.db.products[0]!.ios, { status: 'waiting' });
  Object.assign(app.site.db.products[0]!.android, { status: 'inactive' });
  getExternalCodeSetup().inappProductsHooksApi.setProductsListComponent(({ products }) => (
    <Text>{products.length} on offer</Text>
  ));
  await open('ProductsScreen', { item: { data: { iap_products: [1, 2] } } });
  expect(await screen.findByText('1 on offer')).toBeTruthy();
});

test('a subscription that ends by itself says so', async () => {
  for (const entry of [app.site.db.products[0]!.ios, app.site.db.products[0]!.android])
    entry.store_product_type = 'non_renewable';
  await open('ProductSingleScreen', { productId: 1 });
  expect(await screen.findByText(/^This subscription doesn't renew/)).toBeTruthy();
  // `isSubscription` counts `non_renewable` too, so the button keeps the label of a subscription.
  expect(screen.getByText('Subscribe')).toBeTruthy();
});

describe('a course whose product the phone’s store doesn’t list', () => {
  // The store returns no listing, so each pair gets a placeholder, and the type given here decides
  // which: `free`, or `empty` for any other type. The mock must stand before the course opens, as
  // its products are asked for then.
  const openCourse = async (type: string) => {
    const [product] = app.site.db.products.filter(({ courses }) => courses.includes(3004));
    Object.assign(product!.ios, { store_product_type: type });
    Object.assign(product!.android, { store_product_type: type });
    jest.spyOn(purchaseClient, 'getProducts').mockResolvedValue([]);
    await open('CoursesSingleScreen', { id: 3004 });
  };

  test('is taken for nothing if it is free', async () => {
    await openCourse('free');
    await press('Buy Now');
    expect(await screen.findByText('Free')).toBeTruthy();
    await press('Confirm');
    expect((await answer('OK')).title).toBe('Thank You!');
    expect(await screen.findByRole('button', { name: 'Start Course' })).toBeTruthy();
    // What is free goes to the site without the store's sheet, so nothing may be charged.
    expect(charges()).toEqual([]);
  });

  test('is taken as a test by those who test', async () => {
    // This puts the app in test mode, and `restoreAllMocks` sets the property back after the test.
    jest.replaceProperty(buildConfig, 'app_type', 'dev');
    await openCourse('non_consumable');
    await press('Buy Now');
    const before = app.types.length;
    await press('Test Purchase');
    expect((await answer('OK')).title).toBe('Thank You!');
    // Else the course would be returned to in the next test.
    await waitFor(() => expect(app.types.slice(before)).toContain(ActionTypes.SETTINGS_LOADING_SUCCESS));
    expect(app.site.sent(ORDER)).toMatchObject([{ body: { test_mode: 1 } }]);
  });

  test('is bought by another one that the store does list', async () => {
    const [product] = app.site.db.products.filter(({ courses }) => courses.includes(3004));
    const entry = { status: 'approved', store_product_id: 'orvane.gone', store_product_type: 'non_consumable' };
    const gone = { ...product!, id: 9, product_id: 9, ios: entry, android: { ...entry, status: 'active' } };
    // Put first in the list, so that simply taking the first product of the course would pick the
    // one that the store doesn't have.
    app.site.db.products.unshift(gone);
    // Bound before the spy is set, since a call through `purchaseClient` inside the mock would
    // reach the mock itself again.
    const getProducts = purchaseClient.getProducts.bind(purchaseClient);
    jest
      .spyOn(purchaseClient, 'getProducts')
      .mockImplementation(async (ids, kind) =>
        (await getProducts(ids, kind)).filter((one) => one.productId !== 'orvane.gone'),
      );
    await open('CoursesSingleScreen', { id: 3004 });
    await press('Buy Now');
    expect(await screen.findByText('Purchase')).toBeTruthy();
  });

  test('costs something though the site lost its id in the store', async () => {
    const [product] = app.site.db.products.filter(({ courses }) => courses.includes(3004));
    for (const entry of [product!.ios, product!.android]) entry.store_product_id = '';
    await open('CoursesSingleScreen', { id: 3004 });
    // The type isn't `free`, so the lost id leads to an `empty` placeholder, which is not on offer
    // outside test mode, and the course isn't given away.
    expect(await screen.findByRole('button', { name: 'Closed' })).toBeTruthy();
  });

  test('stays closed for all others', async () => {
    await openCourse('non_consumable');
    expect(await screen.findByRole('button', { name: 'Closed' })).toBeTruthy();
    // The product's own page is tried as well, since it can be reached without the course's
    // button.
    await go('ProductSingleScreen', { productId: 3 });
    expect(await screen.findByText('Product Not Available')).toBeTruthy();
  });
});
