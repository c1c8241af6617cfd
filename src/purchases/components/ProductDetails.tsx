/*
 * Draws one product from its pair: the price comes from the store's half, while the name,
 * description and benefits come from the site's half. A subscription also gets a line about how it
 * ends or renews, in words that depend on the product type and the platform.
 */
import { StyleSheet, Text, View } from 'react-native';
import { shortContent, titleTrim } from '@/lib/text';
import { select } from '@/platform/os';
import { Icon } from '@/ui/icons';
import { useLook } from '@/ui/theme/look';
import { findProductType, isSubscription, type StoreProductPair } from '../products';

const check = { fontIconName: 'check', weight: 400 } as const;

/** A product's name and price, and what it gives. */
export function ProductDetails({ pair: [storeProduct, product], color }: { pair: StoreProductPair; color?: string }) {
  const { t, global, colors } = useLook();
  const renewal = select({ ios: 'paidDescriptionIOS', android: 'paidDescriptionAndroid' } as const);
  // A product that ends by itself must not carry the words about renewal. So `non_renewable` gives
  // `endsByItself` on both platforms, and another subscription on an iPhone gives
  // `paidDescriptionIOS`. The key is only used below if the product is a subscription.
  const terms = findProductType(product) === 'non_renewable' ? 'endsByItself' : renewal;
  return (
    <View>
      <Text role="heading" style={[global.iosStyleScreenTitle, styles.title, { color }]}>
        {titleTrim(product.name)}
      </Text>
      <Text style={[global.semiboldText, styles.price, { color }]}>{storeProduct.localizedPrice}</Text>
      <Text style={[global.text, styles.description, { color }]}>{shortContent(product.description ?? '')}</Text>
      {product.benefits?.map((benefit) => (
        <View key={benefit} style={styles.benefit}>
          <Icon icon={check} size={18} tintColor={colors.highlightColor} rtlStyleFix="handled" />
          <Text style={[global.text, styles.benefitText, { color }]}>{benefit}</Text>
        </View>
      ))}
      {isSubscription(product) && (
        <Text style={[global.text, styles.terms, { color }]}>{t(`inAppPurchases:${terms}`)}</Text>
      )}
    </View>
  );
}

/**
 * `marginStart` follows the writing direction, so the gap stays between check and text from right
 * to left too.
 */
const styles = StyleSheet.create({
  title: { marginTop: 12 },
  price: { marginTop: 8, fontSize: 20 },
  description: { marginVertical: 20 },
  benefit: { flexDirection: 'row', alignItems: 'center', marginBottom: 12 },
  benefitText: { flex: 1, marginStart: 12 },
  terms: { marginVertical: 20, fontSize: 12, opacity: 0.75 },
});
