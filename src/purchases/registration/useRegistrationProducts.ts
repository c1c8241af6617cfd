/*
 * Reads the products for registration and the current choice from the store, and requests the list
 * when it isn't there yet.
 */
import { useEffect } from 'react';
import { useDispatch } from 'react-redux';
import { loadProductsForRegisterProductScreen, REGISTRATION } from '@/auth/signup/products';
import { useAppSelector } from '@/store/react/useAppSelector';
import { setReadyForPurchase, type StoreProductPair } from '../products';

/**
 * Shared between renders, so that the empty list keeps its identity; a literal in the hook would
 * be a new array each time.
 */
const none: StoreProductPair[] = [];

/** What is sold to new members, and which of it somebody has chosen. */
export const useRegistrationProducts = () => {
  const dispatch = useDispatch();
  const { loading, error, pairs } = useAppSelector(({ inAppPurchases }) => inAppPurchases.productsForScreen);
  const chosen = useAppSelector(({ inAppPurchases }) => inAppPurchases.purchasing.readyForPurchasing);
  const products = pairs[REGISTRATION];
  const isMissing = !products;
  const load = () => dispatch(loadProductsForRegisterProductScreen());
  // A failed load leaves `isMissing` true, so the effect doesn't run again by itself and a retry
  // has to go through `load`.
  useEffect(() => {
    if (isMissing) dispatch(loadProductsForRegisterProductScreen());
  }, [isMissing, dispatch]);
  // Loading counts from the first render, before the effect has asked. A stored choice that isn't
  // in this list comes out as undefined.
  return {
    products: products ?? none,
    loading: loading || (isMissing && !error),
    error,
    load,
    chosen: products?.find(([, { product_id }]) => product_id === chosen?.product.product_id),
    choose: (pair: StoreProductPair) => dispatch(setReadyForPurchase(pair, true)),
  };
};
