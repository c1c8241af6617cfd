import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { AuthScreen } from '@/auth/components/AuthScreen';
import { FooterButton } from '@/auth/components/FooterButton';
import { useTranslation } from '@/i18n';
import { getParam, useScreenProps, type ScreenInputs } from '@/navigation';
import { alert } from '@/platform/alert';
import { select } from '@/platform/os';
import { shortContent } from '@/lib/text';
import { useAppSelector } from '@/store/react/useAppSelector';
import { Icon } from '@/ui/icons';
import { EmptyListView } from '@/ui/lists/EmptyListView';
import { findProductType } from '../../products';
import { purchaseRequest } from '../../purchasing';

/** Tells why a purchase came to nothing, and when it is paid for but not confirmed. */
const useFailures = () => {
  const { t } = useTranslation();
  const { error, pendingPurchaseInfo } = useAppSelector(({ inAppPurchases }) => inAppPurchases.purchasing);
  const tell = useEffectEvent((message: string) => {
    if (pendingPurchaseInfo?.purchase) {
      alert(t('inAppPurchases:orderConfirmationFailedTitle'), t('inAppPurchases:orderConfirmationFailedMessage'));
    } else alert(t('inAppPurchases:purchaseErrorTitle'), message);
  });
  const told = useRef(error);
  useEffect(() => {
    if (error && error !== told.current) tell(error);
    told.current = error;
  }, [error]);
};

const check = { fontIconName: 'check', weight: 400 } as const;

/** One product, with what it gives and the button that buys it. */
const ProductSingleScreen = ({ navigation, route }: ScreenInputs<'ProductSingleScreen'>) => {
  const dispatch = useDispatch();
  const { t, global, colors } = useScreenProps(['t', 'global', 'colors']);
  const isPurchasing = useAppSelector(({ inAppPurchases }) => inAppPurchases.purchasing.isPurchasing);
  const isSigningUp = useAppSelector(({ signup }) => signup.isFetching);
  useFailures();

  const pair = getParam('productPair', route);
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
  const isSubscription = findProductType(product) === 'auto_renewable';
  const verb = isSubscription ? 'subscribeLabel' : 'purchaseLabel';
  const color = { color: colors.regTextColor };
  const terms = select({ ios: 'paidDescriptionIOS', android: 'paidDescriptionAndroid' } as const);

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
      <Text role="heading" style={[global.iosStyleScreenTitle, styles.title, color]}>
        {product.name}
      </Text>
      <Text style={[global.semiboldText, styles.price, color]}>{storeProduct.localizedPrice}</Text>
      <Text style={[global.text, styles.description, color]}>{shortContent(product.description ?? '')}</Text>
      {product.benefits?.map((benefit) => (
        <View key={benefit} style={styles.benefit}>
          <Icon icon={check} size={18} tintColor={colors.highlightColor} />
          <Text style={[global.text, styles.benefitText, color]}>{benefit}</Text>
        </View>
      ))}
      {isSubscription && <Text style={[global.text, styles.terms, color]}>{t(`inAppPurchases:${terms}`)}</Text>}
    </AuthScreen>
  );
};
export default ProductSingleScreen;

const styles = StyleSheet.create({
  title: { marginTop: 12 },
  price: { marginTop: 8, fontSize: 20 },
  description: { marginVertical: 20 },
  benefit: { flexDirection: 'row', alignItems: 'center', marginBottom: 12 },
  benefitText: { flex: 1, marginStart: 12 },
  terms: { marginVertical: 20, fontSize: 12, opacity: 0.75 },
});
