import { useEffect, useEffectEvent, useRef } from 'react';
import { useTranslation } from '@/i18n';
import { alert } from '@/platform/alert';
import { useAppSelector } from '@/store/react/useAppSelector';

/** Tells why a purchase came to nothing, or that it is paid for but not confirmed, which another press of `button` does. */
export const useFailureAlerts = (isOwnPurchase: boolean, button: string) => {
  const { t } = useTranslation();
  const { error, pendingPurchaseInfo } = useAppSelector(({ inAppPurchases }) => inAppPurchases.purchasing);
  const tell = useEffectEvent((message: string) => {
    if (!isOwnPurchase) return;
    if (pendingPurchaseInfo?.purchase) {
      alert(
        t('inAppPurchases:orderConfirmationFailedTitle'),
        t('inAppPurchases:orderConfirmationFailedMessage', { button }),
      );
    } else alert(t('inAppPurchases:purchaseErrorTitle'), message);
  });
  const told = useRef(error);
  useEffect(() => {
    if (error && error !== told.current) tell(error);
    told.current = error;
  }, [error]);
};
