/*
 * Leads a buyer of a course through two steps in one sheet: a list of products, then the details
 * with the button that pays. The step follows from `pair`, and the payment itself runs in the
 * store: the sheet dispatches `purchaseCourse` and then watches the shared purchasing state for
 * progress, failure and the result that closes it.
 */
import { useEffect, useEffectEvent, useRef, useState, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import type { Course } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { iapTestModeEnabled } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AppButton } from '@/ui/buttons';
import { BottomSheetHeader, PortalScrollableModal, type SheetControls } from '@/ui/modals';
import { useLook } from '@/ui/theme/look';
import { PrimaryButton } from '@/ui/widgets';
import { ProductDetails } from '../components/ProductDetails';
import { ProductsList } from '../components/ProductsList';
import { PurchaseAgreement } from '../components/PurchaseAgreement';
import { purchaseLabelOf, type StoreProductPair } from '../products';
import { useFailureAlerts } from '../useFailureAlerts';
import { purchaseCourse } from './products';

interface Props {
  modalRef: Ref<SheetControls>;
  closeModal: () => void;
  onOpen: () => void;
  onClose: () => void;
  course: Course;
  products: StoreProductPair[];
  /** For the list of custom code. */
  [input: string]: unknown;
}

/** The products that open a course, and then the page of the one that is picked. */
export function CoursePurchaseSheet({ modalRef, closeModal, onOpen, onClose, ...props }: Props) {
  // `props` is kept whole, because the list below receives the course, the products and whatever
  // else was passed in for custom code.
  const { course, products } = props;
  const dispatch = useDispatch();
  const look = useLook();
  const { t, colors } = look;
  const testMode = useAppSelector(iapTestModeEnabled);
  const { isPurchasing, purchasingResult, pendingPurchaseInfo } = useAppSelector(
    ({ inAppPurchases }) => inAppPurchases.purchasing,
  );

  // Starts with the result that is already in the store, so one left from an earlier purchase
  // doesn't close the sheet on mounting.
  const lastResult = useRef(purchasingResult);
  // An effect event, so that a new `closeModal` function on a render doesn't run the effect again.
  const close = useEffectEvent(closeModal);
  useEffect(() => {
    if (purchasingResult !== lastResult.current) close();
    lastResult.current = purchasingResult;
  }, [purchasingResult]);

  const [picked, setPicked] = useState<StoreProductPair>();
  // A single product skips the list. With one product `picked` plays no part, with three it
  // decides, and with none `pair` is undefined and the list is drawn.
  const pair = products.length === 1 ? products[0] : picked;
  const label = pair ? t(`productsScreen:${purchaseLabelOf(pair, testMode)}`) : '';
  // The purchasing state is shared by the whole app, so failures are told here only if the pending
  // purchase is for this course. Its `itemId` is a text, hence the `String`.
  useFailureAlerts(pendingPurchaseInfo?.itemId === String(course.id), label);
  // Forgets the earlier pick, so that each opening begins at the list again.
  const open = () => {
    setPicked(undefined);
    onOpen();
  };

  // `onProductPress` comes after the spread props, so no input of that name can replace the step
  // to the details. The back button needs more than one product, since there is no list to return
  // to otherwise.
  return (
    <PortalScrollableModal
      ref={modalRef}
      onOpen={open}
      onClose={onClose}
      HeaderComponent={
        <BottomSheetHeader title={t(pair ? 'inAppPurchases:details' : 'productsScreen:title')} onClose={closeModal} />
      }
    >
      <View style={styles.page}>
        {pair ? (
          <>
            <ProductDetails pair={pair} color={colors.textColor} />
            <PurchaseAgreement color={colors.textColor} />
            <PrimaryButton
              title={label}
              loading={isPurchasing}
              onPress={() => dispatch(purchaseCourse(course, pair))}
            />
            {products.length > 1 && (
              <AppButton isSecondary label={t('common:back')} onPress={() => setPicked(undefined)} />
            )}
          </>
        ) : (
          <HookComponent
            Default={ProductsList}
            Custom={getExternalCodeSetup().inappProductsHooksApi.ProductsListComponent}
            {...props}
            {...look}
            onProductPress={setPicked}
          />
        )}
      </View>
    </PortalScrollableModal>
  );
}

const styles = StyleSheet.create({
  page: { paddingHorizontal: 20, paddingVertical: 12, gap: 12 },
});
