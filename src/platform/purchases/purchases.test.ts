/*
 * Runs the phones' store client against a faked expo-iap, to check which purchases get through,
 * with what proof, and how a subscription is requested. The tests play the store: they call the
 * listener that the client registered, or set what the library answers, and compare what the
 * client makes of it. Where the systems differ, the expected value follows isIos.
 */
import * as Iap from 'expo-iap';
import { isIos } from '../os';
import type * as Phone from './index';

jest.mock('expo-iap', () => ({
  fetchProducts: jest.fn(),
  requestPurchase: jest.fn(async () => {
    // The client swallows this rejection, so a request still resolves in the tests below.
    throw new Error('The person closed the sheet');
  }),
  getReceiptDataIOS: jest.fn(async () => 'receipt'),
  requestReceiptRefreshIOS: jest.fn(async () => 'new receipt'),
  getAvailablePurchases: jest.fn(),
  purchaseUpdatedListener: jest.fn(() => ({ remove: jest.fn() })),
}));

// The phones' own file: elsewhere in tests a stand-in takes its place.
const { purchaseClient } = jest.requireActual<typeof Phone>('./index');

const bought = { id: 't1', productId: 'course', transactionDate: 5, purchaseToken: 'token' };

it('delivers a purchase with its proof, and only once it is paid', async () => {
  const listener = jest.fn();
  purchaseClient.onPurchase(listener);
  const tell = jest.mocked(Iap.purchaseUpdatedListener).mock.calls[0]![0];
  tell({ ...bought, purchaseState: 'pending' } as Iap.Purchase);
  tell({ ...bought, purchaseState: 'purchased' } as Iap.Purchase);
  // The client reads the receipt before it calls the listener, so nothing has been heard until the
  // waiting promises have run.
  await new Promise(setImmediate);
  const transactionReceipt = isIos ? 'receipt' : undefined;
  expect(listener.mock.calls).toEqual([
    [{ productId: 'course', transactionId: 't1', transactionDate: 5, purchaseToken: 'token', transactionReceipt }],
  ]);
});

it('proves a first purchase, for which iOS has no receipt yet', async () => {
  // An empty text is not nullish, but it is falsy, so getProof goes on to the refresh and gets
  // "new receipt".
  jest.mocked(Iap.getReceiptDataIOS).mockResolvedValueOnce('');
  const purchase = { productId: 'course', transactionId: 't1', transactionDate: 5, purchaseToken: 'token' };
  expect(await purchaseClient.getProof(purchase)).toBe(isIos ? 'new receipt' : 'token');
});

it('doesn’t count what waits for its payment as owned', async () => {
  const waiting = { ...bought, id: 't2', purchaseState: 'pending' };
  jest
    .mocked(Iap.getAvailablePurchases)
    .mockResolvedValue([waiting, { ...bought, purchaseState: 'purchased' }] as never);
  expect(await purchaseClient.getAvailablePurchases()).toMatchObject([{ transactionId: 't1' }]);
});

it('buys a subscription by the offer that came with it', async () => {
  const subscription = {
    id: 'club',
    type: 'subs',
    platform: 'android',
    subscriptionOffers: [{ offerTokenAndroid: 'o' }],
  };
  jest.mocked(Iap.fetchProducts).mockResolvedValue([subscription] as never);
  // This has to come first: it stores the offer "o" under "club", where requestPurchase looks it
  // up. Without it subscriptionOffers would be undefined.
  await purchaseClient.getProducts(['club'], 'subscription');
  await purchaseClient.requestPurchase('club', 'subscription');
  const google = { skus: ['club'], subscriptionOffers: [{ sku: 'club', offerToken: 'o' }] };
  expect(Iap.requestPurchase).toHaveBeenCalledWith({ type: 'subs', request: { apple: { sku: 'club' }, google } });
});

if (isIos)
  it('finds subscriptions that end by themselves, which Apple doesn’t count as such', async () => {
    // A query for "subs" finds nothing here, so the test fails if the client asks iOS for that
    // type.
    const isFound = (type: unknown) => type === 'in-app' || type === 'all';
    jest
      .mocked(Iap.fetchProducts)
      .mockImplementation(async ({ type }) => (isFound(type) ? [{ id: 'season', platform: 'ios' }] : []) as never);
    expect(await purchaseClient.getProducts(['season'], 'subscription')).toMatchObject([{ productId: 'season' }]);
  });
