/*
 * Ties the names of the purchase screens to components that are imported lazily, and merges the
 * params of each name into `RouteParams`. `loginRoutes` takes two of its entries from `routes`, so
 * these screens are the same in both stacks, and adds the choice of a product for registration.
 */
import type { Id } from '@/lib/id';
import { lazyScreen, perRecord, type RouteRows } from '@/navigation';
import type { StoreProductPair } from './products';
import type { ProductLocation } from './purchasing';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    AppLockScreen: { hideLogoutButton?: boolean; allowNavigation?: boolean; productLocation?: ProductLocation };
    ProductsScreen: NoParams;
    ProductSingleScreen: {
      productId?: Id;
      productPair?: StoreProductPair;
      productLocation?: ProductLocation;
      withSignup?: boolean;
    };
    RegisterProductsScreen: NoParams;
  }
}

/**
 * A product screen is told apart by `productId` first and by the pair's product otherwise: with 7
 * and a pair for 9 it is 7.
 */
export const routes = {
  AppLockScreen: lazyScreen(() => import('./screens/AppLockScreen')),
  ProductsScreen: lazyScreen(() => import('./screens/ProductsScreen')),
  ProductSingleScreen: perRecord(
    lazyScreen(() => import('./screens/ProductSingleScreen')),
    ({ productId, productPair }) => productId ?? productPair?.[1].product_id,
  ),
} satisfies RouteRows;

/** What is sold to new members shows in the login's stack. */
export const loginRoutes = {
  AppLockScreen: routes.AppLockScreen,
  RegisterProductsScreen: lazyScreen(() => import('./registration/screens/RegisterProductsScreen')),
  ProductSingleScreen: routes.ProductSingleScreen,
} satisfies RouteRows;
