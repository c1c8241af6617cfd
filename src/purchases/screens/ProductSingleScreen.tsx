/*
 * Shows one product and sells it, in one of two layouts. With `withSignup` and a pair in the
 * params, `SignupOffer` works from that pair alone. Otherwise `MemberOffer` asks for the product
 * by its id through `useScreenProducts` and hands the pair it finds to `Offer`. Both layouts get
 * their button's label, loading state and press handler from `usePurchase`, which also alerts when
 * the purchase of this product fails.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { AuthScreen } from '@/auth/components/AuthScreen';
import { FooterButton } from '@/auth/components/FooterButton';
import { GuestAuthWrapper } from '@/auth/guest/GuestAuthWrapper';
import { isSameId } from '@/lib/id';
import type { Navigation, ScreenInputs } from '@/navigation';
import { iapTestModeEnabled } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { AppButton } from '@/ui/buttons';
import { ScreenButtonFooter } from '@/ui/buttons/ScreenButtonFooter';
import { BackHeader } from '@/ui/header/BackHeader';
import { EmptyListView } from '@/ui/lists';
import { SpinnerRow } from '@/ui/loaders';
import { isMainNavigator } from '@/ui/tabBar';
import { useLook } from '@/ui/theme/look';
import { ProductDetails } from '../components/ProductDetails';
import { ownedLabelOf } from '../components/ProductsList';
import { PurchaseAgreement } from '../components/PurchaseAgreement';
import { PurchasesOff } from '../components/PurchasesOff';
import { purchaseLabelOf, reasonForNone, type StoreProductPair } from '../products';
import { purchaseRequest, type ProductLocation } from '../purchasing';
import { useFailureAlerts } from '../useFailureAlerts';
import { useScreenProducts } from '../useScreenProducts';

interface OfferProps {
  pair: StoreProductPair;
  productLocation?: ProductLocation;
}

/**
 * Call it once for each offer shown: every call sets up its own `useFailureAlerts`, so a second
 * one would alert twice for the same failure.
 */
function usePurchase({ pair, productLocation }: OfferProps, withSignup: boolean) {
  const [storeProduct, product] = pair;
  const dispatch = useDispatch();
  const { t } = useLook();
  const { isPurchasing, pendingPurchaseInfo } = useAppSelector(({ inAppPurchases }) => inAppPurchases.purchasing);
  const isSigningUp = useAppSelector(({ signup }) => signup.isFetching);
  const purchase = purchaseLabelOf(pair, useAppSelector(iapTestModeEnabled));
  // The alert for an unconfirmed purchase quotes this text as the button to press again, so both
  // have to come from the same value.
  const label = t(`productsScreen:${purchase}${withSignup ? 'withSignup' : ''}`);
  // A course's sheet tells of its own failures.
  useFailureAlerts(
    isSameId(pendingPurchaseInfo?.product.product_id, product.product_id) && !pendingPurchaseInfo?.itemId,
    label,
  );
  // These are spread straight into the footer buttons, so the names have to match their props.
  return {
    label,
    loading: isPurchasing || isSigningUp,
    onPress: () => dispatch(purchaseRequest({ storeProduct, product, productLocation, withSignup })),
  };
}

/** In the look of the registration, whose last step it is. */
function SignupOffer({ navigation, ...offer }: OfferProps & { navigation: Navigation }) {
  const { colors } = useLook();
  return (
    <AuthScreen look="reg" navigation={navigation} footer={<FooterButton look="reg" {...usePurchase(offer, true)} />}>
      <ProductDetails pair={offer.pair} color={colors.regTextColor} />
      <PurchaseAgreement color={colors.regTextColor} />
    </AuthScreen>
  );
}

function Offer(offer: OfferProps) {
  const { t, global, colors } = useLook();
  // Called for owned products too, since a hook can't be conditional. The last spread in the
  // footer then replaces the label and disables the button; when `has_access` is false it adds
  // nothing.
  const button = usePurchase(offer, false);
  const [, product] = offer.pair;
  return (
    <>
      <ScrollView contentContainerStyle={styles.page}>
        <ProductDetails pair={offer.pair} color={colors.textColor} />
        <PurchaseAgreement color={colors.textColor} />
      </ScrollView>
      <GuestAuthWrapper>
        <ScreenButtonFooter
          {...{ global, colors }}
          {...button}
          {...(product.has_access && { label: t(ownedLabelOf(product)), disabled: true, loading: false })}
        />
      </GuestAuthWrapper>
    </>
  );
}

/** Links and restricted pages know only the product's id. A list's product shows at once, and is asked for anew. */
function MemberOffer({ route }: Pick<ScreenInputs<'ProductSingleScreen'>, 'route'>) {
  const { t } = useLook();
  const online = useOnline();
  // `productPair` has to stand before `productId`, whose default reads it. A pair for product 7
  // alone gives 7, while an explicit id of 9 wins over that pair.
  const { productPair, productId = productPair?.[1].product_id, productLocation } = route.params ?? {};
  // The id in the key gives each product its own entry among the loaded lists, such as
  // `product-42`. Without an id the second argument of `useScreenProducts` keeps the effect from
  // asking.
  const request = { uniqueScreenId: `product-${productId}`, ids: productId ? [productId] : [] };
  const { isOn, products, isAwaited, load } = useScreenProducts(request, Boolean(productId));
  // The loaded pair goes first, since what the member owns may have changed. The pair from the
  // params bridges the wait, and stays if the load fails or doesn't contain the product.
  const pair = products?.find(([, { product_id }]) => isSameId(product_id, productId)) ?? productPair;

  // Comes before the check for a pair, so that a product handed over by a list isn't offered
  // either while purchases are off.
  if (!isOn) return <PurchasesOff />;
  if (pair) return <Offer pair={pair} productLocation={productLocation} />;
  // `isAwaited` is also true before the first request has gone out, which keeps the empty text
  // from flashing up. Without an id nothing is requested and it would stay true, so the check of
  // `productId` prevents an endless spinner.
  if (productId && isAwaited) return <SpinnerRow />;
  return (
    <View style={[styles.page, styles.missing]}>
      <EmptyListView
        online={online}
        emptyText={{ title: t('inAppPurchases:missingData'), text: t(`inAppPurchases:${reasonForNone}`) }}
      />
      {productId ? <AppButton isSecondary label={t('inAppPurchases:retry')} onPress={load} /> : null}
    </View>
  );
}

/** One product, with what it gives and the button that buys it. */
export default function ProductSingleScreen({ navigation, route }: ScreenInputs<'ProductSingleScreen'>) {
  const { t, colors } = useLook();
  const { withSignup, productPair, productLocation } = route.params ?? {};
  // The sign-up layout loads nothing, so it needs the pair itself; with only an id the screen goes
  // on to `MemberOffer`, which can load it.
  if (withSignup && productPair) return <SignupOffer pair={productPair} {...{ navigation, productLocation }} />;
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <BackHeader
        navigation={navigation}
        title={t('inAppPurchases:details')}
        headerLeft={isMainNavigator(route) ? null : undefined}
      />
      <MemberOffer route={route} />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 }, page: { padding: 20 }, missing: { gap: 24 } });
