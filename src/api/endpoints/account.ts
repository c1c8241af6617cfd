import type { Id } from '@/lib/id';
import { os } from '@/platform/os';
import { del, get, list, post, record } from '../call';
import type { Fields, Query } from '../types';

const settings = 'wp-json/tessarine-app/v1/account-settings';
const invites = 'wp-json/tessarine/v1/invites';
const purchases = 'wp-json/tessarine-app/iap';

export const accountEndpoints = {
  getAccountSettingsTabs: () => get(settings, {}, list),
  getAccountSettings: (tab: string) => get(`${settings}/${tab}`, {}, list),
  updateAccountSettings: (tab: string, body: Fields) => post(`${settings}/${tab}`, body, record),
  /** A site without the community platform has no members, only users. */
  deleteAccount: (isPlatformDisabled: boolean, userId: Id, username?: string, email?: string) =>
    isPlatformDisabled
      ? post('wp-json/tessarine-app/core/v1/delete-account', { username, user_email: email }, record)
      : del(`wp-json/tessarine/v1/members/${userId}`, {}, record),
  sendAppFeedback: (form: FormData) => post('wp-json/tessarine-app/core/v1/feedback', form, record),

  getEmailInvites: () => get(invites, {}, list),
  getEmailInvitesProfileTypes: () => get(`${invites}/profile-type`, {}, list),
  sendEmailInvite: (body: Fields) => post(invites, body, record),
  revokeEmailInvite: (inviteId: Id) => del(`${invites}/${inviteId}`, {}, record),
};

export const purchaseEndpoints = {
  getProducts: () => get(`${purchases}/v1/products`, {}, list),
  getProductsByIds: (params?: Query) => get(`${purchases}/v1/products`, params, list),
  /** The products that unlock an item. */
  getProductsForItem: (integrationType: string, itemId: Id) =>
    get(`${purchases}/v1/products/${encodeURIComponent(integrationType)}/${encodeURIComponent(itemId)}`, {}, list),
  getOrders: (params: Query = {}) => get(`${purchases}/v1/order`, { ...params, device_platform: os }, list),
  purchase: (body: Fields) => post(`${purchases}/v1/order`, body, record),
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
      record,
    ),
  refreshOrder: (orderId: Id) => post(`${purchases}/v1/refresh_order`, { order_id: orderId }, record),
};
