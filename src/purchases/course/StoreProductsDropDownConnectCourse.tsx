/*
 * Shows the footer of a course that can be bought: the lowest price and a buy button. It asks for
 * the course's products on mounting, reads them through `useCourseProducts`, and leaves the
 * purchase to `onBuyPress`. Depending on the state it draws the message for switched-off
 * purchases, a spinner, nothing at all, or price and button.
 */
import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import type { Course } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { seatsOf } from '@/learn/course/seats';
import { Features, isFeatureEnabled } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useLook } from '@/ui/theme/look';
import { PrimaryButton } from '@/ui/widgets';
import type { StoreProductPair } from '../products';
import { loadProductsOfCourse } from './products';
import { useCourseProducts } from './useCourseProducts';

/** What the store doesn't list has no price. */
const priceOf = ([{ price }]: StoreProductPair) => (price ? Number.parseInt(price, 10) : Infinity);

/** A course's lowest price, and the button that buys it. */
export function StoreProductsDropDownConnectCourse({
  course,
  onBuyPress,
}: {
  course: Course;
  onBuyPress: () => unknown;
}) {
  const dispatch = useDispatch();
  const look = useLook();
  const { t, global } = look;
  const { id } = course;
  const { products, testMode, isAwaited } = useCourseProducts(course);
  const isOn = useAppSelector((state) => isFeatureEnabled(state)(Features.IN_APP_PURCHASES));
  // Both halves are needed: a purchase of another course must not make this button spin.
  const isPending = useAppSelector(
    ({ inAppPurchases: { purchasing } }) =>
      purchasing.isPurchasing && purchasing.pendingPurchaseInfo?.itemId === String(id),
  );
  // Depends on the id and not on the course, so a reloaded course object doesn't ask again. `void`
  // drops what `dispatch` returns, as an effect may only return a clean-up.
  useEffect(() => void dispatch(loadProductsOfCourse({ id })), [dispatch, id]);

  if (!isOn)
    return (
      <HookComponent Custom={getExternalCodeSetup().inappProductsHooksApi.IAPDisabledMessageComponent} {...look} />
    );
  if (isAwaited) return <ActivityIndicator style={styles.fill} />;
  // Has to come before the `reduce` below, which has no start value and would throw on an empty
  // list.
  if (!products.length) return null;

  // Prices of `'19.99'`, `'4.99'` and a missing one compare as 19, 4 and Infinity, so the second
  // pair wins. Among equals the first stays.
  const [cheapest] = products.reduce((best, pair) => (priceOf(pair) < priceOf(best) ? pair : best));
  // Test mode shows a fixed text in place of a price. A placeholder gives false, which leaves the
  // price out but keeps the button.
  const price = testMode ? t('inAppPurchases:priceLabel') : !cheapest.placeholder && cheapest.localizedPrice;
  // Seats decide about the sale: without an offer the price goes, and the button stays visible but
  // disabled, with the label that `labelFor` gives.
  const seats = seatsOf(course.course_status);
  return (
    <View style={[styles.fill, styles.row]}>
      {seats.areOnOffer && price ? <Text style={global.courseFooterPriceText}>{price}</Text> : null}
      <PrimaryButton
        title={seats.labelFor(t('course:buyNow'))}
        debounce={500}
        disabled={!seats.areOnOffer}
        loading={isPending}
        onPress={onBuyPress}
        style={[styles.button, !seats.areOnOffer && styles.disabled]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 24 },
  button: { flex: 1, minHeight: 40, borderRadius: 10 },
  disabled: { opacity: 0.6 },
});
