/*
 * Draws a full screen of products for one request. `useScreenProducts` supplies the products and
 * their loading state, a press leads to the product's own screen, and a pull or a finished restore
 * runs the same `refresh`. Where purchases are off, the header stays and `PurchasesOff` fills the
 * rest. Custom code can take over the whole screen while they are on.
 */
import { useEffect, useEffectEvent, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { openProductSingleScreen, useScreenProps, type ScreenInputs } from '@/navigation';
import { onAppStateChange } from '@/platform/appState';
import { settingsRequested } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { getTabBarAvoidingStyle } from '@/ui/device/scrolling';
import { BackHeader } from '@/ui/header/BackHeader';
import { AppRefreshControl, EmptyListView } from '@/ui/lists';
import { FailedView } from '@/ui/lists/failures';
import { SpinnerRow } from '@/ui/loaders';
import { correctBottomSafeArea, GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import type { StoreProductPair } from '../products';
import type { ProductLocation } from '../purchasing';
import { useScreenProducts, type ProductsRequest } from '../useScreenProducts';
import { ProductsList } from './ProductsList';
import { PurchasesOff } from './PurchasesOff';
import { RestoreButton } from './RestoreButton';

interface Props extends Pick<ScreenInputs, 'navigation' | 'route'> {
  title: string;
  request: ProductsRequest;
  /**
   * Goes unchanged to the product's screen and to a custom list.
   */
  productLocation?: ProductLocation;
  hasBackButton: boolean;
  /** Without products there is no way on. */
  isDeadEnd?: boolean;
  headerRight?: ReactNode;
}

/** Products to pick from, and the way to restore what was bought before. */
export function ProductsPage({
  title,
  request,
  productLocation,
  hasBackButton,
  isDeadEnd,
  headerRight,
  ...inputs
}: Props) {
  // Both are read here but stay in `inputs`, because a custom list gets them as well.
  const { navigation, route } = inputs;
  const dispatch = useDispatch();
  const look = useLook();
  const { t, colors } = look;
  const screenProps = useScreenProps();
  const paddingBottom = correctBottomSafeArea(useSafeAreaInsets().bottom);
  const { isOn, products = [], loading, isAwaited, hasFailed, load } = useScreenProducts(request);
  const { ProductsListComponent } = getExternalCodeSetup().inappProductsHooksApi;

  const onProductPress = (pair: StoreProductPair) => openProductSingleScreen(navigation, {}, pair, productLocation);
  // The settings say whether the app is still locked.
  const refresh = () => {
    // With purchases off there is nothing to load, yet the settings are still asked for, as they
    // may have changed.
    if (isOn) load();
    dispatch(settingsRequested());
  };
  const isPurchasing = useAppSelector(({ inAppPurchases }) => inAppPurchases.purchasing.isPurchasing);
  // Somebody may have paid on the website meanwhile. The store's own sheet also leaves the app for a while.
  const comeBack = useEffectEvent(() => isDeadEnd && !isPurchasing && refresh());
  // Subscribes once for the life of the screen. `comeBack` is an effect event, so it still sees
  // the latest `isDeadEnd` and `isPurchasing` without being a dependency. What `onAppStateChange`
  // returns serves as the clean-up.
  useEffect(() => onAppStateChange((state) => state === 'active' && comeBack()), []);

  // A custom list replaces the header and the restore button too, not just the rows. This return
  // has to stay below all hooks, or their order would change when the feature is switched.
  if (isOn && ProductsListComponent) {
    // Spread last, so these values win over inputs and look values of the same name.
    const offer = { products, loading, productLocation, onProductPress, screenProps };
    return <HookComponent Custom={ProductsListComponent} {...inputs} {...look} {...offer} />;
  }
  const nothing = (
    <EmptyListView emptyText={{ title: t('empty:products'), icon: { fontIconName: 'gen', weight: 400 } }} />
  );
  // The spinner row stands for waiting, which is why the pull control is never shown as
  // refreshing. The failure and the empty text need an empty list that is no longer awaited: with
  // three products at hand and a failed reload, the three rows stay and no failure is shown. A
  // `headerLeft` of undefined counts as not given, while null is passed on as an explicit nothing.
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyBg }]}>
      <BackHeader {...{ navigation, title, headerRight }} headerLeft={hasBackButton ? undefined : null} />
      {isOn ? (
        <ScrollView
          refreshControl={<AppRefreshControl refreshing={false} onRefresh={refresh} />}
          {...getTabBarAvoidingStyle(route, [styles.content, { paddingBottom }])}
        >
          {isAwaited && <SpinnerRow />}
          {!isAwaited && products.length === 0 && (hasFailed ? <FailedView onRetry={load} /> : nothing)}
          <ProductsList products={products} onProductPress={onProductPress} />
          <View style={styles.restore}>
            <RestoreButton onRestored={refresh} />
          </View>
        </ScrollView>
      ) : (
        <PurchasesOff isDeadEnd={isDeadEnd} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { gap: 12, padding: GUTTER },
  restore: { marginTop: 12 },
});
