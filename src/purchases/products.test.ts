/*
 * Runs the loading epic alone against a hand-made store client, to show that loading a list opens
 * a store connection which `endConnection` then closes, though nothing was bought.
 */
import { lastValueFrom, of } from 'rxjs';
import type { PurchaseClient } from '@/platform/purchases';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import type { IoOptions, RootState } from '@/store/state';
import { endConnection } from './connection';
import { loadProductsForScreen } from './products';

test('a store that was only looked at is let go with the app', async () => {
  const inApp = {
    connect: jest.fn(async () => true),
    getProducts: jest.fn(async () => []),
    endConnection: jest.fn(async () => undefined),
  };
  // Without `signupData`, `goOn` returns nothing, so `io` needs no navigation service.
  const state = {
    config: { app_type: 'dev' },
    settings: { settings: {} },
    signup: {},
    user: {},
  } as unknown as RootState;
  const io = {
    inApp: inApp as Partial<PurchaseClient>,
    getApi: () => ({ getProductsByIds: async () => [] }),
  } as unknown as IoOptions;
  const request = makeAction(ActionTypes.IN_APP_PURCHASES_SCREEN_PRODUCT_LOADING_REQUEST, { uniqueScreenId: 'shop' });

  // The loading action comes out first, so the last one tells how the load ended.
  const last = await lastValueFrom(
    loadProductsForScreen(of(request), { getState: () => state, dispatch: jest.fn() }, io),
  );
  expect(last).toMatchObject({ type: ActionTypes.IN_APP_PURCHASES_SCREEN_PRODUCT_LOADED });
  endConnection(inApp as unknown as PurchaseClient);
  expect(inApp.endConnection).toHaveBeenCalledTimes(1);
});
