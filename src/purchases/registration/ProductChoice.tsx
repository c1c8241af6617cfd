/*
 * Shows what the products hook returns as a spinner, a message with a retry button, or a group of
 * radio rows. It holds no state itself: list and choice come in as props, and presses go back
 * through `choose` and `load`, so the props should all stem from one call of the hook.
 */
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { titleTrim } from '@/lib/text';
import { AppButton, CheckRing } from '@/ui/buttons';
import { getRegFormTheme } from '@/ui/forms';
import { useTheme } from '@/ui/theme';
import type { useRegistrationProducts } from './useRegistrationProducts';

type Products = ReturnType<typeof useRegistrationProducts>;

/** The products with their prices, one of which is chosen. */
export const ProductChoice = ({ products, loading, error, load, chosen, choose }: Products) => {
  const { t } = useTranslation();
  const { colors, global } = useTheme();
  const theme = getRegFormTheme(colors);
  // Asked before the empty list, since a list still on its way would otherwise read as no
  // products.
  if (loading) return <ActivityIndicator color={colors.regTextColor} style={styles.waiting} />;
  // An error is shown only while the list is empty. The `||` also puts the general text in place
  // of an empty message.
  if (!products.length) {
    return (
      <View style={styles.waiting}>
        <Text style={[global.text, styles.nothing, { color: colors.regTextColor }]}>
          {error || t('inAppPurchases:noProducts')}
        </Text>
        <AppButton isSecondary label={t('inAppPurchases:retry')} onPress={load} />
      </View>
    );
  }
  return (
    <View role="radiogroup">
      {products.map((pair) => {
        // The price comes from the store's half of the pair, name and tagline from the site's.
        const [{ localizedPrice }, { product_id, name, tagline }] = pair;
        // Compared by identity: an equal copy of the pair would leave its row unchecked.
        const isChosen = pair === chosen;
        return (
          <Pressable
            key={product_id}
            role="radio"
            aria-checked={isChosen}
            onPress={() => choose(pair)}
            style={[
              styles.product,
              { backgroundColor: theme.backgroundColor, borderColor: isChosen ? colors.highlightColor : 'transparent' },
            ]}
          >
            <View style={styles.texts}>
              <Text style={[global.semiboldText, { color: theme.textColor }]}>{titleTrim(name)}</Text>
              {tagline ? (
                <Text style={[global.text, styles.tagline, { color: theme.inactiveTint }]}>{tagline}</Text>
              ) : null}
            </View>
            <Text style={[global.semiboldText, { color: theme.textColor }]}>{localizedPrice}</Text>
            <CheckRing isChecked={isChosen} tintColor={theme.tint} inactiveTint={theme.inactiveTint} />
          </Pressable>
        );
      })}
    </View>
  );
};

/**
 * Unchosen rows have the 2-wide border too, only transparent, so choosing one doesn't shift the
 * layout.
 */
const styles = StyleSheet.create({
  waiting: { marginVertical: 40, gap: 16 },
  nothing: { textAlign: 'center' },
  product: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 64,
    marginBottom: 12,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderRadius: 12,
    borderWidth: 2,
  },
  texts: { flex: 1 },
  tagline: { marginTop: 2, fontSize: 13 },
});
