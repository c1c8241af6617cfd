import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { EmptyListView } from '@/ui/lists';
import { useLook } from '@/ui/theme/look';

const Reason = () => {
  const { t } = useLook();
  const title = t('inAppPurchases:inAppPurchaseIsDisable');
  return <EmptyListView emptyText={{ title, icon: { fontIconName: 'gen', weight: 400 } }} />;
};

/** Takes the place of a page's products where the site sells none on this phone. */
export const PurchasesOff = () => (
  <HookComponent
    Default={Reason}
    Custom={getExternalCodeSetup().inappProductsHooksApi.IAPDisabledMessageComponent}
    {...useLook()}
  />
);
