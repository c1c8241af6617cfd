/*
 * Shows the product pair from the route params above a footer button that dispatches
 * `purchaseRequest` for it. Nothing is loaded here, so without a pair an empty view takes the
 * place of the product and its button. The button shows as loading while a purchase or a sign-up
 * is running, both of which are read from the store.
 */
import { useDispatch } from 'react-redux';
import { AuthScreen } from '@/auth/components/AuthScreen';
import { FooterButton } from '@/auth/components/FooterButton';
import { getParam, useScreenProps, type ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { EmptyListView } from '@/ui/lists/EmptyListView';
import { ProductDetails } from '../../ProductDetails';
import { isSubscription } from '../../products';
import { purchaseRequest } from '../../purchasing';
import { useFailureAlerts } from '../../useFailureAlerts';

/** One product, with what it gives and the button that buys it. */
const ProductSingleScreen = ({ navigation, route }: ScreenInputs<'ProductSingleScreen'>) => {
  const dispatch = useDispatch();
  const { t, colors } = useScreenProps(['t', 'colors']);
  const isPurchasing = useAppSelector(({ inAppPurchases }) => inAppPurchases.purchasing.isPurchasing);
  const isSigningUp = useAppSelector(({ signup }) => signup.isFetching);
  useFailureAlerts();

  const pair = getParam('productPair', route);
  // React needs the same hooks in the same order on each render, so a new hook has to go above
  // this early return.
  if (!pair) {
    return (
      <AuthScreen look="reg" navigation={navigation}>
        <EmptyListView emptyText={{ title: t('inAppPurchases:missingData') }} />
      </AuthScreen>
    );
  }
  const [storeProduct, product] = pair;
  const withSignup = getParam('withSignup', route) === true;
  const productLocation = getParam('productLocation', route);
  // The sign-up suffix is joined on as it is: a subscription bought with a new account gets the
  // key `productsScreen:subscribeLabelwithSignup`, and without one
  // `productsScreen:subscribeLabel`.
  const verb = isSubscription(product) ? 'subscribeLabel' : 'purchaseLabel';

  return (
    <AuthScreen
      look="reg"
      navigation={navigation}
      footer={
        <FooterButton
          look="reg"
          label={t(`productsScreen:${verb}${withSignup ? 'withSignup' : ''}`)}
          loading={isPurchasing || isSigningUp}
          onPress={() => dispatch(purchaseRequest({ storeProduct, product, productLocation, withSignup }))}
        />
      }
    >
      <ProductDetails pair={pair} color={colors.regTextColor} />
    </AuthScreen>
  );
};
export default ProductSingleScreen;
