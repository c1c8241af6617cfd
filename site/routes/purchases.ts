import type { Product } from '../data/products.ts';
import { now } from '../data/time.ts';
import { find, nextId, signedIn, type Call, type Eyes, type Routes } from '../server/route.ts';
import { admit } from './courseRules.ts';

const showProduct = ({ courses, ...product }: Product, { db, viewer }: Eyes) => ({
  ...product,
  has_access: db.orders.some(
    ({ member, tqapp_product_id }) => member === viewer?.id && tqapp_product_id === product.id,
  ),
  integrations: courses.length ? { 'learndash-course': courses } : {},
});

export const productsOfCourse = (courseId: number, eyes: Eyes) =>
  eyes.db.products.filter(({ courses }) => courses.includes(courseId)).map((product) => showProduct(product, eyes));

function order({ db, body, viewer }: Call) {
  const product = db.products.find(({ id }) => id === Number(body.tqapp_product_id)) ?? db.products[0]!;
  const one = {
    id: nextId(db.orders),
    order_id: nextId(db.orders),
    member: viewer?.id ?? 0,
    order_status: 'completed',
    tqapp_product_id: product.id,
    store_product_id: product.android.store_product_id,
    device_platform: body.device_platform ?? 'android',
    transaction_date_ms: Date.now(),
    created: now(),
  };
  db.orders.push(one);
  if (viewer) for (const course of product.courses) admit(db, viewer.id, course);
  return one;
}

/** Products of the phone's store as the site sells them, and their orders. */
export const purchases: Routes = {
  // What locks the app, or stands before the registration, belongs to no single course.
  'GET tessarine-app/iap/v1/products': (call) =>
    call.db.products
      .filter(({ courses }) => !call.query.lock_app || !courses.length)
      .map((product) => showProduct(product, call)),
  'GET tessarine-app/iap/v1/products/:integration/:item': (call) =>
    call.params.integration === 'learndash-course' ? productsOfCourse(Number(call.params.item), call) : [],
  'GET tessarine-app/iap/v1/order': (call) => {
    const { id } = signedIn(call);
    return call.db.orders.filter(({ member }) => member === id);
  },
  'POST tessarine-app/iap/v1/order': order,
  'POST tessarine-app/iap/v2/order': order,
  'POST tessarine-app/iap/v1/refresh_order': ({ db, body }) => find(db.orders, body.order_id, 'order'),
};
