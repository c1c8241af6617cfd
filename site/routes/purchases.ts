/*
 * Sells products, keeps their orders and works out what a viewer owns. Ownership is not stored on
 * a product: it is read from the completed orders each time, so a new order shows at once in
 * products and settings. Ordering also admits a signed-in buyer to courses. A product without
 * courses counts as a membership, which stands for the paid courses and lifts the lock of the app.
 */
import type { Product } from '../data/products.ts';
import { now } from '../data/time.ts';
import {
  find,
  listOf,
  nextId,
  Refusal,
  signedIn,
  type Call,
  type Eyes,
  type Fields,
  type Routes,
} from '../server/route.ts';
import { admit } from './courseRules.ts';

/** What somebody bought while signing up is theirs by their address. */
const ordersOf = ({ db, viewer }: Eyes) =>
  viewer ? db.orders.filter(({ member, email }) => member === viewer.id || email === viewer.email) : [];

/**
 * Orders in another state are listed by `ordersOf` but give no access.
 */
const owns = (productId: number, eyes: Eyes) =>
  ordersOf(eyes).some((one) => one.tqapp_product_id === productId && one.order_status === 'completed');

/** What locks the app, or stands before the registration, belongs to no single course. */
const isMembership = ({ courses }: Product) => !courses.length;

/**
 * The bare `courses` list is taken out of the product and sent under `integrations` instead.
 */
const showProduct = ({ courses, ...product }: Product, eyes: Eyes) => ({
  ...product,
  has_access: owns(product.id, eyes),
  integrations: courses.length ? { 'learndash-course': courses } : {},
});

/** A membership lifts the lock, and the restriction of the whole app that leads to the products. */
export function settingsFor(eyes: Eyes) {
  const { settings, products } = eyes.db;
  if (!products.some((product) => isMembership(product) && owns(product.id, eyes))) return settings;
  const app: Fields | undefined = settings.access_controls?.app;
  // Builds a new object because `settings` belongs to the whole site: writing the access into it
  // would lift the lock for everybody. A restriction that leads elsewhere than to the products
  // stays.
  return {
    ...settings,
    iap: { ...settings.iap, has_access: true },
    ...(app?.restrict_action === 'iap_products' && {
      access_controls: { ...settings.access_controls, app: { can_access: true } },
    }),
  };
}

export const productsOfCourse = (courseId: number, eyes: Eyes) =>
  eyes.db.products.filter(({ courses }) => courses.includes(courseId)).map((product) => showProduct(product, eyes));

function order({ db, body, viewer }: Call) {
  // A restored purchase that the site has never seen is named by the store's id.
  const named = String(body.tqapp_product_id);
  const product = db.products.find(({ id, android }) => [String(id), android.store_product_id].includes(named));
  if (!product) throw new Refusal(404, 'rest_iap_invalid_product', 'This product is not for sale.');
  // Free and test orders skip both the receipt and the search for an earlier order, so each one
  // sent adds an entry.
  const isPaid = product.android.store_product_type !== 'free' && !body.test_mode;
  if (isPaid && !body.iap_receipt_token)
    throw new Refusal(400, 'rest_iap_invalid_receipt', 'The receipt is not valid.');
  // A guest's order can be found again by its address alone, so one is required.
  if (!viewer && !body.email) throw new Refusal(401, 'rest_not_logged_in', 'You are not currently logged in.');

  // A receipt sent again for the same product, as when a purchase is restored, gives back the
  // first order and adds none.
  const known = db.orders.find(
    (one) =>
      isPaid &&
      one.receipt === body.iap_receipt_token &&
      one.tqapp_product_id === product.id &&
      one.order_status === 'completed',
  );
  if (known) return known;

  // A guest's order is kept under member 0, and becomes theirs through `email` once they are a
  // member.
  const one = {
    id: nextId(db.orders),
    order_id: nextId(db.orders),
    member: viewer?.id ?? 0,
    email: body.email,
    receipt: body.iap_receipt_token,
    order_status: 'completed',
    tqapp_product_id: product.id,
    store_product_id: product.android.store_product_id,
    device_platform: body.device_platform ?? 'android',
    transaction_date_ms: Date.now(),
    created: now(),
  };
  db.orders.push(one);
  const paidCourses = db.courses.filter(({ entry }) => entry === 'paid').map(({ id }) => id);
  // A membership admits to the courses that are paid ones at this moment, another product to its
  // own list. For a guest there is nobody to admit yet.
  if (viewer) for (const course of isMembership(product) ? paidCourses : product.courses) admit(db, viewer.id, course);
  return one;
}

/** Products of the phone's store as the site sells them, and their orders. */
export const purchases: Routes = {
  'GET tessarine-app/iap/v1/products': (call) => {
    // An empty list means that no ids were asked for, so the filter below lets every product
    // through.
    const wanted = listOf(call.query.include).map(Number);
    return call.db.products
      .filter((product) => !wanted.length || wanted.includes(product.id))
      .filter((product) => !call.query.lock_app || isMembership(product))
      .map((product) => showProduct(product, call));
  },
  'GET tessarine-app/iap/v1/products/:integration/:item': (call) =>
    call.params.integration === 'learndash-course' ? productsOfCourse(Number(call.params.item), call) : [],
  'GET tessarine-app/iap/v1/order': (call) => {
    // Called for its check: `ordersOf` alone would answer a guest with an empty list.
    signedIn(call);
    return ordersOf(call);
  },
  'POST tessarine-app/iap/v1/order': order,
  'POST tessarine-app/iap/v2/order': order,
  'POST tessarine-app/iap/v1/refresh_order': ({ db, body }) => find(db.orders, body.order_id, 'order'),
};
