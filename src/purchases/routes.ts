import { laterScreen as later, lazyScreen } from '@/navigation';

export const routes = {
  AppLockScreen: later('productsScreen:title'),
  ProductsScreen: later('productsScreen:title'),
  ProductSingleScreen: lazyScreen(() => import('./registration/screens/ProductSingleScreen')),
};

/** What is sold to new members shows in the login's stack. */
export const loginRoutes = {
  AppLockScreen: routes.AppLockScreen,
  RegisterProductsScreen: lazyScreen(() => import('./registration/screens/RegisterProductsScreen')),
  ProductSingleScreen: routes.ProductSingleScreen,
};
