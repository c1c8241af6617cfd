import { useEffect, useEffectEvent, useRef } from 'react';
import { useDispatch } from 'react-redux';
import { useTranslation } from '@/i18n';
import { alert } from '@/platform/alert';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AppButton } from '@/ui/buttons';
import { restorePurchases } from '../actions';

/** Brings back what was bought on another phone. The sync of every start stays silent: only this one tells its end. */
export function RestoreButton({ onRestored }: { onRestored: () => unknown }) {
  const dispatch = useDispatch();
  const { t } = useTranslation();
  const sync = useAppSelector(({ inAppPurchases }) => inAppPurchases.sync);
  const isAsked = useRef(false);

  const tell = useEffectEvent((message: string) => {
    if (message === 'syncErrorMessage') alert(t('inAppPurchases:generalErrorTitle'), t('toasts:syncErrorMessage'));
    else if (message === 'syncSuccess') alert(t('toasts:syncSuccess'));
    else alert(t('toasts:syncNothingTitle'), t('toasts:syncNothingMessage'));
    // Also after "nothing": the sync of the start may have told the site already.
    onRestored();
  });
  useEffect(() => {
    if (!isAsked.current || sync.syncing || !sync.message) return;
    isAsked.current = false;
    tell(sync.message);
  }, [sync]);

  const restore = () => {
    isAsked.current = true;
    dispatch(restorePurchases());
  };
  return (
    <AppButton isSecondary label={t('inAppPurchases:restorePurchases')} loading={sync.syncing} onPress={restore} />
  );
}
