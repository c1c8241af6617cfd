/*
 * Turns pairs of store and site products into pressable rows. A press hands the whole pair back,
 * so that the caller can go on to details or payment without looking either half up again.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { SiteProduct } from '@/api/records';
import { titleTrim } from '@/lib/text';
import { Icon } from '@/ui/icons';
import { useLook } from '@/ui/theme/look';
import { isSubscription, type StoreProductPair } from '../products';

interface Props {
  products: StoreProductPair[];
  /**
   * Also called for a product that is owned already, since its row stays pressable.
   */
  onProductPress: (pair: StoreProductPair) => void;
}

/**
 * Gives a translation key and not a text, so the caller has to pass it through `t`.
 */
export const ownedLabelOf = (product: SiteProduct) =>
  isSubscription(product) ? 'productsScreen:subscribedLabel' : 'productsScreen:purchasedLabel';

/** A row for each product, with its price or the word that it is owned. */
export function ProductsList({ products, onProductPress }: Props) {
  const { t, global, colors } = useLook();
  // The rows come without a container: the parent has to set the space between them, and an empty
  // list draws nothing.
  return products.map((pair) => {
    // Only the price is the store's. Whether the product is owned is the site's word, in
    // `has_access`.
    const [{ localizedPrice }, product] = pair;
    return (
      <Pressable
        key={product.product_id}
        accessibilityRole="button"
        onPress={() => onProductPress(pair)}
        style={[styles.product, { backgroundColor: colors.bodyFrontBg }]}
      >
        <View style={styles.fill}>
          <Text style={global.semiboldText}>{titleTrim(product.name)}</Text>
          {product.tagline ? <Text style={global.itemMeta}>{product.tagline}</Text> : null}
        </View>
        {product.has_access ? (
          <Text style={[global.semiboldText, { color: colors.highlightColor }]}>{t(ownedLabelOf(product))}</Text>
        ) : (
          <Text style={global.semiboldText}>{localizedPrice}</Text>
        )}
        <Icon fontIconName="angle-right" weight={400} size={20} tintColor={colors.textIconColor} />
      </Pressable>
    );
  });
}

const styles = StyleSheet.create({
  product: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 64, padding: 16, borderRadius: 12 },
  fill: { flex: 1, gap: 2 },
});
