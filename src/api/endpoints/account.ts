/*
 * Describes the requests for a user's account, e-mail invites and purchases. Nothing is sent here:
 * a method puts its input into a path and data and returns a call, whose last argument says how
 * the reply is checked and read. The client sends that call and gives the caller a cancelable
 * promise.
 */
import type { Id } from '@/lib/id';
import { os } from '@/platform/os';
import { del, get, post } from '../call';
import { list, object, objects } from '../replies';
import type { Fields, Query } from '../types';

const settings = 'wp-json/tessarine-app/v1/account-settings';
const invites = 'wp-json/tessarine/v1/invites';
const purchases = 'wp-json/tessarine-app/iap';

export const accountEndpoints = {
  getAccountSettingsTabs: () => get(settings, {}, objects('AccountSettingsTab')),
  getAccountSettings: (tab: string) => get(`${settings}/${tab}`, {}, objects('AccountSettingsField')),
  updateAccountSettings: (tab: string, body: Fields) =>
    post(`${settings}/${tab}`, body, object('SavedAccountSettings')),
  /** A site without the community platform has no members, only users. */
  deleteAccount: (isPlatformDisabled: boolean, userId: Id, username?: string, email?: string) =>
    isPlatformDisabled
      ? post('wp-json/tessarine-app/core/v1/delete-account', { username, user_email: email }, object())
      : del(`wp-json/tessarine/v1/members/${userId}`, {}, object()),
  sendAppFeedback: (form: FormData) => post('wp-json/tessarine-app/core/v1/feedback', form, object()),

  getEmailInvites: () => get(invites, {}, list('EmailInvite')),
  getEmailInvitesProfileTypes: () => get(`${invites}/profile-type`, {}, objects('InviteProfileType')),
  sendEmailInvite: (body: Fields) => post(invites, body, object('SentInvites')),
  // A refusal sent with the status 200 still fails: the client throws a refusal body whose
  // `data.status` is 400 or more.
  revokeEmailInvite: (inviteId: Id) => del(`${invites}/${inviteId}`, {}, object()),
};

export const purchaseEndpoints = {
  getProducts: () => get(`${purchases}/v1/products`, {}, objects('SiteProduct')),
  // The same route as `getProducts`, narrowed down by whatever the caller passes.
  getProductsByIds: (params?: Query) => get(`${purchases}/v1/products`, params, objects('SiteProduct')),
  /** The products that unlock an item. */
  getProductsForItem: (integrationType: string, itemId: Id) =>
    get(
      `${purchases}/v1/products/${encodeURIComponent(integrationType)}/${encodeURIComponent(itemId)}`,
      {},
      objects('SiteProduct'),
    ),
  // The platform is spread last, so it wins over one in `params`: `{ page: 2 }` goes out as `page`
  // and `device_platform`.
  getOrders: (params: Query = {}) => get(`${purchases}/v1/order`, { ...params, device_platform: os }, objects('Order')),
  // The body goes out as the caller built it, unlike that of `createOrder`, which names the fields
  // itself.
  purchase: (body: Fields) => post(`${purchases}/v1/order`, body, object()),
  // The platform comes from the caller here, while `getOrders` takes that of the running app. An
  // `email` left out is undefined, which JSON drops.
  createOrder: (testMode: 0 | 1, receiptToken: string, platform: string, productId: Id, email?: string) =>
    post(
      `${purchases}/v2/order`,
      {
        test_mode: testMode,
        iap_receipt_token: receiptToken,
        device_platform: platform,
        tqapp_product_id: productId,
        email,
      },
      object('CreatedOrder'),
    ),
  refreshOrder: (orderId: Id) => post(`${purchases}/v1/refresh_order`, { order_id: orderId }, object()),
};
