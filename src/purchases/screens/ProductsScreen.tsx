/*
 * Turns a menu item into the title, product ids and purchase location of a `ProductsPage`. The
 * item's JSON is the list's key, and `refreshProductsScreen` builds the same key to reload it, so
 * both have to change together.
 */
import { useTranslation } from '@/i18n';
import { getParam, type ScreenInputs } from '@/navigation';
import { isMainNavigator } from '@/ui/tabBar';
import { ProductsPage } from '../components/ProductsPage';

/** The products of an item of the site's menu. */
export default function ProductsScreen({ navigation, route }: ScreenInputs<'ProductsScreen'>) {
  const { t } = useTranslation();
  const item = getParam('item', route);
  return (
    <ProductsPage
      {...{ navigation, route }}
      title={item?.label || t('productsScreen:title')}
      request={{ ids: item?.data?.iap_products, uniqueScreenId: JSON.stringify(item ?? {}) }}
      productLocation={{ initialItem: item }}
      hasBackButton={!isMainNavigator(route)}
    />
  );
}
