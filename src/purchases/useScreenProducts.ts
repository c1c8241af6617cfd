import { useEffect, useEffectEvent } from 'react';
import { useDispatch } from 'react-redux';
import { Features, isFeatureEnabled } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { screenProductsRequested } from './actions';

export type ProductsRequest = Parameters<typeof screenProductsRequested>[0];

/**
 * What a screen sells. It is asked for anew each time the screen opens, since what the member owns may have changed, and
 * when the network is back.
 */
export function useScreenProducts(request: ProductsRequest, isWanted = true) {
  const dispatch = useDispatch();
  const isOn = useAppSelector((state) => isFeatureEnabled(state)(Features.IN_APP_PURCHASES));
  const { loading, error, pairs } = useAppSelector(({ inAppPurchases }) => inAppPurchases.productsForScreen);
  const products = pairs[request.uniqueScreenId];

  const online = useOnline();
  const load = () => void dispatch(screenProductsRequested(request));
  const start = useEffectEvent(load);
  useEffect(() => {
    if (isOn && isWanted) start();
  }, [isOn, isWanted, online, request.uniqueScreenId]);

  return { isOn, products, loading, isAwaited: !products && (loading || !error), hasFailed: Boolean(error), load };
}
