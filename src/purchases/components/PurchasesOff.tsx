import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { EmptyListView } from '@/ui/lists';
import { useLook } from '@/ui/theme/look';

const Reason = () => {
  const { t } = useLook();
  const title = t('inAppPurchases:inAppPurchaseIsDisable');
  return <EmptyListView emptyText={{ title, icon: { fontIconName: 'gen', weight: 400 } }} />;
};

/** Takes the place of a page's products where the site sells none on this phone. Only a page without a way on says why. */
export const PurchasesOff = ({ isDeadEnd = false }) => (
  <HookComponent
    Default={isDeadEnd ? Reason : undefined}
    Custom={getExternalCodeSetup().inappProductsHooksApi.IAPDisabledMessageComponent}
    {...useLook()}
  />
);
